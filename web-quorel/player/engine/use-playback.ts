/*
 * Joins the hooks that together play one stream in one video element. The element's events enter
 * through `useVideoEvents`: a playable video goes on to `usePlaybackStart`, loaded metadata
 * creates the stream's managers, and errors go to `fail`, which either reports them or tries HLS.
 * `reports` sends what happens to the outside and is shared by most of these paths. When the
 * stream ends, the started id and `loaded` are cleared, so that the next one begins afresh even
 * with the same id.
 */
import { useAtomValue, useStore } from "jotai"
import { useState } from "react"
import { useDirectstreamConvertSubs } from "@/core/api/directstream"
import { useServerPassword } from "@/core/api/signed-urls"
import { createLogger } from "@/core/browser/logger"
import { toast } from "@/core/browser/toast"
import type { SkipData } from "@/core/records/playback-info"
import { useServerStatus } from "@/core/state/server-status"
import { videoCoreVolumeBoostAtom } from "@/core/state/video-core-settings"
import { videoCoreVideoElementAtom } from "@/core/state/video-core-ui"
import { useWatchPartySession } from "@/playback/covena/covena-state"
import { useVideoCorePlaylistSetup } from "@/playback/navigation/use-video-core-playlist-setup"
import { useCancelVideoOnClose } from "@/playback/streams/use-end-streams"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import { clampVolumeBoost } from "../logic/volume-boost"
import { useVideoCoreEvents } from "../protocol/use-video-core-events"
import { useVolumeBoost } from "../sound/use-volume-boost"
import { resolveSubtitleUrl } from "../subtitles/subtitle-file-address"
import { explainHlsFailure, explainMediaError, UNDECODABLE_PICTURE } from "./failure-reasons"
import type { PlaybackProps } from "./playback-props"
import { createStreamManagers, type StreamManagerServices } from "./stream-managers"
import { useElementPreferences } from "./use-element-preferences"
import { useFocusOnOpen } from "./use-focus-on-open"
import { useIosFullscreenSubtitles } from "./use-ios-fullscreen-subtitles"
import { useLayoutState } from "./use-layout-state"
import { useManagerWiring } from "./use-manager-wiring"
import { usePlaybackFailure } from "./use-playback-failure"
import { usePlaybackStart } from "./use-playback-start"
import { useSeekPreviews } from "./use-seek-previews"
import { useStallWatchdog } from "./use-stall-watchdog"
import { useStreamLifecycle } from "./use-stream-lifecycle"
import { useStreamSource } from "./use-stream-source"
import { useVideoElementStateSync } from "./use-video-element-state-sync"
import { useVideoEvents } from "./use-video-events"

const log = createLogger("VIDEO CORE")

const FONTS_ENDPOINT = "/api/v1/directstream/att"

/**
 * Disables these callbacks after a failure. Otherwise, the page would be notified whenever the player pauses the failed
 * video.
 */
const NO_PLAYBACK_CALLBACKS = { onPlay: undefined, onPause: undefined, onSeeking: undefined, onTimeUpdate: undefined }

/**
 * Plays the stream in `state`. Returns the stream's URL and skip times, a function that ends the stream for the user,
 * and the video element's event handlers.
 */
export function usePlayback(props: PlaybackProps) {
    const { id, state, aniSkipData, onTerminateStream, onStalled, onPlayEpisode, onError } = props
    const { playbackInfo, active } = state
    const player = useStore()
    const video = useAtomValue(videoCoreVideoElementAtom)
    const { isParticipant, isPeer } = useWatchPartySession()
    /** Id of the playback whose metadata is loaded, and the video element that loaded it. */
    const [loaded, setLoaded] = useState<{ id: string; video: HTMLVideoElement } | null>(null)
    // Replaces the skip times from the props for this playback only. A new id drops it, and
    // `aniSkipData` applies again.
    const [skipDataOverride, setSkipDataOverride] = useResettingState<SkipData | undefined>(playbackInfo?.id, undefined)
    const skipData = skipDataOverride ?? aniSkipData

    const cancelVideoOnClose = useCancelVideoOnClose()

    // Uses `reports`, which is declared further down, so it must not be called before this render
    // has got that far.
    const terminate = () => {
        onTerminateStream?.()
        reports.dispatchTerminatedEvent()
    }
    // The user's way to end the stream. Unlike `terminate`, which the event hook gets for its own
    // use, it also calls `cancelVideoOnClose`.
    const close = useLatestCallback(() => {
        cancelVideoOnClose()
        terminate()
    })
    const reports = useVideoCoreEvents({
        playerId: id,
        state,
        terminate,
        setSkipDataOverride,
        getSkipData: () => skipData,
    })
    const services = useManagerServices(props, reports)
    // Runs only for a failure with a reason, at most once per stream. If another way to play is
    // found, neither the event nor `onError` is sent.
    const { hasFailed, fail } = usePlaybackFailure(video, state, (reason) => {
        reports.dispatchVideoErrorEvent(reason)
        onError?.(reason)
    })
    // The callback reads `streamUrl` from the result of this same call, so it can only run after
    // the hook has returned.
    const { streamUrl, streamType, playAsHls } = useStreamSource(id, playbackInfo, video, props, (failure) =>
        fail(explainHlsFailure(failure, streamUrl ?? "")),
    )

    useVideoElementStateSync(video, playbackInfo?.id)
    useElementPreferences(video)
    useLayoutState(video)
    useIosFullscreenSubtitles()
    useVolumeBoost(video, clampVolumeBoost(useAtomValue(videoCoreVolumeBoostAtom)))
    useVideoCorePlaylistSetup(state, onPlayEpisode)
    useManagerWiring(playbackInfo, active)
    useStallWatchdog({ video, playbackId: playbackInfo?.id, streamUrl, onStalled })
    useFocusOnOpen(video, active, playbackInfo?.id)
    // `loaded` is null until metadata arrives and again after the stream ends, which also removes
    // the preview manager.
    useSeekPreviews({
        video,
        loadedId: loaded?.id ?? null,
        streamUrl,
        streamType,
        prefetches: playbackInfo?.playbackType !== "onlinestream",
    })

    const { isAwaitingHistory, handlePlayable, forgetStart } = usePlaybackStart({
        video,
        playbackInfo,
        isInWatchParty: isParticipant,
        isPeer,
        onCanPlay: reports.dispatchCanPlayEvent,
    })
    useStreamLifecycle({
        playbackInfo,
        isActive: active,
        isAwaitingHistory,
        onBegin: reports.dispatchVideoLoadedEvent,
        // Without `forgetStart`, a stream with the same id wouldn't start again. Without
        // `setLoaded(null)`, its metadata would be taken for a mere reload and the old managers
        // would stay.
        onEnd: () => {
            reports.dispatchTerminatedEvent()
            forgetStart()
            setLoaded(null)
        },
    })

    // HLS plays the same playback id again, so the start has to be forgotten first, or the new
    // source would load and never begin. `loaded` stays as it is, which keeps the managers and the
    // selected tracks.
    const startAsHls = () => {
        forgetStart()
        playAsHls?.()
    }
    // The order matters: the disabled callbacks have to come after `props` to replace the ones in
    // there. While nothing has failed, `hasFailed && …` is false, and spreading false adds
    // nothing.
    const videoHandlers = useVideoEvents({
        ...props,
        ...(hasFailed && NO_PLAYBACK_CALLBACKS),
        reports,
        onPlayable: handlePlayable,
        // If the stream can't be switched to HLS, `playAsHls` is undefined and so is the last
        // argument, which leaves only an explanation.
        onMediaError: (error) => fail(explainMediaError(error, streamUrl ?? "", playAsHls && startAsHls)),
        onWithoutPicture: () => fail(UNDECODABLE_PICTURE),
        onMetadata: (element) => {
            // Keep the managers if the same stream reloads, because they hold the tracks that the user selected.
            const playbackId = playbackInfo?.id
            // With "a" loaded by one element, the same id and element return here. Id "b", or "a"
            // in a new element, goes on, because the managers are created for one element.
            if (!playbackId || (loaded?.id === playbackId && loaded.video === element)) return
            setLoaded({ id: playbackId, video: element })
            // The resolved addresses go into a copy, so `playbackInfo` itself stays unchanged.
            const subtitleTracks = playbackInfo.subtitleTracks?.map(resolveSubtitleUrl)
            createStreamManagers(player, element, { ...playbackInfo, subtitleTracks }, services)
        },
    })

    return { streamUrl, skipData, close, videoHandlers }
}

/**
 * Collects what the managers need from hooks. They are created in an event handler, where hooks
 * can't be called, so the functions are prepared during rendering and handed over then.
 */
function useManagerServices(
    { onFullscreenChange }: PlaybackProps,
    reports: ReturnType<typeof useVideoCoreEvents>,
): StreamManagerServices {
    // Until the status or its settings are there, both values are undefined and the target
    // language becomes null. The same happens if translation is off or no language is chosen.
    const { vcTranslate, vcTranslateTargetLanguage } = useServerStatus()?.settings?.mediaPlayer ?? {}
    const { getHMACTokenQueryParam } = useServerPassword()
    const { mutateAsync: convert } = useDirectstreamConvertSubs()
    return {
        // A missing address or content is sent as an empty string, so the request has both fields
        // in either case.
        convertSubtitles: (to, src, content) => convert({ url: src ?? "", content: content ?? "", to }),
        translateTargetLang: (vcTranslate && vcTranslateTargetLanguage) || null,
        // Text and track are independent: a call with both sends two events, and an empty text
        // sends none.
        sendTranslateRequest: (text, track) => {
            if (text) reports.dispatchTranslateTextEvent(text)
            if (track) reports.dispatchTranslateSubtitleTrackEvent(track)
        },
        getFontToken: () => getHMACTokenQueryParam(FONTS_ENDPOINT, "?"),
        onFullscreenChange: (isFullscreen) => onFullscreenChange?.(isFullscreen),
        // Don't treat this as a playback failure, because the video continues.
        onAudioError: (message) => {
            log.error("Audio manager error", message)
            toast.error(message)
        },
    }
}
