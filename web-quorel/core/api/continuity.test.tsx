/*
 * Checks when a saved playback position is shown as progress and when an episode resumes from it.
 * The two display functions are called directly with a history object. The hook is rendered
 * against a fake server instead, with watch continuity switched through the server status in the
 * app store.
 */
import { waitFor } from "@testing-library/react"
import { afterEach, expect, test, vi } from "vitest"
import { passTime } from "../browser/pass-time"
import { appStore } from "../state/app-store"
import { serverStatusAtom } from "../state/server-status"
import { getEpisodeMinutesLeft, getEpisodePercentWatched, useEpisodeContinuity } from "./continuity"
import { createFakeServer } from "./fake-server"

const server = createFakeServer()

// The store is shared by the tests, so the setting must not leak into the one that expects
// continuity to be off.
afterEach(() => appStore.set(serverStatusAtom, undefined))

// 45 of 1440 seconds is about 3 percent, below the 5 percent limit. 1290 is 89.6 percent, shown as
// 90, with 2.5 minutes left rounded up to 3. 1296 is exactly 90 percent and already counts as
// watched.
test.each([
    { currentTime: 45, percent: 0, minutesLeft: 0 },
    { currentTime: 720, percent: 50, minutesLeft: 12 },
    { currentTime: 1290, percent: 90, minutesLeft: 3 },
    { currentTime: 1296, percent: 0, minutesLeft: 0 },
])(
    "returns $percent percent and $minutesLeft minutes left for the position $currentTime of 1440 seconds",
    ({ currentTime, percent, minutesLeft }) => {
        const history = { 21: { episodeNumber: 3, currentTime, duration: 1440 } }
        expect(getEpisodePercentWatched(history, 21, 3)).toBe(percent)
        expect(getEpisodeMinutesLeft(history, 21, 3)).toBe(minutesLeft)
        expect(getEpisodePercentWatched(history, 21, 4)).toBe(0)
        expect(getEpisodePercentWatched(history, 34, 3)).toBe(0)
        expect(getEpisodePercentWatched(undefined, 21, 3)).toBe(0)
    },
)

test("resumes an episode at its last position, unless this position is near the end or belongs to another episode", async () => {
    appStore.set(serverStatusAtom, { settings: { library: { enableWatchContinuity: true } } })
    const item = { episodeNumber: 3, currentTime: 1200, duration: 1440 }
    server.replies["GET /continuity/item/21"] = { found: true, item }
    // 1368 of 1440 seconds is 95 percent, past the limit for resuming, whereas 1200 is about 83
    // percent.
    server.replies["GET /continuity/item/34"] = { found: true, item: { ...item, currentTime: 1368 } }
    const continuity = server.render(() => [useEpisodeContinuity(21), useEpisodeContinuity(34)] as const)
    expect(continuity.current[0].waitForWatchHistory).toBe(true)
    await waitFor(() => expect(continuity.current.some((media) => media.waitForWatchHistory)).toBe(false))

    const [halfway, finished] = continuity.current
    expect(halfway.getEpisodeContinuitySeekTo(3, 0, 1440)).toBe(1200)
    expect(halfway.getEpisodeContinuitySeekTo(4, 0, 1440)).toBe(0)
    // The saved position of 1200 seconds lies beyond the end of this shorter video, so playback
    // starts at 0.
    expect(halfway.getEpisodeContinuitySeekTo(3, 0, 1100)).toBe(0)
    expect(finished.getEpisodeContinuitySeekTo(3, 0, 1440)).toBe(0)
})

test("sends no requests and doesn't delay players if watch continuity is off", async () => {
    vi.useFakeTimers()
    // No server status is set here, which counts as watch continuity being off.
    const continuity = server.render(() => useEpisodeContinuity(21))
    expect(continuity.current).toMatchObject({ waitForWatchHistory: false, shouldWaitForWatchHistory: false })
    expect(continuity.current.getEpisodeContinuitySeekTo(3, 0, 1440)).toBe(0)
    // Gives a delayed request time to show up before the list is checked.
    await passTime(500)
    expect(server.events).toEqual([])
})
