import { until } from "../running-application"
import { median, print } from "./figures"
import { click, type MeasuredPage, withApplication } from "./measured-page"

const OPENINGS = 7
const FILTER = { name: "tov-auto-downloader-list-active-media-only", value: "all" }
const PICKER = "[role=dialog] [role=combobox]"

/** Measures the time from a click until the first option is rendered. */
const WATCH = `addEventListener("click", () => {
    const clicked = performance.now()
    bench.option = undefined
    const look = () => {
        if (!document.querySelector("[role=option]")) requestAnimationFrame(look)
        else requestAnimationFrame(() => (bench.option = performance.now() - clicked))
    }
    requestAnimationFrame(look)
}, { capture: true })`

/** Measures how long the list of anime takes to open in the form for a new rule. */
export async function measureAutoDownloader() {
    await withApplication({ STAND_IN_LIBRARY: "large" }, async (page) => {
        await page.run(`localStorage.setItem("${FILTER.name}", ${JSON.stringify(JSON.stringify(FILTER.value))})`)
        const times: number[] = []
        while (times.length < OPENINGS) times.push(await openPicker(page))
        print("anime-picker-open", median(times), "ms")
    })
}

/** Opens the list in a new form, and returns the time until its first option is rendered. */
async function openPicker(page: MeasuredPage) {
    await page.application.execute("load", page.window, "app://-/auto-downloader")
    await click(page, "main button", "New Rule")
    await click(page, "[role=menuitem]", "One series")
    await until("the form", () => page.run(`!!document.querySelector("${PICKER}")`))
    await page.run("new Promise((resolve) => setTimeout(resolve, 1000))")
    await page.run(WATCH)
    await click(page, PICKER)
    return page.time("option")
}
