import { readFile } from "node:fs/promises"
import { dirname, join } from "node:path"
import { gzipSync } from "node:zlib"
import { RunningApplication, until } from "./running-application"
import { provideWebEngine } from "./web-engine"

const buildFolder = dirname(import.meta.dirname)
const SCROLLED_PIXELS = 20_000
const LOADS = 5
const PIXELS_A_FRAME = 100
/** A frame's 16.7 ms, with some tolerance for the rounding of clocks. */
const LONGEST_FRAME = 17.5

/** Runs before the page's own scripts and notes when something first happened, in ms since the navigation began. */
const PROBE = `
    const CARDS = "[data-media-entry-card-body], [data-episode-card]"
    const isVisible = (card) => {
        const { top, width, height } = card.getBoundingClientRect()
        return top < innerHeight && width > 0 && height > 0
    }
    const note = (name, isThere) => {
        if (isThere()) bench[name] = performance.now()
        else requestAnimationFrame(() => note(name, isThere))
    }
    const bench = (window.bench = {
        recordFrames() {
            bench.frames = []
            const record = (time) => {
                bench.frames.push(time)
                if (bench.frames) requestAnimationFrame(record)
            }
            requestAnimationFrame(record)
        },
        awaitNextPage() {
            addEventListener("click", () => {
                bench.click = performance.now()
                note("nextPage", () => !document.querySelector(CARDS))
            }, { capture: true, once: true })
        },
    })
    note("card", () => [...document.querySelectorAll(CARDS)].some(isVisible))
`

function print(name: string, value: number, unit: string) {
    console.log(`${name} ${value.toFixed(1)} ${unit}`)
}

async function measure(library: string, work: (page: Page) => Promise<void>) {
    const application = await RunningApplication.start({ buildFolder, environment: { STAND_IN_LIBRARY: library } })
    try {
        await work(await Page.open(application))
    } finally {
        await application.stop()
    }
}

class Page {
    private constructor(
        readonly application: RunningApplication,
        private readonly window: number,
    ) {}

    static async open(application: RunningApplication) {
        const { id } = await application.mainWindow()
        const page = new Page(application, id)
        await page.command("Emulation.setDeviceMetricsOverride", {
            width: 1440,
            height: 900,
            deviceScaleFactor: 1,
            mobile: false,
        })
        await page.command("Page.addScriptToEvaluateOnNewDocument", { source: PROBE })
        return page
    }

    run<Value>(code: string) {
        return this.application.order("run", this.window, code) as Promise<Value>
    }

    command(method: string, parameters: object = {}) {
        return this.application.order("command", this.window, method, parameters)
    }

    /** The time from navigation to a visible card: the middle one of some, with the server warm. */
    async loadLibrary() {
        const times: number[] = []
        for (let load = 0; load < LOADS; load++) {
            await this.application.order("load", this.window, "app://-/")
            times.push(await this.time("card"))
            await this.run("new Promise((resolve) => setTimeout(resolve, 1000))")
        }
        return times.sort((a, b) => a - b)[LOADS >> 1] as number
    }

    time(name: string) {
        return until(name, () => this.run<number>(`bench.${name}`))
    }
}

async function measureFirstPage(page: Page) {
    const { application } = page
    const firstFrame = await until("the first frame", () =>
        page.run<number>(
            `performance.getEntriesByType("paint").map((paint) => performance.timeOrigin + paint.startTime)[0]`,
        ),
    )
    const startToFirstFrame = firstFrame - application.startedAt
    const visible = await page.loadLibrary()
    const loaded = await page.run<string[]>(
        `performance.getEntriesByType("resource").map((entry) => new URL(entry.name)).filter((url) => url.origin === location.origin).map((url) => url.pathname)`,
    )
    print("first-page-script", await weigh(loaded, ".js"), "kB")
    print("first-page-style", await weigh(loaded, ".css"), "kB")
    print("start-to-first-frame", startToFirstFrame, "ms")
    print("library-visible-50", visible, "ms")
}

/** Kilobytes, gzipped. */
async function weigh(paths: string[], ending: string) {
    const files = [...new Set(paths)].filter((path) => path.endsWith(ending))
    const contents = await Promise.all(files.map((path) => readFile(join(buildFolder, "application/web-quorel", path))))
    return contents.reduce((sum, content) => sum + gzipSync(content).length, 0) / 1000
}

async function measureLargeLibrary(page: Page) {
    print("library-visible-5000", await page.loadLibrary(), "ms")
    print("scroll-dropped", await scroll(page), "%")
    print("card-to-page", await openCard(page), "ms")

    await page.command("HeapProfiler.collectGarbage")
    const { usedSize } = (await page.command("Runtime.getHeapUsage")) as { usedSize: number }
    print("heap", usedSize / 1_000_000, "MB")
}

/** The share of frames that took too long. */
async function scroll(page: Page) {
    await page.run("bench.recordFrames()")
    for (let scrolled = 0; scrolled < SCROLLED_PIXELS; scrolled += PIXELS_A_FRAME) {
        await page.command("Input.dispatchMouseEvent", {
            type: "mouseWheel",
            x: 720,
            y: 450,
            deltaX: 0,
            deltaY: PIXELS_A_FRAME,
        })
    }
    const frames = await page.run<number[]>("bench.frames.splice(0)")
    const durations = frames.slice(1).map((time, index) => time - (frames[index] ?? time))
    return (100 * durations.filter((duration) => duration > LONGEST_FRAME).length) / durations.length
}

async function openCard(page: Page) {
    const { x, y } = await page.run<{ x: number; y: number }>(`(() => {
        bench.awaitNextPage()
        const isWhole = ({ top, bottom }) => top > 100 && bottom < innerHeight
        const card = [...document.querySelectorAll("[data-media-entry-card-body-link]")]
            .map((card) => card.getBoundingClientRect())
            .find(isWhole)
        return { x: card.x + card.width / 2, y: card.y + card.height / 2 }
    })()`)
    for (const type of ["mousePressed", "mouseReleased"]) {
        await page.command("Input.dispatchMouseEvent", { type, x, y, button: "left", clickCount: 1 })
    }
    return (await page.time("nextPage")) - (await page.time("click"))
}

provideWebEngine()
await measure("small", measureFirstPage)
await measure("large", measureLargeLibrary)
