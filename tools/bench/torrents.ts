import { until } from "../running-application"
import { median, print } from "./figures"
import { withApplication } from "./measured-page"

/** Every search for its torrents finds 500. */
const PAGE = "/entry?id=1009&download=true"
const SEARCHES = 7

/** Asks for the next episode, and takes the time from the reply to the first result in the page. */
const SEARCH = `new Promise((resolve) => {
    performance.clearResourceTimings()
    document.querySelector("[data-torrent-search-smart-search-episode-number-input] button").click()
    let wasCleared = false
    const look = () => {
        const result = document.querySelector("[data-torrent-preview-item]")
        wasCleared ||= !result
        if (!result || !wasCleared) return requestAnimationFrame(look)
        const requests = performance.getEntriesByType("resource")
        const reply = requests.findLast(({ name }) => name.endsWith("/torrent/search"))
        resolve(performance.now() - reply.responseEnd)
    }
    look()
})`

/** The search for an anime's torrents. */
export async function measureTorrents() {
    await withApplication({ STAND_IN_LIBRARY: "small" }, async (page) => {
        await page.load(PAGE, "entryTitle")
        await until("results", () => page.run(`!!document.querySelector("[data-torrent-preview-item]")`))
        const times: number[] = []
        while (times.length < SEARCHES) times.push(await page.run<number>(SEARCH))
        print("torrent-results-500", median(times), "ms")
    })
}
