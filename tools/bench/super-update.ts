import { until } from "../running-application"
import { median, print } from "./figures"
import { click, withApplication } from "./measured-page"

const PAGE = "/entry?id=1001"
const FILES = "/api/v1/library/local-files"
const SELECTED_FILES = 5000
const VIEWPORT = ".UI-ScrollArea__viewport"
const FIELD = "#super-update-form input"
/** The search text. Typing each character reduces the number of files to rename. */
const SEARCH = "no s"
const SEARCHES = 5

/**
 * Measures the time from a key press until the preview has changed. Detects this by the submit button, which shows the
 * number of changes.
 */
const WATCH = `(() => {
    const getCount = () => document.querySelector("[form=super-update-form]").textContent
    addEventListener("keydown", () => {
        const pressed = performance.now()
        const before = getCount()
        bench.preview = undefined
        const look = () => {
            if (getCount() === before) requestAnimationFrame(look)
            else requestAnimationFrame(() => (bench.preview = performance.now() - pressed))
        }
        requestAnimationFrame(look)
    }, { capture: true })
})()`

/** Measures the preview of "Super update", for every file of the library. */
export async function measureSuperUpdate() {
    await withApplication({ STAND_IN_LIBRARY: "large" }, async (page) => {
        const { data } = (await page.application.server("GET", FILES)) as { data: { path: string }[] }
        const paths = data.slice(SELECTED_FILES).map(({ path }) => path)
        await page.application.server("DELETE", FILES, { paths })

        await page.load(PAGE, "entryTitle")
        await click(page, `[aria-label="More actions"]`)
        await click(page, "[role=menuitem]", "Open in Library Explorer")
        await click(page, "[aria-pressed=false]", "Select")
        await page.run(`document.querySelector("[data-library-explorer-row]").closest("${VIEWPORT}").scrollTo(0, 0)`)
        await click(page, `[aria-label="Select Anime Libraries"]`)
        await click(page, "button", "Super update")
        await until("the sheet", () => page.run(`!!document.querySelector("${FIELD}")`))
        await page.run(WATCH)
        await page.run(`document.querySelector("${FIELD}").focus()`)

        const times: number[] = []
        for (let search = 0; search < SEARCHES; search++) {
            for (const letter of SEARCH) {
                await page.press(letter)
                times.push(await page.time("preview"))
            }
            await page.run(`document.activeElement.select()`)
        }
        print("super-update-key", median(times), "ms")
    })
}
