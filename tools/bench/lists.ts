import { median, print } from "./figures"
import { timeKey, watchKeys } from "./key-presses"
import { click, type MeasuredPage, withApplication } from "./measured-page"

const LOADS = 5
/** A page without cards, from which each measurement starts. */
const QUIET_PAGE = "/scan-summaries"
const TITLE = "the lamp"
const SEARCHES = 3

/**
 * Time in ms between key presses. The page starts its search 500 ms after a key press, so the next key is pressed
 * during the search.
 */
const UNTIL_SEARCH = 505

const SINCE_REPLY = `bench.card - performance.getEntriesByType("resource").find(({ name }) =>
    name.endsWith("/anilist/collection/raw")).responseEnd`

/** Measures the page with the user's AniList lists, in a library of 5,000 anime. */
export async function measureLists() {
    await withApplication({ STAND_IN_LIBRARY: "large" }, async (page) => {
        const cards: number[] = []
        while (cards.length < LOADS) {
            await page.load(QUIET_PAGE, "heading")
            await click(page, "a[href='/lists']")
            await page.time("card")
            cards.push(await page.run<number>(SINCE_REPLY))
        }
        print("lists-first-card", median(cards), "ms")
        print("lists-key", await measureSearch(page), "ms")
    })
}

async function measureSearch(page: MeasuredPage) {
    await page.run(`document.querySelector("[data-anilist-page] input[type=search]").focus()`)
    await page.run(watchKeys("document.activeElement.value"))
    const letters: number[] = []
    for (let search = 0; search < SEARCHES; search++) {
        for (const letter of TITLE) {
            letters.push(await timeKey(page, letter))
            await page.run(`new Promise((resolve) => setTimeout(resolve, ${UNTIL_SEARCH}))`)
        }
        await page.run(`document.activeElement.select()`)
    }
    return median(letters)
}
