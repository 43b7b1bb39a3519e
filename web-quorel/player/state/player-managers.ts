import { atom } from "jotai"
import { playerAtom } from "@/core/state/video-core-ui"
import type { Anime4KManager } from "../picture/anime4k-manager"
import type { FullscreenManager } from "../picture/fullscreen-manager"
import type { PipManager } from "../picture/pip-manager"
import type { PreviewManager } from "../picture/preview-manager"
import type { AudioManager } from "../sound/audio-manager"
import type { MediaCaptionsManager } from "../subtitles/media-captions-manager"
import type { SubtitleManager } from "../subtitles/subtitle-manager"

// VideoCore creates these managers when a stream's metadata has loaded. When the stream ends, it removes all of them
// except the full screen manager, which stays until the player closes.

/** Null if the stream has text captions, because `mediaCaptionsManagerAtom` then renders them. */
export const subtitleManagerAtom = playerAtom<SubtitleManager | null>(null)
export const mediaCaptionsManagerAtom = atom<MediaCaptionsManager | null>(null)

export const audioManagerAtom = playerAtom<AudioManager | null>(null)
export const previewManagerAtom = playerAtom<PreviewManager | null>(null)
export const anime4kManagerAtom = playerAtom<Anime4KManager | null>(null)
export const fullscreenManagerAtom = playerAtom<FullscreenManager | null>(null)

export const pipManagerAtom = playerAtom<PipManager | null>(null)
export const pipElementAtom = playerAtom<HTMLVideoElement | null>(null)
export const isPipAtom = atom((get) => get(pipElementAtom) !== null)
