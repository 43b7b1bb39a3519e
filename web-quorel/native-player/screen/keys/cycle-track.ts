import { type MpvTrack, mpvCoreTracksAtom } from "@/core/state/mpv-core"
import { listTracks } from "../../playback/mpv-tracks"
import type { NativePlayback } from "../../playback/native-playback"

const KINDS = { subtitle: "Subtitles", audio: "Audio" }

/** Selects the next track. Subtitles are turned off after the last track, while audio continues with the first one. */
export function cycleTrack(playback: NativePlayback, kind: "subtitle" | "audio"): void {
    const tracks = listTracks(playback.store.get(mpvCoreTracksAtom), kind)
    if (tracks.length === 0) return
    const next = tracks[tracks.findIndex(({ selected }) => selected) + 1]
    const track = next ?? (kind === "audio" ? tracks[0] : undefined)
    playback.sendToEngine((engine) => engine.selectTrack(kind, track?.id ?? "no"))
    playback.showMessage(`${KINDS[kind]}: ${track ? describeTrack(track, kind) : "Off"}`)
}

function describeTrack({ id, title, lang, codec }: MpvTrack, kind: string): string {
    return [title, lang, codec].filter(Boolean).join(" · ") || `${kind} ${id}`
}
