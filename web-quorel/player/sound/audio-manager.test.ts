import { beforeEach, expect, test, vi } from "vitest"
import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import { VIDEO_CORE_SETTINGS_DEFAULTS } from "@/core/state/video-core-settings"
import { AudioManager } from "./audio-manager"

beforeEach(() => {
    for (const method of ["info", "warn"] as const) vi.spyOn(console, method).mockReturnValue()
})

function createVideo(preferredAudioLanguage = "jpn") {
    const tracks = [
        { id: "1", label: "", language: "eng", enabled: true },
        { id: "2", label: "", language: "jpn", enabled: false },
    ]
    const videoElement = Object.assign(document.createElement("video"), { audioTracks: tracks })
    const known = [...tracks, { id: "3", language: "fre" }].map(({ id, language }) => ({
        number: Number(id),
        language,
    }))
    const playbackInfo = { id: "1", mkvMetadata: { audioTracks: known } } as VideoCorePlaybackInfo
    const settings = { ...VIDEO_CORE_SETTINGS_DEFAULTS, preferredAudioLanguage }
    const onAudioError = vi.fn()
    const manager = new AudioManager({ videoElement, playbackInfo, settings, onAudioError })
    return {
        manager,
        onAudioError,
        heard: () => tracks.filter(({ enabled }) => enabled).map(({ language }) => language),
    }
}

test("selects the preferred language, then the user's choice, and ignores unknown track numbers", () => {
    const { manager, heard } = createVideo()
    const changes = vi.fn()
    manager.addEventListener("trackchanged", ({ detail }) => changes(detail.trackNumber))
    expect(heard()).toEqual(["jpn"])
    manager.selectTrack(1)
    manager.selectTrack(7)
    expect(heard()).toEqual(["eng"])
    manager.selectTrack(-1)
    expect(heard()).toEqual([])
    expect(changes.mock.calls).toEqual([[1], [-1]])
})

test("doesn't select an undecodable track by default, and reports an error if the user selects it", () => {
    const { manager, onAudioError, heard } = createVideo("fre,jpn")
    expect([heard(), onAudioError.mock.calls]).toEqual([["jpn"], []])
    manager.selectTrack(3)
    expect(heard()).toEqual(["jpn"])
    expect(onAudioError).toHaveBeenCalledExactlyOnceWith(expect.stringContaining("does not support this audio codec"))
})
