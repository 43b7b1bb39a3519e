import { createStore } from "jotai"
import { beforeEach, expect, test, vi } from "vitest"
import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import { VIDEO_CORE_SETTINGS_DEFAULTS } from "@/core/state/video-core-settings"
import { getTrackMemory } from "../state/track-memory"
import { AudioManager, type AudioManagerOptions } from "./audio-manager"

beforeEach(() => {
    for (const method of ["info", "warn"] as const) vi.spyOn(console, method).mockReturnValue()
})

function createVideo(preferredAudioLanguage = "jpn", options: Partial<AudioManagerOptions> = {}) {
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
    const manager = new AudioManager({ videoElement, playbackInfo, settings, onAudioError, ...options })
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

test("selects an HLS stream's audio track by the preferred language, or by the user's choice in the previous episode", () => {
    const store = createStore()
    const play = (...names: string[]) => {
        const hlsSetAudioTrack = vi.fn()
        const hlsAudioTracks = names.map((name, id) => ({ id, name, default: id === 0 }))
        const memory = getTrackMemory(store, "audio", { media: { id: 7 } })
        return { hlsSetAudioTrack, ...createVideo("jpn", { hlsSetAudioTrack, hlsAudioTracks, memory }) }
    }
    const first = play("English", "Japanese", "French")
    expect(first.hlsSetAudioTrack).toHaveBeenLastCalledWith(1)
    first.manager.selectTrack(2)
    expect(first.hlsSetAudioTrack).toHaveBeenLastCalledWith(2)
    expect(play("French", "Japanese").hlsSetAudioTrack).toHaveBeenLastCalledWith(0)
})
