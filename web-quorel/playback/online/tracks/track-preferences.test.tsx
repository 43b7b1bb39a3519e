import { act, render } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import type { ReactNode } from "react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import {
    onlinestreamAudioTrackPreferenceByMediaAtom,
    onlinestreamSubtitlePreferenceByMediaAtom,
} from "@/core/state/onlinestream-preferences"
import { TypedEventTarget } from "@/player/logic/typed-event-target"
import type { AudioManager } from "@/player/sound/audio-manager"
import { hlsAudioTracksAtom, hlsCurrentAudioTrackAtom, hlsSetAudioTrackAtom } from "@/player/state/hls-stream"
import { audioManagerAtom, subtitleManagerAtom } from "@/player/state/player-managers"
import type { SubtitleManager } from "@/player/subtitles/subtitle-manager"
import { OnlineStreamAudioTrackPreference } from "./online-stream-audio-track-preference"
import { OnlineStreamSubtitleTrackPreference } from "./online-stream-subtitle-track-preference"

const MEDIA = 21
const AUDIO_TRACKS = [
    { id: 0, name: "Original", language: "ja", default: true },
    { id: 1, name: "Dub", language: "english", default: false },
    { id: 2, name: "Commentary", language: "english", default: false },
]

let store: ReturnType<typeof createStore>
beforeEach(() => {
    store = createStore()
})
afterEach(() => {
    localStorage.clear()
    vi.useRealTimers()
})

const mount = (part: ReactNode) => render(<Provider store={store}>{part}</Provider>)
const currentTrack = () => store.get(hlsCurrentAudioTrackAtom)
const storedPreference = () => store.get(onlinestreamAudioTrackPreferenceByMediaAtom)[MEDIA]

function playAudioTracks() {
    mount(<OnlineStreamAudioTrackPreference mediaId={MEDIA} />)
    act(() => {
        store.set(hlsAudioTracksAtom, AUDIO_TRACKS)
        store.set(hlsCurrentAudioTrackAtom, 2)
        store.set(hlsSetAudioTrackAtom, () => (id: number) => store.set(hlsCurrentAudioTrackAtom, id))
    })
    // The player first selects a track by its own settings.
    act(() => store.set(hlsCurrentAudioTrackAtom, 0))
    act(() => store.set(audioManagerAtom, {} as AudioManager))
}

test("stores an audio track only if the user selected it, and keeps those of other anime", () => {
    const others = { 34: { trackId: 0, language: "ja", name: "Original" } }
    store.set(onlinestreamAudioTrackPreferenceByMediaAtom, others)
    playAudioTracks()
    expect([currentTrack(), storedPreference()]).toEqual([0, undefined])
    act(() => store.set(hlsCurrentAudioTrackAtom, 1))
    expect(store.get(onlinestreamAudioTrackPreferenceByMediaAtom)).toEqual({
        ...others,
        [MEDIA]: { trackId: 1, language: "english", name: "Dub" },
    })
})

test.each([
    ["by name and language", { trackId: 9, language: "en-US", name: " commentary" }, 2],
    ["by language", { trackId: 9, language: "en-US", name: "Other" }, 1],
    ["by name", { trackId: 9, language: "fr", name: "dub" }, 1],
    ["by ID", { trackId: 2, language: "fr", name: "Other" }, 2],
    ["not at all, so the current track stays", { trackId: 9, language: "fr", name: "Other" }, 0],
])("finds the anime's preferred audio track %s", (_, preference, expected) => {
    store.set(onlinestreamAudioTrackPreferenceByMediaAtom, { [MEDIA]: preference })
    playAudioTracks()
    expect([currentTrack(), storedPreference()]).toEqual([expected, preference])
})

class FakeSubtitles extends TypedEventTarget<{ tracksloaded: { tracks: [] } }> {
    tracks: { number: number; language: string; label: string }[] = []
    selected: number | "none" | undefined
    getTracks = () => this.tracks
    selectTrack = (number: number) => {
        this.selected = number
    }
    setNoTrack = () => {
        this.selected = "none"
    }
    load(...labels: string[]) {
        this.tracks = labels.map((label, index) => ({ number: index + 5, language: `lang ${label}`, label }))
        this.announce("tracksloaded", { tracks: [] })
    }
}

test.each([
    ["off, even before any tracks have loaded", { off: true } as const, "none", "none"],
    ["by their label", { language: "", label: "signs " }, undefined, 6],
    ["by their language", { language: "Lang Signs", label: "Other" }, undefined, 6],
])("restores the anime's subtitles: %s", (_, preference, early, late) => {
    vi.useFakeTimers()
    store.set(onlinestreamSubtitlePreferenceByMediaAtom, { [MEDIA]: preference })
    const subtitles = new FakeSubtitles()
    mount(<OnlineStreamSubtitleTrackPreference mediaId={MEDIA} />)
    act(() => store.set(subtitleManagerAtom, subtitles as unknown as SubtitleManager))
    vi.runAllTimers()
    expect(subtitles.selected).toBe(early)
    subtitles.load("Full", "Signs")
    expect(subtitles.selected).toBe(late)

    subtitles.selected = 5
    subtitles.load("Full", "Signs")
    expect(subtitles.selected).toBe(5)
})

test("keeps the subtitles that the user selects if others have the same language and label", () => {
    vi.useFakeTimers()
    const subtitles = new FakeSubtitles()
    mount(<OnlineStreamSubtitleTrackPreference mediaId={MEDIA} />)
    act(() => store.set(subtitleManagerAtom, subtitles as unknown as SubtitleManager))
    subtitles.load("English", "English")
    subtitles.selectTrack(6)
    const preference = { language: "lang English", label: "English" }
    act(() => store.set(onlinestreamSubtitlePreferenceByMediaAtom, { [MEDIA]: preference }))
    vi.runAllTimers()
    expect(subtitles.selected).toBe(6)
})
