import { until } from "../running-application"
import { median, print } from "./figures"
import { click, type MeasuredPage, withApplication } from "./measured-page"

/** An anime whose torrent searches return 500 results. */
const PAGE = "/entry?id=1009&download=true"
const SEARCHES = 7

/** Searches for the next episode, and measures the time from the response to the first result on the page. */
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

const LIST_PAGE = "/torrent-list"
const DASHBOARD = "/torrent-client"
const POLLS = 7

/** Measures the longest time in ms for which the page was blocked, during the 1.5 s from one poll to the next. */
const LONGEST_TASK = `new Promise((resolve) => {
    const { port1, port2 } = new MessageChannel()
    const start = performance.now()
    let last = start
    let longest = 0
    port1.onmessage = () => {
        const now = performance.now()
        longest = Math.max(longest, now - last)
        last = now
        if (now - start < 1500) port2.postMessage(null)
        else resolve(longest)
    }
    port2.postMessage(null)
})`

/** Measures the torrent search of an anime, and how polling about 1,000 torrents affects both pages that list them. */
export async function measureTorrents() {
    await withApplication({ STAND_IN_LIBRARY: "small" }, async (page) => {
        await page.load(PAGE, "entryTitle")
        await until("results", () => page.run(`!!document.querySelector("[data-torrent-preview-item]")`))
        const times: number[] = []
        while (times.length < SEARCHES) times.push(await page.run<number>(SEARCH))
        print("torrent-results-500", median(times), "ms")
    })
    await withApplication({ STAND_IN_LIBRARY: "large" }, async (page) => {
        await page.load(LIST_PAGE, "transfer")
        const onList = await measurePolls(page)

        await page.load(DASHBOARD, "torrentRow")
        await click(page, "[aria-label='Page size']")
        await click(page, "[role=option]", "200 per page")
        await until("200 rows", () => page.run(`document.querySelectorAll(".UI-Table__tableBody > tr").length === 200`))
        print("torrents-poll", Math.max(onList, await measurePolls(page)), "ms")
    })
}

async function measurePolls(page: MeasuredPage) {
    const times: number[] = []
    while (times.length < POLLS) times.push(await page.run<number>(LONGEST_TASK))
    return median(times)
}
