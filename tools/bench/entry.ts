import { median, print } from "./figures"
import { type MeasuredPage, withApplication } from "./measured-page"
import { measureScrolling } from "./scrolling"

const OPENED_CARDS = 5
const SCROLLS = 5

interface LibraryEntry {
    mediaId: number
    libraryData?: { mainFileCount: number }
}

interface LibraryReply {
    data: { lists: { entries: LibraryEntry[] }[] }
}

/** Measures the page of an anime in the large library. */
export async function measureEntry() {
    await withApplication({ STAND_IN_LIBRARY: "large" }, async (page) => {
        print("card-to-page", await openCards(page), "ms")

        const address = `/entry?id=${await findLongestAnime(page)}`
        print("entry-visible", await page.timeLoads(address, "entryTitle"), "ms")
        print("entry-scroll-dropped", await scrollDown(page, address), "%")
    })
}

/** Measures the time from clicking a card to the page's title. The library is reloaded each time. */
async function openCards(page: MeasuredPage) {
    const times: number[] = []
    while (times.length < OPENED_CARDS) {
        await page.load("/", "card")
        times.push(await openCard(page))
    }
    return median(times)
}

async function openCard(page: MeasuredPage) {
    const { x, y } = await page.run<{ x: number; y: number }>(`(() => {
        const card = document.querySelector("[data-media-entry-card-body-link]")
        card.scrollIntoView({ block: "center", behavior: "instant" })
        const { x, y, width, height } = card.getBoundingClientRect()
        return { x: x + width / 2, y: y + height / 2 }
    })()`)
    for (const type of ["mousePressed", "mouseReleased"]) {
        await page.command("Input.dispatchMouseEvent", { type, x, y, button: "left", clickCount: 1 })
    }
    return (await page.time("entryTitle")) - (await page.time("click"))
}

/** Returns the ID of the anime with the most files. */
async function findLongestAnime({ application }: MeasuredPage) {
    const { data } = (await application.server("GET", "/api/v1/library/collection")) as LibraryReply
    const entries = data.lists.flatMap((list) => list.entries)
    const countFiles = (entry: LibraryEntry) => entry.libraryData?.mainFileCount ?? 0
    return entries.reduce((longest, entry) => (countFiles(entry) > countFiles(longest) ? entry : longest)).mediaId
}

async function scrollDown(page: MeasuredPage, address: string) {
    const shares: number[] = []
    while (shares.length < SCROLLS) {
        await page.load(address, "entryTitle")
        shares.push(await measureScrolling(page, await page.run<number>("document.documentElement.scrollHeight")))
    }
    return median(shares)
}
