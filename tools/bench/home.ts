import { readFile } from "node:fs/promises"
import { join } from "node:path"
import { gzipSync } from "node:zlib"
import { findFreePort, until } from "../running-application"
import { median, print } from "./figures"
import { timeFirstCard } from "./fresh-browser"
import { buildFolder, type MeasuredPage, withApplication } from "./measured-page"
import { measureScrolling } from "./scrolling"

const FRESH_BROWSERS = 7
const SCROLLED_PIXELS = 20_000
const RUNNING_PLUGINS = ["harbour-bell", "watch-diary"]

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
    const visible = await page.timeLoads("/", "card")
    // Exclude files that plugins load.
    await setPluginsDisabled(page, true)
    await page.load("/", "card")
    const loaded = await page.run<string[]>(
        `performance.getEntriesByType("resource").map((entry) => new URL(entry.name)).filter((url) => url.origin === location.origin).map((url) => url.pathname)`,
    )
    await setPluginsDisabled(page, false)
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

/** Returns the gzipped size in kB. */
async function weigh(paths: string[], ending: string) {
    const files = [...new Set(paths)].filter((path) => path.endsWith(ending))
    const contents = await Promise.all(files.map((path) => readFile(join(buildFolder, "application/web-quorel", path))))
    return contents.reduce((sum, content) => sum + gzipSync(content).length, 0) / 1000
}

async function measureLargeLibrary(page: MeasuredPage) {
    print("library-visible-5000", await page.timeLoads("/", "card"), "ms")
    print("scroll-dropped", await measureScrolling(page, SCROLLED_PIXELS), "%")

    await page.load("/", "card")
    for (const extensionId of RUNNING_PLUGINS) await observeCards(page, extensionId)
    print("scroll-dropped-observed", await measureScrolling(page, SCROLLED_PIXELS), "%")

    await page.command("HeapProfiler.collectGarbage")
    const { usedSize } = (await page.command("Runtime.getHeapUsage")) as { usedSize: number }
    print("heap", usedSize / 1_000_000, "MB")
}

async function setPluginsDisabled({ application }: MeasuredPage, disabled: boolean) {
    for (const id of RUNNING_PLUGINS) {
        await application.server("POST", "/api/v1/extensions/external/disabled", { id, disabled })
    }
}

/** Acts as a plugin that observes every card. */
async function observeCards({ application }: MeasuredPage, extensionId: string) {
    const observerId = `bench-${extensionId}`
    const request = { selector: "[data-media-entry-card-container]", observerId }
    const event = { type: "dom:observe", payload: request, extensionId }
    await until(`the cards for ${extensionId}`, async () => {
        // Repeat the request until the page is ready to receive it.
        await application.server("POST", "/stand-in/events", { type: "plugin", payload: event })
        return JSON.stringify(await application.server("GET", "/stand-in/messages")).includes(observerId)
    })
}
