import { act, render, screen } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import { beforeEach, expect, test, vi } from "vitest"
import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import { videoCoreVideoElementAtom } from "@/core/state/video-core-ui"
import type { Anime4KManager } from "../../picture/anime4k-manager"
import { anime4kManagerAtom } from "../../state/player-managers"
import { VideoCoreStatsForNerds } from "./video-core-stats-for-nerds"

beforeEach(() => {
    vi.useFakeTimers()
    return () => vi.useRealTimers()
})

/** Creates a video element and a function that presents frames in it. */
function createVideo() {
    const video = document.createElement("video")
    let waiting: VideoFrameRequestCallback | undefined
    const range = { length: 1, start: () => 0, end: () => 30 }
    Object.defineProperty(video, "buffered", { value: range })
    Object.assign(video, {
        getVideoPlaybackQuality: () => ({ droppedVideoFrames: 3, totalVideoFrames: 260, corruptedVideoFrames: 1 }),
        requestVideoFrameCallback: (callback: VideoFrameRequestCallback) => {
            waiting = callback
            return 1
        },
        cancelVideoFrameCallback: () => {
            waiting = undefined
        },
    })
    const present = (mediaTime: number, presentedFrames: number) => {
        const callback = waiting
        waiting = undefined
        act(() => {
            callback?.(0, { mediaTime, presentedFrames } as VideoFrameCallbackMetadata)
            vi.advanceTimersByTime(500)
        })
    }
    return { video, present, isWatched: () => waiting !== undefined }
}

function show(playbackInfo: VideoCorePlaybackInfo) {
    const sample = createVideo()
    const store = createStore()
    store.set(videoCoreVideoElementAtom, sample.video)
    const { unmount } = render(
        <Provider store={store}>
            <VideoCoreStatsForNerds playbackInfo={playbackInfo} />
        </Provider>,
    )
    return { ...sample, store, unmount }
}

const valueBeside = (label: string) => screen.queryByText(`${label}:`)?.nextElementSibling?.textContent

test("describes the stream without the secrets in its URL", () => {
    show({
        streamUrl: "{{SERVER_URL}}/api/v1/stream?token=abc&id=7",
        media: { id: 1, title: { romaji: "Shirokuma no Yoru" } },
        episode: { episodeNumber: 3, aniDBEpisode: "S1" },
        mkvMetadata: { audioTracks: [{ codecID: "A_OPUS" }, { codecID: "A_AAC" }] },
    } as VideoCorePlaybackInfo)
    expect(valueBeside("Stream")).toBe("/api/v1/stream?token=***&id=7")
    expect(valueBeside("Title")).toBe("Shirokuma no Yoru")
    expect(valueBeside("Episode")).toBe("Ep 3 (AniDB S1)")
    expect(valueBeside("Audio Codecs")).toBe("A_OPUS, A_AAC")
    expect(valueBeside("File")).toBeUndefined()
})

test("shows the upscaler's statistics while it is on", () => {
    const { store } = show({ streamPath: "/films/1.mkv" } as VideoCorePlaybackInfo)
    const stats = { currentOption: "mode-b", currentFps: 23.9, totalFrameDrops: 0 }
    act(() => store.set(anime4kManagerAtom, { getStats: () => stats } as Anime4KManager))
    expect(valueBeside("Anime4K Mode")).toBe("mode-b")
    Object.assign(stats, { totalFrameDrops: 4 })
    act(() => vi.advanceTimersByTime(1000))
    expect(valueBeside("A4K Frame Drops")).toBe("4")
    Object.assign(stats, { currentOption: "off" })
    act(() => vi.advanceTimersByTime(1000))
    expect(valueBeside("Anime4K Mode")).toBeUndefined()
})

test("measures the frame rate between two frames, and stops when the panel closes", () => {
    const { present, isWatched, unmount } = show({ streamPath: "/films/1.mkv" } as VideoCorePlaybackInfo)
    present(10, 240)
    expect(valueBeside("Framerate")).toBeUndefined()
    present(10.5, 252)
    expect(valueBeside("Framerate")).toBe("24.00 fps")
    const values = ["Frames (Total / Dropped)", "Decoded / Corrupted", "Buffer Ahead"].map(valueBeside)
    expect(values).toEqual(["252 / 3", "260 / 1", "19.50 s"])
    present(10.5, 252)
    expect(valueBeside("Framerate")).toBe("0.00 fps")
    for (let frame = 1; frame <= 30; frame++) present(10.5 + frame, 252 + frame * 20)
    expect(screen.getAllByTitle("20.0 fps")).toHaveLength(30)
    expect(isWatched()).toBe(true)
    unmount()
    expect(isWatched()).toBe(false)
})
