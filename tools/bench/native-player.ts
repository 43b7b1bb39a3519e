import { setTimeout as pause } from "node:timers/promises"
import { median, print } from "./figures"
import { readMainThread } from "./main-thread"
import { type MeasuredPage, withApplication } from "./measured-page"
import { NATIVE_PLAYER_PROBE } from "./native-player-probe"
import { findEpisodes, openEpisode } from "./player"
import { PLAYER_PROBE } from "./player-probe"
import { measureSeeking } from "./timeline-jumps"

const PAGE = "/entry?id=1001"
const OPENED_EPISODES = 6
const PLAYED_PARTS = 3
/** Duration in ms of each measured part of the video. */
const PART = 5000

/** Measures the native player with the user's libmpv. Skipped if libmpv isn't installed. */
export async function measureNativePlayer() {
    await withApplication({ STAND_IN_LIBRARY: "normal" }, async (page) => {
        const { application } = page
        await application.server("PATCH", "/api/v1/settings/path", { path: "mediaPlayer.mpvVortaEnabled", value: true })
        await page.command("Page.addScriptToEvaluateOnNewDocument", { source: PLAYER_PROBE + NATIVE_PLAYER_PROBE })
        await page.load(PAGE, "card")
        if (!(await hasLibmpv(page))) {
            console.info("native player: libmpv was not found")
            return
        }

        const [first, ...others] = await findEpisodes(application, OPENED_EPISODES)
        await openEpisode(page, first)
        const times: number[] = []
        for (const path of others) times.push(await openEpisode(page, path))
        print("native-watch-to-frame", median(times), "ms")
        print("native-seek-to-frame", await measureSeeking(page), "ms")
        print("native-picture-busy", await watchPictures(page), "ms")
    })
}

function hasLibmpv(page: MeasuredPage) {
    return page.run<boolean>(`
        mpvVorta.create("bench", {}, "bench")
            .then(() => mpvVorta.destroy("bench", "bench"))
            .then(() => true, () => false)`)
}

/**
 * Returns how long the main thread is busy for each frame of 1920×1080 pixels, in ms. This includes everything else
 * that runs during playback.
 */
async function watchPictures(page: MeasuredPage) {
    const view = { width: 1920, height: 1080, deviceScaleFactor: 1, mobile: false }
    await page.command("Emulation.setDeviceMetricsOverride", view)
    await page.command("Input.dispatchMouseEvent", { type: "mouseMoved", x: 720, y: 300 })
    await pause(PART)
    const read = async () => ({ ...(await readMainThread(page)), shown: await page.run<number>("bench.shown") })
    const costs: number[] = []
    let before = await read()
    while (costs.length < PLAYED_PARTS) {
        await pause(PART)
        const after = await read()
        costs.push((1000 * (after.busy - before.busy)) / (after.shown - before.shown))
        before = after
    }
    return median(costs)
}
