/*
 * Connects a video element to the browser's Media Session API in both directions. Metadata, play
 * state and position flow from the player to the system; the system's commands come back as
 * request events, and the manager never touches the video's playback itself. Video and playback
 * info may be set before or after activation, because activating publishes whatever is stored by
 * then.
 */
import { resolveLocalAssetsUrl } from "@/core/api/asset-urls"
import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import { withApostrophes } from "@/ui/media/media-text"
import { TypedEventTarget } from "../logic/typed-event-target"

const MEDIA_SESSION_ACTIONS: MediaSessionAction[] = ["play", "pause", "seekforward", "seekbackward", "seekto"]

/** Seconds to seek if the system doesn't specify an offset. */
const USUAL_OFFSET = 10

interface MediaSessionRequests {
    "media-play-request": undefined
    "media-pause-request": undefined
    "media-seek-request": { seekTime: number }
}

/** Shows the current video in the system's media controls and forwards their commands. */
export class MediaSessionManager extends TypedEventTarget<MediaSessionRequests> {
    private video: HTMLVideoElement | null = null
    private playbackInfo: VideoCorePlaybackInfo | null = null
    private isActive = false
    /**
     * Its signal is tied to all listeners on the current video, so a single abort removes them.
     */
    private activity = new AbortController()

    setVideo(video: HTMLVideoElement | null): void {
        // Setting the same element again keeps the existing listeners.
        if (video === this.video) return
        this.video = video
        if (this.isActive) this.followVideo()
    }

    setPlaybackInfo(playbackInfo: VideoCorePlaybackInfo | null): void {
        this.playbackInfo = playbackInfo
        // While inactive, the info is only stored; `activate` publishes it later.
        if (this.isActive) this.publishMetadata()
    }

    activate(): void {
        if (this.isActive || !isSupported()) return
        this.isActive = true
        for (const action of MEDIA_SESSION_ACTIONS) {
            navigator.mediaSession.setActionHandler(action, (details) => this.handleAction(details))
        }
        this.publishMetadata()
        this.followVideo()
    }

    deactivate(): void {
        if (!this.isActive) return
        this.isActive = false
        // The listeners must go first. Otherwise, a later `timeupdate` or `pause` would publish a
        // state again after it has been cleared below.
        this.activity.abort()
        const { mediaSession } = navigator
        mediaSession.playbackState = "none"
        for (const action of MEDIA_SESSION_ACTIONS) mediaSession.setActionHandler(action, null)
        mediaSession.metadata = new MediaMetadata({ title: "", artist: "", artwork: [] })
        // Called without an argument, this clears the position. Some browsers lack the method,
        // hence the optional call.
        mediaSession.setPositionState?.()
    }

    destroy(): void {
        this.deactivate()
        this.video = null
        this.playbackInfo = null
    }

    private publishMetadata(): void {
        // Without playback info, this assigns null, which removes the metadata of the previous
        // video.
        navigator.mediaSession.metadata = this.playbackInfo && new MediaMetadata(describePlayback(this.playbackInfo))
    }

    private followVideo(): void {
        // Detaches from the previous video before the check for null, so that removing the video
        // also ends its updates.
        this.activity.abort()
        this.activity = new AbortController()
        const { video } = this
        if (!video) return
        const { signal } = this.activity
        const publishState = () => {
            navigator.mediaSession.playbackState = video.paused ? "paused" : "playing"
        }
        for (const event of ["play", "pause", "loadedmetadata"]) video.addEventListener(event, publishState, { signal })
        video.addEventListener("timeupdate", () => publishPosition(video), { signal })
        // A video that is already playing fires no `play` event now, so its current state is
        // published at once.
        publishState()
    }

    private handleAction({ action, seekTime, seekOffset }: MediaSessionActionDetails): void {
        if (action === "play") {
            this.announce("media-play-request")
        } else if (action === "pause") {
            this.announce("media-pause-request")
        } else {
            // The three seek actions share this branch. At 30 s without an offset, "seekbackward"
            // requests 30 - 10 = 20 s, and "seekforward" with an offset of 5 requests 35 s. For
            // "seekto", the given `seekTime` takes precedence and the offset is irrelevant.
            const offset = (seekOffset ?? USUAL_OFFSET) * (action === "seekbackward" ? -1 : 1)
            this.announce("media-seek-request", { seekTime: seekTime ?? (this.video?.currentTime ?? 0) + offset })
        }
    }
}

function isSupported(): boolean {
    return "mediaSession" in navigator
}

function publishPosition({ duration, playbackRate, currentTime }: HTMLVideoElement): void {
    // The duration is NaN until the metadata has loaded, and `setPositionState` rejects NaN. Zero
    // then also forces the position to 0.
    const knownDuration = duration || 0
    navigator.mediaSession.setPositionState?.({
        duration: knownDuration,
        playbackRate: playbackRate || 1,
        // `setPositionState` throws an error if the position exceeds the duration.
        position: Math.min(currentTime || 0, knownDuration),
    })
}

/**
 * Uses `||` instead of `??` so that empty strings also fall through to the next choice. The title
 * prefers the user's language setting, then romaji, then English.
 */
export function describePlayback({ episode }: VideoCorePlaybackInfo): MediaMetadataInit {
    const { baseAnime, displayTitle, episodeMetadata } = episode ?? {}
    const { userPreferred, romaji, english } = baseAnime?.title ?? {}
    const picture = episodeMetadata?.image || baseAnime?.coverImage?.large || baseAnime?.coverImage?.medium
    return {
        title: withApostrophes(displayTitle) || "Tovarin",
        artist: withApostrophes(userPreferred || romaji || english) || "Video Player",
        artwork: picture ? [{ src: resolveLocalAssetsUrl(picture), sizes: "512x512", type: "image/webp" }] : [],
    }
}
