import { until } from "../running-application"
import { median, print } from "./figures"
import { click, withApplication } from "./measured-page"

const PAGE = "/entry?id=1001"
/** The search text. Typing each character reduces the number of matching rows. */
const SEARCH = "no s"
const SEARCHES = 5

/**
 * Measures the time from a key press until the resulting rows are rendered. Detects them by the list's height, because
 * each key press changes the number of rows.
 */
const WATCH = `(() => {
    const rows = document.querySelector("[data-library-explorer-row]").closest(".UI-ScrollArea__viewport")
    addEventListener("keydown", () => {
        const pressed = performance.now()
        const before = rows.scrollHeight
        bench.rows = undefined
        const look = () => {
            if (rows.scrollHeight === before) requestAnimationFrame(look)
            else requestAnimationFrame(() => (bench.rows = performance.now() - pressed))
        }
        requestAnimationFrame(look)
    }, { capture: true })
})()`

/** Measures the search in the library explorer, with all files of the large library. */
export async function measureExplorer() {
    await withApplication({ STAND_IN_LIBRARY: "large" }, async (page) => {
        await page.load(PAGE, "entryTitle")
        await click(page, `[aria-label="More actions"]`)
        await click(page, "[role=menuitem]", "Open in Library Explorer")
        await until("the files", () => page.run(`!!document.querySelector("[data-library-explorer-row]")`))
        await page.run(WATCH)
        await click(page, `[aria-label="Search files and folders"]`)
        const times: number[] = []
        for (let search = 0; search < SEARCHES; search++) {
            for (const letter of SEARCH) {
                await page.press(letter)
                times.push(await page.time("rows"))
            }
            await page.run(`document.activeElement.select()`)
        }
        print("explorer-key", median(times), "ms")
    })
}
