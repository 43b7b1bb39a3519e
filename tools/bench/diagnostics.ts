import { until } from "../running-application"
import { median, print } from "./figures"
import { timeKey, watchKeys } from "./key-presses"
import { click, type MeasuredPage, withApplication } from "./measured-page"
import { measureScrolling } from "./scrolling"

const LOGS = "/api/v1/logs/filenames"
const REQUESTS = 2000
const REQUEST_SIZE = 20_000
/**
 * Searches of one character each. Each finds a different number of requests than the one before, so that `watchKeys`
 * notices the new result.
 */
const SEARCHES = "13213"
const SCROLLED_PIXELS = 10_000

/**
 * Measures the tools for diagnosing problems: the recorder while it records, the scan log viewer, and a report's
 * timeline.
 */
export async function measureDiagnostics() {
    await withApplication({ STAND_IN_LIBRARY: "large" }, async (page) => {
        print("recording-scroll-dropped", await measureRecording(page), "%")
        print("scan-log-open", await timeScanLog(page), "ms")
        print("report-search-key", await timeReportSearch(page), "ms")
    })
}

async function measureRecording(page: MeasuredPage) {
    await page.load("/settings", "heading")
    await click(page, "[data-open-issue-recorder-button]")
    await click(page, ".issue-reporter-ui button", "Start Recording")
    // Give the recorder time to take its first snapshot of the page.
    await page.run("new Promise((resolve) => setTimeout(resolve, 2000))")
    const late = await measureScrolling(page, SCROLLED_PIXELS)
    await click(page, "[aria-label='Cancel recording']")
    return late
}

async function timeScanLog(page: MeasuredPage) {
    const { data: names } = (await page.application.server("GET", LOGS)) as { data: string[] }
    const scanLog = names.find((name) => name.includes("-scan"))
    const { data: text } = (await page.application.server("GET", `/api/v1/log/${scanLog}`)) as { data: string }
    await page.application.execute("load", page.window, "app://-/scan-log-viewer")
    return openDocument(page, JSON.stringify(text), "Pipeline")
}

async function timeReportSearch(page: MeasuredPage) {
    await page.application.execute("load", page.window, "app://-/issue-report")
    const report = `JSON.stringify({ networkLogs: Array.from({ length: ${REQUESTS} }, (_, index) => ({
        method: "GET", url: "/api/" + index, status: 200, dataPreview: "Reply " + index + " ".repeat(${REQUEST_SIZE}),
    })) })`
    await openDocument(page, report, "Report Info")
    await click(page, "nav button", "Timeline")
    await click(page, "input[placeholder='Search events...']")
    await page.run(watchKeys(`document.querySelector("h2 span").textContent`))
    const times: number[] = []
    for (const letter of SEARCHES) {
        times.push(await timeKey(page, letter))
        await page.run("document.activeElement.select()")
    }
    return median(times)
}

/**
 * Selects a file for the page to open, and returns the time in ms until the page shows the heading. `text` is a
 * JavaScript expression for the file's content.
 */
async function openDocument(page: MeasuredPage, text: string, heading: string) {
    await until("the file picker", () => page.run(`!!document.querySelector("input[type=file]")`))
    return page.run<number>(`(async () => {
        const input = document.querySelector("input[type=file]")
        const chosen = new DataTransfer()
        chosen.items.add(new File([${text}], "document"))
        input.files = chosen.files
        const begin = performance.now()
        input.dispatchEvent(new Event("change", { bubbles: true }))
        while (!document.body.innerText.includes("${heading}")) await new Promise(requestAnimationFrame)
        return performance.now() - begin
    })()`)
}
