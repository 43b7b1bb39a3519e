import type { PrimitiveAtom, useStore } from "jotai"
import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import { videoCoreSettingsAtom } from "@/core/state/video-core-settings"
import { playerAtom, videoCoreFullscreenAtom } from "@/core/state/video-core-ui"
import { Anime4KManager } from "../picture/anime4k-manager"
import { FullscreenManager } from "../picture/fullscreen-manager"
import { PipManager } from "../picture/pip-manager"
import { AudioManager } from "../sound/audio-manager"
import { videoCoreAnime4kOptionAtom } from "../state/anime4k-option"
import { hlsAudioTracksAtom, hlsCurrentAudioTrackAtom, hlsSetAudioTrackAtom } from "../state/hls-stream"
import { showOverlayFeedbackAtom } from "../state/overlay-feedback"
import {
    anime4kManagerAtom,
    audioManagerAtom,
    fullscreenManagerAtom,
    mediaCaptionsManagerAtom,
    pipElementAtom,
    pipManagerAtom,
    previewManagerAtom,
    subtitleManagerAtom,
} from "../state/player-managers"
import { getTrackMemory } from "../state/track-memory"
import { MediaCaptionsManager, type MediaCaptionsManagerOptions } from "../subtitles/media-captions-manager"
import { SubtitleManager, type SubtitleManagerOptions } from "../subtitles/subtitle-manager"
import { MediaSessionManager } from "./media-session-manager"

type Player = ReturnType<typeof useStore>

export const mediaSessionManagerAtom = playerAtom<MediaSessionManager | null>(null)

/** Functions and settings that the player component provides to the managers. */
export interface StreamManagerServices
    extends Pick<SubtitleManagerOptions, "sendTranslateRequest" | "translateTargetLang" | "getFontToken"> {
    convertSubtitles: (to: "ass" | "vtt", src?: string, content?: string) => Promise<string | undefined>
    onFullscreenChange: (isFullscreen: boolean) => void
    onAudioError: (message: string) => void
}

/** Creates the managers for a stream. Call this once the stream's metadata is loaded. */
export function createStreamManagers(
    player: Player,
    videoElement: HTMLVideoElement,
    playbackInfo: VideoCorePlaybackInfo,
    services: StreamManagerServices,
): void {
    createSubtitles(player, videoElement, playbackInfo, services)
    createSound(player, videoElement, playbackInfo, services)

    const anime4k = new Anime4KManager({
        videoElement,
        onFallback: (message) => player.set(showOverlayFeedbackAtom, { message, duration: 2000 }),
        onOptionChanged: (option) => player.set(videoCoreAnime4kOptionAtom, option),
    })
    replace(player, anime4kManagerAtom, anime4k)
    replace(player, pipManagerAtom, new PipManager((element) => player.set(pipElementAtom, element)))
    replace(player, mediaSessionManagerAtom, new MediaSessionManager())

    const fullscreen = new FullscreenManager((isFullscreen) => {
        player.set(videoCoreFullscreenAtom, isFullscreen)
        services.onFullscreenChange(isFullscreen)
    })
    replace(player, fullscreenManagerAtom, fullscreen)
}

/** Removes all managers except the one for full screen, because an open player stays in full screen between streams. */
export function endStreamManagers(player: Player): void {
    for (const managerAtom of [
        subtitleManagerAtom,
        mediaCaptionsManagerAtom,
        anime4kManagerAtom,
        pipManagerAtom,
        mediaSessionManagerAtom,
    ] as PrimitiveAtom<Manager | null>[]) {
        replace(player, managerAtom, null)
    }
    player.set(pipElementAtom, null)
    player.set(audioManagerAtom, null)
    player.get(previewManagerAtom)?.cleanup()
    player.set(previewManagerAtom, null)
}

export function endFullscreen(player: Player): void {
    const manager = player.get(fullscreenManagerAtom)
    if (!manager) return
    if (manager.isFullscreen) void manager.exitFullscreen()
    replace(player, fullscreenManagerAtom, null)
    // Reset the atom here, because the browser reports the end of full screen only after the manager has stopped
    // listening.
    player.set(videoCoreFullscreenAtom, false)
}

interface Manager {
    destroy(): void
}

function replace<Each extends Manager>(player: Player, managerAtom: PrimitiveAtom<Each | null>, next: Each | null) {
    player.get(managerAtom)?.destroy()
    player.set(managerAtom, next)
}

function createSubtitles(
    player: Player,
    videoElement: HTMLVideoElement,
    playbackInfo: VideoCorePlaybackInfo,
    services: StreamManagerServices,
): void {
    const { convertSubtitles, sendTranslateRequest, translateTargetLang, getFontToken } = services
    const shared = {
        videoElement,
        settings: player.get(videoCoreSettingsAtom),
        memory: getTrackMemory(player, "subtitles", playbackInfo),
        sendTranslateRequest,
        translateTargetLang,
    } satisfies Partial<SubtitleManagerOptions & MediaCaptionsManagerOptions>

    const captions = playbackInfo.subtitleTracks?.filter((track) => !track.useLibassRenderer) ?? []
    if (captions.length > 0) {
        replace(player, subtitleManagerAtom, null)
        const manager = new MediaCaptionsManager({
            ...shared,
            tracks: captions,
            fetchAndConvertToVTT: (src, content) => convertSubtitles("vtt", src, content),
        })
        replace(player, mediaCaptionsManagerAtom, manager)
        return
    }
    replace(player, mediaCaptionsManagerAtom, null)
    const manager = new SubtitleManager({
        ...shared,
        playbackInfo,
        fetchAndConvertToASS: (src, content) => convertSubtitles("ass", src, content),
        getFontToken,
    })
    replace(player, subtitleManagerAtom, manager)
}

function createSound(
    player: Player,
    videoElement: HTMLVideoElement,
    playbackInfo: VideoCorePlaybackInfo,
    { onAudioError }: StreamManagerServices,
): void {
    const memory = getTrackMemory(player, "audio", playbackInfo)
    const options = { videoElement, playbackInfo, settings: player.get(videoCoreSettingsAtom), memory, onAudioError }
    const hlsAudioTracks = player.get(hlsAudioTracksAtom)
    const hlsSetAudioTrack = player.get(hlsSetAudioTrackAtom)
    if (hlsAudioTracks.length > 0 && hlsSetAudioTrack) {
        const hlsCurrentAudioTrack = player.get(hlsCurrentAudioTrackAtom)
        const manager = new AudioManager({ ...options, hlsSetAudioTrack, hlsAudioTracks, hlsCurrentAudioTrack })
        player.set(audioManagerAtom, manager)
    } else if (playbackInfo.mkvMetadata) {
        player.set(audioManagerAtom, new AudioManager(options))
    }
}
