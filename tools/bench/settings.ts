import { median, print } from "./figures"
import { timeKey, watchKeys } from "./key-presses"
import { click, type MeasuredPage, withApplication } from "./measured-page"

const VISITS = 5
const TAB = "[data-settings-page-tabs] [data-tab-trigger]"
const FIELD = "[name=mediaPlayerHost]"
const TEXT = "127.0.0.1"
const TYPING_ROUNDS = 5

/** Measures the time from a mouse press on a tab until its panel has loaded and rendered. */
const WATCH = `(() => {
    const getPanel = () => document.querySelector("[data-settings-page-tabs] [role=tabpanel]")
    const getTitle = () => getPanel().querySelector("h2")?.textContent
    const isLoading = () => !!getPanel().querySelector(".UI-LoadingSpinner__container")
    addEventListener("mousedown", () => {
        const pressed = performance.now()
        const before = getTitle()
        bench.panel = undefined
        const look = () => {
            if ([undefined, before].includes(getTitle()) || isLoading()) requestAnimationFrame(look)
            else requestAnimationFrame(() => (bench.panel = performance.now() - pressed))
        }
        requestAnimationFrame(look)
    }, { capture: true })
})()`

/** Measures the settings page: each of its tabs, and typing into its main form. */
export async function measureSettings() {
    await withApplication({}, async (page) => {
        await page.load("/settings", "heading")
        await page.run(WATCH)
        print("settings-tab", await timeSlowestTab(page), "ms")
        print("settings-key", await timeText(page), "ms")
    })
}

async function timeSlowestTab(page: MeasuredPage) {
    const tabs = await page.run<string[]>(
        `[...document.querySelectorAll("${TAB}")].map((tab) => tab.getAttribute("data-tab-trigger"))`,
    )
    // Visit the first tab last, because the page already shows it at the start.
    tabs.push(tabs.shift() as string)
    const times = new Map(tabs.map((tab): [string, number[]] => [tab, []]))
    for (let visit = 0; visit <= VISITS; visit++) {
        for (const tab of tabs) {
            await click(page, `${TAB}[data-tab-trigger="${tab}"]`)
            const time = await page.time("panel")
            // Skip the first visit, because it also loads the tab's code and data.
            if (visit > 0) times.get(tab)?.push(time)
        }
    }
    return Math.max(...[...times.values()].map(median))
}

async function timeText(page: MeasuredPage) {
    await click(page, `${TAB}[data-tab-trigger="media-player"]`)
    await page.time("panel")
    await page.run(`document.querySelector("${FIELD}").select()`)
    await page.run(watchKeys("document.activeElement.value"))
    const times: number[] = []
    for (let round = 0; round < TYPING_ROUNDS; round++) {
        for (const letter of TEXT) times.push(await timeKey(page, letter))
        await page.run(`document.activeElement.select()`)
    }
    return median(times)
}
