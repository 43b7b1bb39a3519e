import { setTimeout as pause } from "node:timers/promises"
import type { RunningApplication } from "../running-application"
import { median, print } from "./figures"
import { readMainThread } from "./main-thread"
import { type MeasuredPage, withApplication } from "./measured-page"
import { PLAYER_PROBE } from "./player-probe"
import { measureSeeking } from "./timeline-jumps"

const PAGE = "/entry?id=1001"
const OPENED_EPISODES = 10
const PLAYED_PARTS = 5
/** Duration in ms of each measured part of the video. It's also long enough for the controls to hide. */
const PART = 5000

/** Measures VideoCore with a video of normal length. */
export async function measurePlayer() {
    await withApplication({ STAND_IN_LIBRARY: "normal" }, async (page) => {
        await page.command("Page.addScriptToEvaluateOnNewDocument", { source: PLAYER_PROBE })
        // `PROBE` keeps searching for elements that this page lacks. The results include this work.
        await page.load(PAGE, "card")

        const paths = await findEpisodes(page.application)
        const times = [await openEpisode(page, paths[0])]
        const heapAfterFirst = await measureHeap(page)
        for (const path of paths.slice(1)) times.push(await openEpisode(page, path))
        const kept = (await measureHeap(page)) - heapAfterFirst

        print("watch-to-frame", median(times), "ms")
        print("seek-to-frame", await measureSeeking(page), "ms")
        print("playing-busy", await watchPlaying(page), "%")
        print("player-kept", kept, "MB")
    })
}

export async function findEpisodes(application: RunningApplication, count = OPENED_EPISODES): Promise<string[]> {
    const { data } = (await application.server("GET", "/api/v1/library/local-files")) as {
        data: { path: string; mediaId: number }[]
    }
    return data
        .filter(({ mediaId }) => mediaId)
        .slice(0, count)
        .map(({ path }) => path)
}

/** Measures the time from the server's "watch" event to the first frame. */
export async function openEpisode(page: MeasuredPage, path: string | undefined) {
    await page.run("delete bench.watch, delete bench.firstFrame")
    await page.run(`bench.play(${JSON.stringify(path)})`)
    const time = (await page.time("firstFrame")) - (await page.time("watch"))
    await pause(1000)
    return time
}

async function measureHeap(page: MeasuredPage) {
    await page.command("HeapProfiler.collectGarbage")
    const { usedSize } = (await page.command("Runtime.getHeapUsage")) as { usedSize: number }
    return usedSize / 1_000_000
}

/** Returns the percentage of the main thread's time that playing a video with subtitles takes. */
async function watchPlaying(page: MeasuredPage) {
    await page.command("Input.dispatchMouseEvent", { type: "mouseMoved", x: 720, y: 300 })
    await pause(PART)
    const shares: number[] = []
    let before = await readMainThread(page)
    while (shares.length < PLAYED_PARTS) {
        await pause(PART)
        const after = await readMainThread(page)
        shares.push((100 * (after.busy - before.busy)) / (after.time - before.time))
        before = after
    }
    return median(shares)
}
