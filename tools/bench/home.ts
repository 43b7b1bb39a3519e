import { readFile } from "node:fs/promises"
import { join } from "node:path"
import { gzipSync } from "node:zlib"
import { findFreePort, until } from "../running-application"
import { median, print } from "./figures"
import { timeFirstCard } from "./fresh-browser"
import { buildFolder, type MeasuredPage, withApplication } from "./measured-page"

const FRESH_BROWSERS = 7
const SCROLLED_PIXELS = 20_000
const PIXELS_A_FRAME = 100
/** A frame's 16.7 ms, with some tolerance for the rounding of clocks. */
const LONGEST_FRAME = 17.5

export async function measureHome() {
    const pagePort = await findFreePort()
    await withApplication({ STAND_IN_LIBRARY: "small", DESKTOP_PAGE_PORT: String(pagePort) }, async (page) => {
        await measureFirstPage(page)
        await measureFreshBrowsers(pagePort, page.application.serverPort)
    })
    await withApplication({ STAND_IN_LIBRARY: "large" }, measureLargeLibrary)
}

async function measureFirstPage(page: MeasuredPage) {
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

async function measureFreshBrowsers(pagePort: number, serverPort: number) {
    const times: number[] = []
    while (times.length < FRESH_BROWSERS) times.push(await timeFirstCard(pagePort, serverPort))
    print("first-card-cold", median(times), "ms")
}

/** Kilobytes, gzipped. */
async function weigh(paths: string[], ending: string) {
    const files = [...new Set(paths)].filter((path) => path.endsWith(ending))
    const contents = await Promise.all(files.map((path) => readFile(join(buildFolder, "application/web-quorel", path))))
    return contents.reduce((sum, content) => sum + gzipSync(content).length, 0) / 1000
}

async function measureLargeLibrary(page: MeasuredPage) {
    print("library-visible-5000", await page.loadLibrary(), "ms")
    print("scroll-dropped", await scroll(page), "%")
    print("card-to-page", await openCard(page), "ms")

    await page.command("HeapProfiler.collectGarbage")
    const { usedSize } = (await page.command("Runtime.getHeapUsage")) as { usedSize: number }
    print("heap", usedSize / 1_000_000, "MB")
}

/** The share of frames that took too long. */
async function scroll(page: MeasuredPage) {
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

async function openCard(page: MeasuredPage) {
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
