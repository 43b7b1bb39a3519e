/*
 * Takes snapshots of a video element and the subtitle manager in the shape of the messages to the
 * server, both for answers to commands and for unasked reports.
 */
import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import type { PlaybackPosition, PlaybackStatus, VideoCoreEvents } from "@/core/records/video-core-messages"
import type { SubtitleManager } from "../subtitles/subtitle-manager"

export function describePosition({ currentTime, duration, paused }: HTMLVideoElement): PlaybackPosition {
    return { currentTime, duration, paused }
}

export function describeStatus(
    video: HTMLVideoElement,
    playbackInfo: VideoCorePlaybackInfo | null,
    clientId: string,
): PlaybackStatus {
    // Without playback info the id is empty.
    return { id: playbackInfo?.id ?? "", clientId, ...describePosition(video) }
}

export function describeSubtitleTrack(manager: SubtitleManager | null): VideoCoreEvents["video-subtitle-track"] {
    // Track number -1 means that no track is selected. Without a manager the kind is then "event".
    const trackNumber = manager?.getSelectedTrackNumberOrNull() ?? -1
    return { trackNumber, kind: manager?.getFileTrack(trackNumber) ? "file" : "event" }
}
