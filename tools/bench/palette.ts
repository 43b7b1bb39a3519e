import { median, print } from "./figures"
import { type MeasuredPage, withApplication } from "./measured-page"

const OPENINGS = 5
const COMMAND = "/anime "
const TITLE = "a ma"
const SEARCHES = 5

/** Notes how long it takes from a key until the palette's field has the focus, or another text. */
const WATCH = `(() => {
    const getText = () => document.activeElement.closest(".tov-command-content input")?.value
    addEventListener("keydown", () => {
        const pressed = performance.now()
        const before = getText()
        bench.text = undefined
        const look = () => {
            if (getText() === before) requestAnimationFrame(look)
            else requestAnimationFrame(() => (bench.text = performance.now() - pressed))
        }
        requestAnimationFrame(look)
    }, { capture: true })
})()`

/** The command palette over a library of 5,000 anime. */
export async function measurePalette() {
    await withApplication({ STAND_IN_LIBRARY: "large" }, async (page) => {
        const openings: number[] = []
        while (openings.length < OPENINGS) {
            await page.load("/", "card")
            await page.run(WATCH)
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

async function timeKey(page: MeasuredPage, key: string) {
    await page.press(key)
    return page.time("text")
}
