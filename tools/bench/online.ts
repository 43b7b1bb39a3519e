import { readFile } from "node:fs/promises"
import { createRequire } from "node:module"
import { median, print } from "./figures"
import { type MeasuredPage, withApplication } from "./measured-page"
import { PLAYER_PROBE } from "./player-probe"

/** An episode without a saved position. */
const PAGE = "/entry?id=1001&tab=onlinestream&episode=3"
/** A source that streams HLS through the Tovarin server's proxy. */
const SERVER = "Lighthouse"
/** URL of an image, which the browser shows on a page without scripts. */
const BARE_PAGE = "app://-/icon.png"
const LOADS = 5

/** Measures an online episode and, for comparison, the same stream on a page that contains only a player. */
export async function measureOnline() {
    const library = await readFile(createRequire(import.meta.url).resolve("hls.js"), "utf8")
    await withApplication({ STAND_IN_LIBRARY: "normal" }, async (page) => {
        await page.command("Page.addScriptToEvaluateOnNewDocument", { source: PLAYER_PROBE })
        await page.run(`localStorage.setItem("tov-onlinestream-server", ${JSON.stringify(JSON.stringify(SERVER))})`)
        const times: number[] = []
        const bareTimes: number[] = []
        while (times.length < LOADS) {
            const { time, stream } = await openEpisode(page)
            times.push(time)
            bareTimes.push(await playBare(page, library, stream))
        }
        print("online-first-picture", median(times), "ms")
        print("online-first-picture-bare", median(bareTimes), "ms")
    })
}

/** Measures the time from the server's response with the episode's sources to the first frame. */
async function openEpisode(page: MeasuredPage) {
    const firstFrame = await page.load(PAGE, "firstFrame")
    const { reply, stream } = await page.run<{ reply: number; stream: string }>(`(() => {
        const requests = performance.getEntriesByType("resource")
        return {
            reply: requests.findLast(({ name }) => name.endsWith("/onlinestream/episode-source")).responseEnd,
            stream: requests.find(({ name }) => name.includes("/api/v1/proxy?")).name,
        }
    })()`)
    return { time: firstFrame - reply, stream }
}

async function playBare(page: MeasuredPage, library: string, stream: string) {
    await page.command("Page.navigate", { url: BARE_PAGE })
    await page.run(`${library}; 0`)
    return page.run<number>(`new Promise((resolve) => {
        const video = document.body.appendChild(document.createElement("video"))
        const start = performance.now()
        video.requestVideoFrameCallback(() => resolve(performance.now() - start))
        const player = new Hls()
        player.loadSource(${JSON.stringify(stream)})
        player.attachMedia(video)
    })`)
}
