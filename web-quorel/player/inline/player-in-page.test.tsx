import { act, fireEvent, screen, waitFor } from "@testing-library/react"
import { expect, test, vi } from "vitest"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import {
    click,
    createPagePlayer,
    createPlayerServer,
    loadVideo,
    OPENING,
    press,
    STREAM,
} from "../interface/open-test-player"
import { createFakeHlsPlayer } from "../stream/fake-hls-player"
import { createHlsPlayer } from "../stream/hls-player"

vi.mock("../stream/hls-player")

const server = createPlayerServer()

test("reports the video's events to the page, unless the video can't be played", async () => {
    const reported: string[] = []
    const note = (name: string) => () => void reported.push(name)
    await renderOnTestPage(
        createPagePlayer(STREAM, {
            onLoadedMetadata: note("metadata"),
            onLoadedData: note("data"),
            onPlay: note("play"),
            onPause: note("pause"),
            onSeeking: note("seeking"),
            onVolumeChange: note("volume"),
            onPlaybackRateChange: note("speed"),
            onTimeUpdate: note("time"),
            onCompleted: note("completed"),
            onEnded: note("ended"),
            onError: note("error"),
        }),
    )
    const { video, goTo } = await loadVideo()
    reported.length = 0
    for (const type of ["loadedmetadata", "loadeddata", "play", "pause", "seeking", "volumechange", "ratechange"])
        fireEvent(video, new Event(type))
    for (const time of [100, 800]) goTo(time)
    fireEvent.ended(video)
    expect(reported).toEqual([
        ...["metadata", "data", "play", "pause", "seeking", "volume", "speed"],
        ...["time", "time", "completed", "ended"],
    ])

    Object.defineProperty(video, "videoWidth", { value: 0 })
    fireEvent.loadedData(video)
    await waitFor(() => expect(reported).toContain("error"))
    reported.length = 0
    for (const event of ["play", "seeking", "timeUpdate", "pause"] as const) fireEvent[event](video)
    expect(reported).toEqual([])
})

test("stops and unloads the video when the page opens another one", async () => {
    const { rerender } = await renderOnTestPage(createPagePlayer(STREAM))
    const { video } = await loadVideo()
    await video.play()
    rerender(createPagePlayer(STREAM, { state: OPENING }))
    expect([video.paused, video.getAttribute("src")]).toEqual([true, null])
})

test("plays an HLS stream in the preferred language, and changes its audio track and quality", async () => {
    const hls = createFakeHlsPlayer()
    vi.mocked(createHlsPlayer).mockResolvedValue(hls.player)
    await renderOnTestPage(createPagePlayer({ ...STREAM, streamType: "hls" }))
    await waitFor(() => expect(hls.requests).toEqual(["attach"]))
    const levels = [1080, 480].map((height) => ({ height, bitrate: height * 1000 }))
    const audioTracks = ["English", "Japanese"].map((name, id) => ({ id, name, default: id === 0 }))
    act(() => hls.report("hlsManifestParsed", { levels, audioTracks }))
    await loadVideo()
    expect(hls.player.audioTrack).toBe(1)
    const getChosen = () => document.querySelector("[data-vc-element=menu] [aria-pressed=true]")?.textContent
    click("Audio")
    expect(getChosen()).toBe("Japanese")
    click("English")
    expect([getChosen(), hls.player.audioTrack]).toEqual(["English", 0])
    press("KeyK")
    expect([getChosen(), hls.player.audioTrack]).toEqual(["Japanese", 1])
    click("Quality")
    expect(getChosen()).toBe("Auto")
    hls.player.currentLevel = 1
    act(() => hls.report("hlsLevelSwitched"))
    expect(getChosen()).toContain("480p")
})

test("reports stalls and failures of HLS streams to the page", async () => {
    const hls = createFakeHlsPlayer()
    vi.mocked(createHlsPlayer).mockResolvedValue(hls.player)
    const callbacks = { onStalled: vi.fn(), onError: vi.fn() }
    await renderOnTestPage(createPagePlayer({ ...STREAM, streamType: "hls" }, callbacks))
    await waitFor(() => expect(hls.requests).toEqual(["attach"]))
    hls.report("hlsError", { fatal: false, details: "bufferStalledError" })
    expect(callbacks.onStalled).toHaveBeenCalledExactlyOnceWith("HLS stalled: bufferStalledError")
    act(() => hls.report("hlsError", { fatal: true, type: "networkError", details: "levelLoadError" }))
    await waitFor(() => expect(callbacks.onError).toHaveBeenCalledExactlyOnceWith("HLS error: levelLoadError"))
})

test("on iPhones, shows the selected subtitles in full screen", async () => {
    vi.spyOn(navigator, "vendor", "get").mockReturnValue("Apple Computer, Inc.")
    const text = "WEBVTT\n\n00:00.000 --> 00:20.000\nA line\n"
    server.replies["POST /directstream/subs/convert-subs"] = text
    let file: Blob | undefined
    vi.spyOn(URL, "createObjectURL").mockImplementation((blob) => {
        file = blob as Blob
        return "blob:subtitles"
    })
    const subtitleTracks = ["English", "French"].map((label) => ({ type: "srt", label, src: `https://host/${label}` }))
    await renderOnTestPage(createPagePlayer({ ...STREAM, subtitleTracks }))
    const { video } = await loadVideo()
    click("Subtitles")
    click("French")
    await screen.findByText("A line")
    const showFullscreen = (webkitDisplayingFullscreen: boolean) =>
        act(async () => {
            Object.assign(video, { webkitDisplayingFullscreen })
            video.dispatchEvent(new Event(webkitDisplayingFullscreen ? "webkitbeginfullscreen" : "webkitendfullscreen"))
        })
    await showFullscreen(true)
    await waitFor(() => expect(video.querySelector("track")?.label).toBe("French"))
    expect(await file?.text()).toBe(text)
    await showFullscreen(false)
    expect(video.querySelector("track")).toBeNull()
})
