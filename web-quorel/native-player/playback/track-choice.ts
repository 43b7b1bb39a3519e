import { createLogger } from "@/core/browser/logger"
import { mpvCoreTracksAtom } from "@/core/state/mpv-core"
import { mpvCoreSettingsAtom } from "@/core/state/mpv-core-settings"
import type { MpvVortaPlayer } from "../engine/mpv-vorta-player"
import { pickPreferredTrack } from "./mpv-tracks"
import type { PlayingVideo } from "./playing-video"
import type { Store } from "./watch-atoms"

const log = createLogger("MPV CORE")

/** Selects the user's preferred tracks, once per file and only after its tracks are known. */
export async function choosePreferredTracks(engine: MpvVortaPlayer, video: PlayingVideo, store: Store): Promise<void> {
    const tracks = store.get(mpvCoreTracksAtom)
    if (video.hasChosenTracks || tracks.length === 0) return
    video.hasChosenTracks = true
    const settings = store.get(mpvCoreSettingsAtom)
    const select = async (kind: "audio" | "subtitle", track: { id: number | "no" } | undefined) => {
        try {
            if (track) await engine.selectTrack(kind, track.id)
        } catch (error) {
            log.error(`Failed to select preferred ${kind} track:`, error)
        }
    }
    const { preferredAudioLanguage, preferredSubtitleLanguage, preferredSubtitleBlacklist } = settings
    await Promise.all([
        select("audio", pickPreferredTrack(tracks, "audio", preferredAudioLanguage)),
        select(
            "subtitle",
            pickPreferredTrack(tracks, "subtitle", preferredSubtitleLanguage, preferredSubtitleBlacklist),
        ),
    ])
}
