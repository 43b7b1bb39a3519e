import { renderHook, waitFor } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import type { ReactNode } from "react"
import { beforeEach, expect, test, vi } from "vitest"
import { toast } from "@/core/browser/toast"
import { hlsAudioTracksAtom, hlsCurrentQualityLevelAtom, hlsQualityLevelsAtom } from "../state/hls-stream"
import { createFakeHlsPlayer } from "../stream/fake-hls-player"
import { createHlsPlayer, playsHlsItself } from "../stream/hls-player"
import { useHlsPlayback } from "./use-hls-playback"

vi.mock("../stream/hls-player")

const MANIFEST = {
    levels: [
        { height: 1080, width: 1920, bitrate: 5_000_000 },
        { height: 480, width: 854, bitrate: 1_000_000 },
    ],
    audioTracks: [{ id: 0, name: "Japanese", lang: "ja", default: true }],
}

beforeEach(() => {
    vi.spyOn(console, "error").mockReturnValue()
    vi.spyOn(toast, "error").mockReturnValue()
    vi.mocked(playsHlsItself).mockReturnValue(false)
})

function play(streamUrl: string, streamType: string) {
    const video = document.createElement("video")
    video.play = async () => {}
    const store = createStore()
    const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>
    const stream = { videoElement: video, streamUrl, streamType, preferredQuality: "480p" }
    const { rerender, unmount } = renderHook((props) => useHlsPlayback(props), { wrapper, initialProps: stream })
    return { video, store, unmount, change: (next: Partial<typeof stream>) => rerender({ ...stream, ...next }) }
}

test.each([
    ["https://host/film.mkv", "native"],
    ["https://host/stream", "hls"],
    ["https://host/master.m3u8", "unknown"],
])("loads %s of type %s through the HLS player only if it is a playlist", async (url, type) => {
    const hls = createFakeHlsPlayer()
    vi.mocked(createHlsPlayer).mockClear().mockResolvedValue(hls.player)
    const { video } = play(url, type)
    const isPlaylist = type !== "native"
    expect(video.getAttribute("src")).toBe(isPlaylist ? null : url)
    expect(createHlsPlayer).toHaveBeenCalledTimes(isPlaylist ? 1 : 0)
    if (isPlaylist) await waitFor(() => expect(hls.requests).toEqual(["attach"]))
})

test("offers a playlist's quality levels and audio tracks until another stream loads", async () => {
    const hls = createFakeHlsPlayer()
    vi.mocked(createHlsPlayer).mockResolvedValue(hls.player)
    const { store, video, change } = play("https://host/stream", "hls")
    await waitFor(() => expect(hls.requests).toEqual(["attach"]))
    hls.report("hlsMediaAttached")
    hls.report("hlsManifestParsed", MANIFEST)
    expect(hls.requests).toEqual(["attach", "load https://host/stream"])
    expect(store.get(hlsQualityLevelsAtom).map(({ name }) => name)).toEqual(["1080p", "480p"])
    expect(store.get(hlsCurrentQualityLevelAtom)).toBe(1)
    expect(store.get(hlsAudioTracksAtom)).toHaveLength(1)

    change({ streamUrl: "https://host/film.mp4", streamType: "native" })
    expect(hls.requests.at(-1)).toBe("destroy")
    expect(video.getAttribute("src")).toBe("https://host/film.mp4")
    expect(store.get(hlsQualityLevelsAtom)).toEqual([])
    expect(store.get(hlsAudioTracksAtom)).toEqual([])
})

test("shows an error if the HLS player can't be loaded or the browser doesn't support HLS", async () => {
    vi.mocked(createHlsPlayer).mockRejectedValueOnce(new Error("offline")).mockResolvedValueOnce(undefined)
    play("https://host/stream", "hls")
    await waitFor(() => expect(toast.error).toHaveBeenCalledWith("The player for this stream could not be loaded"))
    play("https://host/stream", "hls")
    await waitFor(() => expect(toast.error).toHaveBeenCalledWith("HLS playback not supported on this browser"))
})
