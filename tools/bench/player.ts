import type { RunningApplication } from "../running-application"
import { median, print } from "./figures"
import { type MeasuredPage, withApplication } from "./measured-page"
import { PLAYER_PROBE } from "./player-probe"
import { VIEW } from "./probe"

const PAGE = "/entry?id=1001"
const OPENED_EPISODES = 10
const JUMPS = 9
const PLAYED_PARTS = 5
/** Milliseconds. The controls hide in less. */
const PART = 5000

interface Metrics {
    metrics: { name: string; value: number }[]
}

/** The built-in player, with a film of the usual length. */
export async function measurePlayer() {
    await withApplication({ STAND_IN_LIBRARY: "normal" }, async (page) => {
        await page.command("Page.addScriptToEvaluateOnNewDocument", { source: PLAYER_PROBE })
        // Has all that the usual probe looks for. Where it still looked, the page would never rest.
        await page.load(PAGE, "card")

        const paths = await findEpisodes(page.application)
        const times = [await openEpisode(page, paths[0])]
        const heapAfterFirst = await measureHeap(page)
        for (const path of paths.slice(1)) times.push(await openEpisode(page, path))
        const kept = (await measureHeap(page)) - heapAfterFirst

        print("watch-to-frame", median(times), "ms")
        print("seek-to-frame", await jumpAbout(page), "ms")
        print("playing-busy", await watchPlaying(page), "%")
        print("player-kept", kept, "MB")
    })
}

async function findEpisodes(application: RunningApplication): Promise<string[]> {
    const { data } = (await application.server("GET", "/api/v1/library/local-files")) as {
        data: { path: string; mediaId: number }[]
    }
    return data
        .filter(({ mediaId }) => mediaId)
        .slice(0, OPENED_EPISODES)
        .map(({ path }) => path)
}

/** From the server's word to the first picture. */
async function openEpisode(page: MeasuredPage, path: string | undefined) {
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

/** From the release on the timeline to the first picture from there, each time a part that isn't loaded. */
async function jumpAbout(page: MeasuredPage) {
    const times: number[] = []
    while (times.length < JUMPS) {
        await showControls(page)
        const place = ((times.length * 4) % JUMPS) / JUMPS + 0.05
        const { x, y } = await page.run<{ x: number; y: number }>(`(() => {
            const { x, y, width, height } = document.querySelector("[data-vc-element=time-range]").getBoundingClientRect()
            return { x: x + width * ${place}, y: y + height / 2 }
        })()`)
        await page.run("bench.awaitJump()")
        for (const type of ["mouseMoved", "mousePressed", "mouseReleased"]) {
            const button = type === "mouseMoved" ? "none" : "left"
            await page.command("Input.dispatchMouseEvent", { type, x, y, button, clickCount: 1 })
        }
        times.push((await page.time("jumpFrame")) - (await page.time("release")))
        await pause(1000)
    }
    return median(times)
}

/** They stand below the window until the pointer comes near, and move into their place then. */
async function showControls(page: MeasuredPage) {
    for (const y of [VIEW.height / 2, VIEW.height - 20]) {
        await page.command("Input.dispatchMouseEvent", { type: "mouseMoved", x: VIEW.width / 2, y })
    }
    await pause(500)
}

/** The share of the main thread's time, in percent, that goes into a film with subtitles. */
async function watchPlaying(page: MeasuredPage) {
    await page.command("Input.dispatchMouseEvent", { type: "mouseMoved", x: 720, y: 300 })
    await pause(PART)
    await page.command("Performance.enable", { timeDomain: "threadTicks" })
    const shares: number[] = []
    let before = await readMetrics(page)
    while (shares.length < PLAYED_PARTS) {
        await pause(PART)
        const after = await readMetrics(page)
        shares.push((100 * (after.busy - before.busy)) / (after.time - before.time))
        before = after
    }
    return median(shares)
}

async function readMetrics(page: MeasuredPage) {
    const { metrics } = (await page.command("Performance.getMetrics")) as Metrics
    const find = (wanted: string) => metrics.find(({ name }) => name === wanted)?.value ?? Number.NaN
    return { busy: find("TaskDuration"), time: find("Timestamp") }
}

const pause = (duration: number) => new Promise((resolve) => setTimeout(resolve, duration))
