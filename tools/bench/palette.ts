import { median, print } from "./figures"
import { timeKey, watchKeys } from "./key-presses"
import { withApplication } from "./measured-page"

const OPENINGS = 5
const COMMAND = "/anime "
const TITLE = "a ma"
const SEARCHES = 5

/** Reads the text of the palette's field. Undefined until the field has the focus. */
const READ_TEXT = `document.activeElement.closest(".tov-command-content input")?.value`

/** Measures the command palette in a library of 5,000 anime. */
export async function measurePalette() {
    await withApplication({ STAND_IN_LIBRARY: "large" }, async (page) => {
        const openings: number[] = []
        while (openings.length < OPENINGS) {
            await page.load("/", "card")
            await page.run(watchKeys(READ_TEXT))
            openings.push(await timeKey(page, "q"))
        }
        print("palette-open", median(openings), "ms")

        const letters: number[] = []
        for (let search = 0; search < SEARCHES; search++) {
            for (const letter of COMMAND) await timeKey(page, letter)
            for (const letter of TITLE) letters.push(await timeKey(page, letter))
            await page.run(`document.activeElement.select()`)
        }
        print("palette-key", median(letters), "ms")
    })
}
