import { getErrorText } from "@/core/browser/error-text"
import { createLogger } from "@/core/browser/logger"
import { TypedEventTarget } from "../logic/typed-event-target"
import type { MediaCaptionsManager } from "../subtitles/media-captions-manager"
import type { SubtitleManager } from "../subtitles/subtitle-manager"
import { SubtitledPipVideo, type SubtitleSources } from "./subtitled-pip-video"

const log = createLogger("VIDEO CORE PIP")

export interface PipManagerEvents {
    enteredpip: { pipElement: HTMLVideoElement }
    exitedpip: undefined
    toggledpip: { enabled: boolean }
    error: { error: string }
    destroyed: undefined
}

/** Shows the video in picture-in-picture, including its subtitles if a track is selected. */
export class PipManager extends TypedEventTarget<PipManagerEvents> {
    isPip = false
    private video: HTMLVideoElement | null = null
    private readonly sources: SubtitleSources = { subtitleManager: null, mediaCaptionsManager: null }
    private subtitledPicture: SubtitledPipVideo | undefined
    private readonly life = new AbortController()

    constructor(private readonly onPipElementChange: (element: HTMLVideoElement | null) => void) {
        super()
        this.listenTo(document)
    }

    setVideo(video: HTMLVideoElement): void {
        this.video = video
    }

    setSubtitleManager(manager: SubtitleManager | null): void {
        this.sources.subtitleManager = manager
    }

    setMediaCaptionsManager(manager: MediaCaptionsManager | null): void {
        this.sources.mediaCaptionsManager = manager
    }

    async togglePip(enable = !document.pictureInPictureElement): Promise<void> {
        await (enable ? this.enterPip() : this.exitPip())
    }

    async enterPip(): Promise<void> {
        if (document.pictureInPictureElement || this.subtitledPicture || !this.video) {
            log.info("PiP already in use or video not set")
            return
        }
        try {
            if (this.hasSubtitles()) await this.enterPipWithSubtitles()
            else await this.video.requestPictureInPicture()
        } catch (error) {
            log.error("Failed to enter PiP", error)
            this.announce("error", { error: getErrorText(error, "Unknown error during PiP entry") })
        }
    }

    async enterPipWithSubtitles(): Promise<void> {
        const { subtitleManager, mediaCaptionsManager } = this.sources
        if (!this.video || !(subtitleManager ?? mediaCaptionsManager)) return
        const picture = new SubtitledPipVideo(this.video, { ...this.sources })
        this.subtitledPicture = picture
        // This element isn't attached to the page, so its events don't reach the document.
        this.listenTo(picture.element)
        try {
            await picture.start()
            const pipWindow = await picture.element.requestPictureInPicture()
            pipWindow.addEventListener("resize", () => picture.fitSubtitles(pipWindow.width, pipWindow.height))
            log.info("Successfully entered PiP")
        } catch (error) {
            this.endSubtitledPicture()
            throw error
        }
    }

    async exitPip(): Promise<void> {
        if (!document.pictureInPictureElement) return
        try {
            await document.exitPictureInPicture()
        } catch (error) {
            log.error("Failed to exit PiP", error)
            this.announce("error", { error: `Failed to exit PiP: ${getErrorText(error)}` })
        }
    }

    destroy(): void {
        void this.exitPip()
        this.endSubtitledPicture()
        this.life.abort()
        if (this.isPip) this.onPipElementChange(null)
        this.video = null
        this.setSubtitleManager(null)
        this.setMediaCaptionsManager(null)
        this.announce("destroyed")
    }

    private hasSubtitles(): boolean {
        const { subtitleManager, mediaCaptionsManager } = this.sources
        const track =
            subtitleManager?.getSelectedTrackNumberOrNull() ?? mediaCaptionsManager?.getSelectedTrackIndexOrNull()
        return track != null
    }

    private listenTo(target: Document | HTMLVideoElement): void {
        const { signal } = this.life
        target.addEventListener("enterpictureinpicture", () => this.handleEnter(), { signal })
        target.addEventListener("leavepictureinpicture", () => this.handleLeave(), { signal })
    }

    private handleEnter(): void {
        const pipElement = document.pictureInPictureElement as HTMLVideoElement | null
        log.info("Entered PiP")
        this.isPip = true
        if (pipElement) {
            this.announce("enteredpip", { pipElement })
            this.announce("toggledpip", { enabled: true })
        }
        this.onPipElementChange(pipElement)
    }

    private handleLeave(): void {
        this.isPip = false
        this.endSubtitledPicture()
        this.announce("exitedpip")
        this.announce("toggledpip", { enabled: false })
        this.onPipElementChange(null)
        this.video?.focus({ preventScroll: true })
    }

    private endSubtitledPicture(): void {
        this.subtitledPicture?.end()
        this.subtitledPicture = undefined
    }
}
