import { useAtomValue } from "jotai"
import { useEffect } from "react"
import { useDirectstreamConvertSubs } from "@/core/api/directstream"
import { isSafari } from "@/core/browser/browser-checks"
import { createLogger } from "@/core/browser/logger"
import type { SubtitleFileTrack } from "@/core/records/playback-info"
import { videoCoreVideoElementAtom } from "@/core/state/video-core-ui"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { mediaCaptionsManagerAtom, subtitleManagerAtom } from "../state/player-managers"
import type { MediaCaptionsManager } from "../subtitles/media-captions-manager"
import type { SubtitleManager } from "../subtitles/subtitle-manager"

const log = createLogger("VIDEO CORE IOS SUBTITLES")

/**
 * Shows the selected subtitle file as a native text track while Safari plays the video in its own full-screen player,
 * which hides all overlays.
 */
export function useIosFullscreenSubtitles(): void {
    const video = useAtomValue(videoCoreVideoElementAtom)
    const captionsManager = useAtomValue(mediaCaptionsManagerAtom)
    const subtitleManager = useAtomValue(subtitleManagerAtom)
    const { mutateAsync: convert } = useDirectstreamConvertSubs()

    const readSubtitles = useLatestCallback(async (): Promise<SubtitleFileTrack | undefined> => {
        const track = findChosenTrack(captionsManager, subtitleManager)
        if (!track?.src && !track?.content) return undefined
        if ((track.type ?? "vtt") === "vtt" && track.content) return track
        const content = await convert({ url: track.src ?? "", content: track.content ?? "", to: "vtt" })
        return { ...track, content }
    })

    // biome-ignore lint/correctness/useExhaustiveDependencies: new managers mean a new stream
    useEffect(() => {
        if (!video || !isSafari()) return
        let nativeTrack: HTMLTrackElement | undefined
        let attempt = 0
        const removeTrack = () => {
            attempt++
            if (nativeTrack) URL.revokeObjectURL(nativeTrack.src)
            nativeTrack?.remove()
            nativeTrack = undefined
        }
        const addTrack = async () => {
            removeTrack()
            const ownAttempt = attempt
            try {
                const subtitles = await readSubtitles()
                // Full screen may have ended while the subtitles were loading.
                if (ownAttempt !== attempt || !subtitles) return
                if (!subtitles.content) {
                    log.error("Failed to convert subtitle file")
                    return
                }
                nativeTrack = createTrack(subtitles)
                video.append(nativeTrack)
                nativeTrack.track.mode = "showing"
            } catch (error) {
                log.error("Failed to setup native subtitles:", error)
            }
        }
        const follow = () =>
            (video as { webkitDisplayingFullscreen?: boolean }).webkitDisplayingFullscreen ? addTrack() : removeTrack()

        video.addEventListener("webkitbeginfullscreen", follow)
        video.addEventListener("webkitendfullscreen", follow)
        return () => {
            removeTrack()
            video.removeEventListener("webkitbeginfullscreen", follow)
            video.removeEventListener("webkitendfullscreen", follow)
        }
    }, [video, captionsManager, subtitleManager, readSubtitles])
}

function findChosenTrack(
    captions: MediaCaptionsManager | null,
    subtitles: SubtitleManager | null,
): SubtitleFileTrack | undefined {
    if (captions) return captions.getSelectedTrack()
    const number = subtitles?.getSelectedTrackNumberOrNull()
    if (number == null) return undefined
    const file = subtitles?.getFileTrack(number)?.info
    if (!file) log.warning("Selected track is event-based, cannot use for iOS native subtitles")
    return file
}

function createTrack({ content, label, language }: SubtitleFileTrack): HTMLTrackElement {
    const track = document.createElement("track")
    track.kind = "subtitles"
    track.label = label || "Subtitles"
    track.srclang = language || "en"
    track.default = true
    track.src = URL.createObjectURL(new Blob([content ?? ""], { type: "text/vtt" }))
    return track
}
