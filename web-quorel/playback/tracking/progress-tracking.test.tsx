import { act, fireEvent, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { useGetLibraryCollection } from "@/core/api/anime-collection"
import { useGetContinuityWatchHistory } from "@/core/api/continuity"
import { createFakeServer } from "@/core/api/fake-server"
import { passTime } from "@/core/browser/pass-time"
import type { ProgressTrackingState } from "@/core/records/progress-tracking"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { websocketConnectedAtom } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import { queryClient } from "@/core/state/query-client"
import { serverStatusAtom } from "@/core/state/server-status"
import { videoCoreActivePlayerIdAtom } from "@/core/state/video-core-ui"
import { NATIVE_PLAYER_INITIAL_STATE, nativePlayerStateAtom } from "@/player/state/native-player-state"
import { currentPlaylistAtom } from "../playlists/playlist-state"
import { autoPlayTorrentAtom, autoplayInfoAtom } from "../streams/autoplay-info"
import { ownPendingVideoAtom, streamRecordsAtom } from "../streams/stream-state"
import { ManualProgressTrackingModal } from "./manual-progress-tracking-modal"
import { PlaybackProgressTrackingModal } from "./playback-progress-tracking-modal"
import { PlaybackProgressTrackingButton } from "./progress-tracking-button"
import {
    finishedEpisodeAtom,
    isProgressTrackedAtom,
    isTrackedEpisodeCompletedAtom,
    isTrackedManuallyAtom,
    progressTrackingStateAtom,
} from "./tracking-state"

vi.mock("@/core/navigation/router", () => ({
    useRouter: () => ({ push: vi.fn() }),
    usePathname: () => "/",
    useSearchParams: () => new URLSearchParams(),
}))

const server = createFakeServer()

beforeEach(() => {
    for (const method of ["info", "log", "warn"] as const) vi.spyOn(console, method).mockReturnValue()
    appStore.set(serverStatusAtom, { settings: { library: { autoPlayNextEpisode: true, autoUpdateProgress: true } } })
    const next = { type: "main", progressNumber: 4, localFile: { path: "/4.mkv" }, displayTitle: "Episode 4" }
    const special = { type: "special", progressNumber: 3, localFile: { path: "/S3.mkv", name: "S3.mkv" } }
    server.replies[ENTRY] = { mediaId: 7, episodes: [special, next] }
})

afterEach(() => {
    appStore.set(serverStatusAtom, undefined)
    appStore.set(isProgressTrackedAtom, false)
    appStore.set(isTrackedEpisodeCompletedAtom, false)
    appStore.set(progressTrackingStateAtom, null)
    appStore.set(currentPlaylistAtom, null)
    appStore.set(autoplayInfoAtom, null)
    appStore.set(autoPlayTorrentAtom, null)
    appStore.set(nativePlayerStateAtom, NATIVE_PLAYER_INITIAL_STATE)
    appStore.set(videoCoreActivePlayerIdAtom, null)
    appStore.set(isTrackedManuallyAtom, false)
    const { pending } = appStore.get(streamRecordsAtom)
    if (pending) appStore.set(streamRecordsAtom, { type: "over", identity: pending.identity })
})

const SYNC = "POST /playback-manager/sync-current-progress"
const PLAY_NEXT = "POST /playback-manager/next-episode"

const ENTRY = "GET /library/anime-entry/7"
const countRequests = (request: string) => server.events.filter((event) => event === request).length

const watched = (completionPercentage: number, more: ProgressTrackingState = {}) => ({
    mediaId: 7,
    episodeNumber: 3,
    filename: "3.mkv",
    mediaTitle: "Hyouka",
    canPlayNext: true,
    completionPercentage,
    ...more,
})

async function open() {
    const page = renderWithServerEvents(
        <>
            <PlaybackProgressTrackingModal />
            <PlaybackProgressTrackingButton />
        </>,
    )
    await page.push("playback-manager-progress-tracking-started", watched(0.1))
    await screen.findByText("Hyouka")
    // Wait for the anime, which contains the next episode.
    await waitFor(() => expect(queryClient.isFetching()).toBe(0))
    return page
}

test("offers to update the progress and to play the next episode once most of the episode has been watched", async () => {
    const page = await open()
    await page.push("playback-manager-progress-playback-state", watched(0.7))
    expect(screen.queryByText("Update progress now")).toBeNull()
    await userEvent.keyboard("u")
    expect(server.events).not.toContain(SYNC)
    await page.push("playback-manager-progress-playback-state", watched(0.71))
    await userEvent.click(await screen.findByText("Update progress now"))
    await waitFor(() => expect(server.events).toContain(SYNC))
    expect(server.events).not.toContain(PLAY_NEXT)

    await userEvent.click(screen.getByText("Play next episode"))
    await userEvent.click(await screen.findByText("Confirm"))
    await waitFor(() => expect(countRequests(PLAY_NEXT)).toBe(1))
    await userEvent.click(screen.getByRole("button", { name: "Close" }))
    await userEvent.keyboard(" ")
    const next = { episodeNumber: 4, filename: "4.mkv" }
    await page.push("playback-manager-progress-tracking-started", watched(0.8, next))
    await userEvent.click(await screen.findByRole("button", { name: "Close" }))
    await userEvent.keyboard(" ")
    await waitFor(() => expect(countRequests(PLAY_NEXT)).toBe(2))
})

test("shows the next file of the server's playlist, and lets the user play it or stop the playlist", async () => {
    const page = await open()
    const playFile = async (current: string, next: string) => {
        const playlist = { current: { name: current }, next: { name: next }, remaining: 2 }
        await page.push("playback-manager-playlist-state", playlist)
        await page.push("playback-manager-progress-tracking-started", watched(0.8, { filename: current }))
        await screen.findByText(`Next: ${next}`)
    }
    const requests: string[] = []
    const expectRequest = (name: string) => {
        requests.push(`POST /playback-manager/${name}`)
        return waitFor(() => expect(server.events.filter((event) => event.startsWith("POST"))).toEqual(requests))
    }
    await playFile("3.mkv", "4.mkv")
    screen.getByText("2 episodes after this one")
    expect(screen.queryByText("Play next episode")).toBeNull()
    await userEvent.click(screen.getByRole("button", { name: "Close" }))
    await userEvent.keyboard(" ")
    await expectRequest("playlist-next")
    await playFile("4.mkv", "5.mkv")
    await userEvent.click(screen.getByRole("button", { name: "Play next" }))
    await userEvent.click(await screen.findByText("Confirm"))
    await expectRequest("playlist-next")
    await playFile("5.mkv", "6.mkv")
    await userEvent.click(screen.getByRole("button", { name: "Stop the playlist" }))
    await userEvent.click(await screen.findByText("Confirm"))
    await expectRequest("cancel-playlist")
    await page.push("playback-manager-playlist-state")
    expect(screen.queryByText("Next: 6.mkv")).toBeNull()
})

test("refetches the anime, the library and the watch history when the server has changed them", async () => {
    server.render(useGetLibraryCollection)
    server.render(useGetContinuityWatchHistory)
    const page = await open()
    screen.getByText("Your progress will be automatically updated")
    const expectRequestsAfter = async (sendEvent: () => Promise<unknown>, requests: string[]) => {
        server.events = []
        await sendEvent()
        const getRequests = () => new Set(server.events.filter((each) => each.startsWith("GET")))
        await waitFor(() => expect(getRequests()).toEqual(new Set(requests)))
    }
    const updated = watched(0.9, { progressUpdated: true })
    await expectRequestsAfter(
        () => page.push("playback-manager-progress-updated", updated),
        [ENTRY, "GET /library/collection"],
    )
    await screen.findByText("Progress updated")
    expect(screen.queryByText("Update progress now")).toBeNull()
    await expectRequestsAfter(
        () => page.push("playback-manager-progress-tracking-stopped", "Player closed"),
        ["GET /continuity/history"],
    )
})

test("stops waiting for a requested file when the media player opens it", async () => {
    const video = { kind: "file", identity: {}, requestedBy: "page", opensInOtherPlayer: true } as const
    appStore.set(streamRecordsAtom, { type: "start", ...video })
    appStore.set(streamRecordsAtom, { type: "requested" })
    await open()
    expect(appStore.get(ownPendingVideoAtom)).toBeUndefined()
})

test.each([
    [0.8, false, false],
    [0.81, false, true],
    [0.81, true, false],
])(
    "after the player closed at completion %d (progress updated: %s), still offers to update the progress: %s",
    async (completion, progressUpdated, isOpen) => {
        const page = await open()
        await page.push("playback-manager-progress-video-completed", watched(completion, { progressUpdated }))
        await page.push("playback-manager-progress-tracking-stopped", "Player closed")
        const button = document.querySelector("[data-progress-tracking-button]")
        expect(button !== null).toBe(isOpen)
        await userEvent.keyboard("u")
        await page.push("playback-manager-progress-playback-state", watched(0.1))
        await waitFor(() => expect(server.events.includes(SYNC)).toBe(isOpen))
    },
)

test("after the player and the dialog have closed, ignores keys, and hides the button once the progress is updated", async () => {
    appStore.set(serverStatusAtom, undefined)
    const page = await open()
    await page.push("playback-manager-progress-video-completed", watched(0.9))
    await page.push("playback-manager-progress-tracking-stopped", "Player closed")
    await userEvent.click(screen.getByRole("button", { name: "Close" }))
    await userEvent.keyboard("u ")
    await userEvent.click(await screen.findByText("Currently watching"))
    expect(server.events).not.toContain(PLAY_NEXT)
    expect(server.events).not.toContain(SYNC)

    await userEvent.click(await screen.findByText("Update progress now"))
    await waitFor(() => expect(document.querySelector("[data-progress-tracking-button]")).toBeNull())
})

const streamed = '{"mediaId":7,"episodeNumber":4,"aniDBEpisode":"4","torrent":{"name":"Hyouka 1-22"'

test.each([
    ["file", undefined, 'POST /directstream/play/localfile {"path":"/4.mkv","clientId":""}', undefined],
    ["episode of a batch torrent", "torrentstream", `POST /torrentstream/start ${streamed}`, 5],
    ["episode of a batch from a debrid service", "debridstream", `POST /debrid/stream/start ${streamed}`, 5],
] as const)("plays the next %s after a countdown", async (_, type, request, storedEpisode) => {
    const allEpisodes = [{ episodeNumber: 5, aniDBEpisode: "5" }]
    const next = { type, entry: { mediaId: 7 }, episodeNumber: 4, aniDBEpisode: "4", allEpisodes }
    if (type) {
        server.replies[ENTRY] = { mediaId: 7, episodes: [] }
        appStore.set(autoplayInfoAtom, next)
        appStore.set(autoPlayTorrentAtom, { entry: { mediaId: 7 }, torrent: { name: "Hyouka 1-22", isBatch: true } })
    }
    const page = await open()
    // Another file has played before this one.
    const file = { filename: "3v2.mkv", progressUpdated: !type }
    await page.push("playback-manager-progress-tracking-started", watched(0.1, file))
    await page.push("playback-manager-progress-playback-state", watched(0.9, file))
    vi.useFakeTimers()
    await page.push("playback-manager-progress-tracking-stopped", "Player closed")
    await passTime(4500)
    expect(screen.getByRole("timer").textContent).toBe("1")
    expect(server.events.join()).not.toContain("POST")
    await passTime(1000)
    expect(server.events.join()).toContain(request)
    expect(screen.queryByText("Playing next episode in")).toBeNull()
    expect(appStore.get(autoplayInfoAtom)?.episodeNumber).toBe(storedEpisode)
    expect(appStore.get(ownPendingVideoAtom)?.requestedBy).toBe("program")
})

test("plays nothing after the user has cancelled the countdown, which then starts at 5 again", async () => {
    const page = await open()
    vi.useFakeTimers()
    const startCountdown = async () => {
        await page.push("playback-manager-progress-playback-state", watched(0.9))
        await page.push("playback-manager-progress-tracking-stopped", "Player closed")
        expect(screen.getByRole("timer").textContent).toBe("5")
        await passTime(2000)
    }
    await startCountdown()
    fireEvent.click(screen.getByText("Cancel"))
    await passTime(5000)
    await startCountdown()
    fireEvent.keyDown(document.body, { key: "Escape" })
    await passTime(5000)
    expect(server.events.join()).not.toContain("POST")
})

test("stops the countdown when another video is requested, and doesn't start one while that video is being prepared", async () => {
    const page = await open()
    const next = { type: "torrentstream" as const, episodeNumber: 9 }
    const close = async () => {
        await page.push("playback-manager-progress-playback-state", watched(0.9))
        await page.push("playback-manager-progress-tracking-stopped", "Player closed")
        await waitFor(() => expect(appStore.get(finishedEpisodeAtom)).toBeNull())
    }
    await close()
    expect(screen.queryByText("Playing next episode in")).not.toBeNull()
    act(() => {
        appStore.set(autoplayInfoAtom, next)
        appStore.set(streamRecordsAtom, { type: "start", kind: "torrent", identity: {}, requestedBy: "page" })
    })
    expect(screen.queryByText("Playing next episode in")).toBeNull()
    await close()
    expect(screen.queryByText("Playing next episode in")).toBeNull()
    expect(appStore.get(autoplayInfoAtom)).toEqual(next)
})

const playingState = { ...NATIVE_PLAYER_INITIAL_STATE, active: true, playbackInfo: { id: "a" } }

test.each([
    ["the built-in player", () => appStore.set(nativePlayerStateAtom, playingState)],
    ["a player inside a page", () => appStore.set(videoCoreActivePlayerIdAtom, "onlinestream")],
    ["an external player", () => appStore.set(isTrackedManuallyAtom, true)],
])("stops the countdown when %s opens", async (_, openPlayer) => {
    const page = await open()
    await page.push("playback-manager-progress-playback-state", watched(0.9))
    await page.push("playback-manager-progress-tracking-stopped", "Player closed")
    await screen.findByText("Playing next episode in")
    act(openPlayer)
    expect(screen.queryByText("Playing next episode in")).toBeNull()
})

test("starts no countdown if autoplay is off, after a special, while another video plays on this device, or if the stored next episode belongs to another anime", async () => {
    const page = await open()
    const expectCountdown = async (isExpected: boolean, ended = watched(0.9)) => {
        await page.push("playback-manager-progress-playback-state", ended)
        await page.push("playback-manager-progress-tracking-stopped", "Player closed")
        await waitFor(() => expect(appStore.get(finishedEpisodeAtom)).toBeNull())
        expect(screen.queryByText("Playing next episode in") !== null).toBe(isExpected)
    }
    const status = appStore.get(serverStatusAtom)
    act(() => appStore.set(serverStatusAtom, {}))
    await expectCountdown(false)
    act(() => appStore.set(serverStatusAtom, status))
    await expectCountdown(false, watched(0.9, { filename: "S3.mkv" }))
    act(() => appStore.set(videoCoreActivePlayerIdAtom, "onlinestream"))
    await expectCountdown(false)
    act(() => appStore.set(videoCoreActivePlayerIdAtom, null))
    appStore.set(autoplayInfoAtom, { type: "torrentstream", episodeNumber: 9, entry: { mediaId: 8 } })
    await expectCountdown(false, watched(0.9, { episodeNumber: 4 }))
    await expectCountdown(true)
})

test.each([
    ["leaves the next episode to the server after an episode of the playlist", 7, false],
    ["counts down to the next episode after a video that isn't in the playlist", 8, true],
])("while a playlist runs, %s", async (_, mediaId, isFollowed) => {
    appStore.set(currentPlaylistAtom, { episodes: [{ episode: { progressNumber: 3, baseAnime: { id: mediaId } } }] })
    const page = await open()
    await page.push("playback-manager-progress-playback-state", watched(0.9))
    await page.push("playback-manager-progress-tracking-stopped", "Player closed")
    await waitFor(() => expect(appStore.get(finishedEpisodeAtom)).toBeNull())
    expect(screen.queryByText("Playing next episode in") !== null).toBe(isFollowed)
})

test.each([
    ["an unfinished episode", false],
    ["a finished episode", true],
])("after a connection loss, still offers to update the progress of %s: %s", async (_, isCompleted) => {
    appStore.set(websocketConnectedAtom, true)
    const page = await open()
    if (isCompleted) await page.push("playback-manager-progress-video-completed", watched(0.9))
    act(() => appStore.set(websocketConnectedAtom, false))
    expect(document.querySelector("[data-progress-tracking-button]") !== null).toBe(isCompleted)
    await page.push("playback-manager-progress-playback-state", watched(0.9))
    expect(document.querySelector("[data-progress-tracking-button]")).not.toBeNull()
})

test("shows the server's error when tracking stops", async () => {
    const page = await open()
    await page.push("playback-manager-progress-tracking-stopped", "The player has crashed")
    expect(server.events).toContain("error: The player has crashed")
})

test("opens the dialog for an external player only once until tracking stops, and updates its episode", async () => {
    const page = renderWithServerEvents(<ManualProgressTrackingModal />)
    await page.push("playback-manager-manual-tracking-playback-state", watched(0))
    await userEvent.click(await screen.findByRole("button", { name: "Close" }))
    await page.push("playback-manager-manual-tracking-playback-state", watched(0))
    await waitFor(() => expect(screen.queryByText("Playing externally")).toBeNull())
    await page.push("playback-manager-manual-tracking-stopped")
    await page.push("playback-manager-manual-tracking-playback-state", watched(0))
    await screen.findByText("Playing externally")
    await page.push("playback-manager-manual-tracking-playback-state", watched(0, { episodeNumber: 4 }))
    screen.getByText("Episode 4")
})
