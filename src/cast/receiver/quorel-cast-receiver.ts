import type { CastReceiverMessage, CastSenderMessage, CastSubtitleEvent, CastTrackInfo } from "../cast-types"
import type { LoadRequest } from "./cast-framework"
import { DEFAULT_SUBTITLE_HEADER, SubtitleRenderer } from "./subtitle-renderer"

const CUSTOM_NAMESPACE = "urn:x-cast:com.quorel.cast"
const NO_TRACK = -1
const VIDEO_ATTEMPTS = 50
const VIDEO_ATTEMPT_INTERVAL = 200

/**
 * The application that runs on a cast device. The device's own player plays the video, and this page renders the ASS
 * subtitles that it receives from the sender.
 */
export class QuorelCastReceiver {
    private readonly context = cast.framework.CastReceiverContext.getInstance()
    private readonly playerManager = this.context.getPlayerManager()
    private subtitleRenderer?: SubtitleRenderer
    private videoElement?: HTMLVideoElement
    private tracks = new Map<number, CastTrackInfo>()
    private currentTrackNumber = NO_TRACK
    private readonly fontsLoaded = new Set<string>()
    private readonly subtitleEventsCache = new Map<number, CastSubtitleEvent[]>()

    constructor() {
        this._init()
    }

    private _init() {
        const player = document.querySelector("cast-media-player")
        if (player) {
            this._waitForVideoElement(player).then((video) => {
                this.videoElement = video
                log("Video element found")
                hideCaptions(video)
                return this._initSubtitleRenderer()
            }, logError("No renderer:"))
        }

        const { messages, events, system, CastReceiverOptions } = cast.framework
        this.context.addCustomMessageListener(CUSTOM_NAMESPACE, ({ data }) => {
            try {
                this._handleCustomMessage(data as CastSenderMessage)
            } catch (error) {
                logError("Error handling a message:")(error)
            }
        })
        this.playerManager.setMessageInterceptor(messages.MessageType.LOAD, (request) => this._onLoad(request))
        this.playerManager.addEventListener(events.EventType.SEEKED, () => this._redraw())

        const options = new CastReceiverOptions()
        options.disableIdleTimeout = true
        options.customNamespaces = { [CUSTOM_NAMESPACE]: system.MessageType.JSON }
        this.context.start(options)
        log("Receiver started")
        this._sendToSender({ type: "receiverReady" })
    }

    private async _waitForVideoElement(player: Element, attempts = VIDEO_ATTEMPTS): Promise<HTMLVideoElement> {
        for (let attempt = 0; attempt < attempts; attempt++) {
            const video = (player.shadowRoot ?? player).querySelector("video") ?? document.querySelector("video")
            if (video) return video
            await new Promise((resolve) => setTimeout(resolve, VIDEO_ATTEMPT_INTERVAL))
        }
        throw new Error("Could not find video element")
    }

    private async _initSubtitleRenderer() {
        if (!this.videoElement || this.subtitleRenderer) return
        try {
            this.subtitleRenderer = new SubtitleRenderer(this.videoElement)
            await this.subtitleRenderer.ready
        } catch (error) {
            this.subtitleRenderer = undefined
            logError("The subtitle renderer failed to start:")(error)
            const reason = error instanceof Error ? error.message : String(error)
            this._sendToSender({ type: "error", payload: `The subtitle renderer failed to start: ${reason}` })
        }
    }

    private _handleCustomMessage(message: CastSenderMessage) {
        log("Custom message:", message.type)
        if (message.type === "subtitleEvents") this._onSubtitleEvents(message.payload)
        if (message.type === "setTracks") this._onSetTracks(message.payload)
        if (message.type === "switchTrack") this._onSwitchTrack(message.payload.trackNumber)
        if (message.type === "fonts") void this._onFonts(message.payload)
        if (message.type === "subtitleHeader") this._onSubtitleHeader(message.payload)
        if (message.type === "disableSubtitles") this._clearSubtitles()
    }

    private _onLoad(request: LoadRequest) {
        log("LOAD intercepted:", request.media?.contentType)
        // Delete the cached subtitles, because the next video may use the same track numbers.
        this.subtitleEventsCache.clear()
        this._clearSubtitles()
        return request
    }

    private _onSubtitleEvents(events: CastSubtitleEvent[]) {
        if (!this.subtitleRenderer || !Array.isArray(events)) return
        for (const event of events) {
            const known = this.subtitleEventsCache.get(event.trackNumber)
            if (known) known.push(event)
            else this.subtitleEventsCache.set(event.trackNumber, [event])
            if (event.trackNumber === this.currentTrackNumber) this._addEventToRenderer(event)
        }
    }

    private _addEventToRenderer(event: CastSubtitleEvent) {
        this.subtitleRenderer?.addEvent(event).catch(logError("Error adding subtitle event:"))
    }

    private _onSetTracks(tracks: CastTrackInfo[]) {
        this.tracks = new Map(tracks.map((track) => [track.number, track]))
        log("Tracks set:", tracks.length)
    }

    private _onSwitchTrack(trackNumber: number) {
        log("Switching to track:", trackNumber)
        const track = this.tracks.get(trackNumber)
        if (!track) return this._clearSubtitles()
        this.currentTrackNumber = trackNumber
        this._setHeader(track.codecPrivate || DEFAULT_SUBTITLE_HEADER)
        for (const event of this.subtitleEventsCache.get(trackNumber) ?? []) this._addEventToRenderer(event)
        this._redraw()
        this._sendToSender({ type: "subtitleTrackChanged", payload: { trackNumber } })
    }

    private async _onFonts(urls: string[]) {
        const renderer = this.subtitleRenderer
        if (!renderer || !Array.isArray(urls)) return
        const fresh = urls.filter((url) => !this.fontsLoaded.has(url))
        const load = async (url: string) => {
            this.fontsLoaded.add(url)
            try {
                await renderer.addFont(url)
                return true
            } catch (error) {
                // Allow another attempt if the sender sends this font again.
                this.fontsLoaded.delete(url)
                logError("Error loading a font:")(error)
                return false
            }
        }
        const successes = (await Promise.all(fresh.map(load))).filter(Boolean)
        if (successes.length > 0) log("Loaded", successes.length, "fonts")
    }

    private _onSubtitleHeader(header: string) {
        this._setHeader(header)
        this._redraw()
    }

    private _clearSubtitles() {
        this.currentTrackNumber = NO_TRACK
        this._setHeader(DEFAULT_SUBTITLE_HEADER)
        this._redraw()
    }

    private _setHeader(header: string) {
        this.subtitleRenderer?.setHeader(header).catch(logError("Error replacing the subtitles:"))
    }

    private _redraw() {
        this.subtitleRenderer?.redraw().catch(logError("Error drawing subtitles:"))
    }

    private _sendToSender(message: CastReceiverMessage) {
        try {
            this.context.sendCustomMessage(CUSTOM_NAMESPACE, undefined, message)
        } catch (error) {
            logError("Error sending to sender:")(error)
        }
    }
}

/**
 * Hides captions that the device's own player renders. The style is inserted next to the video, because the page's
 * styles don't apply inside the player's shadow tree.
 */
function hideCaptions(video: HTMLVideoElement) {
    const style = document.createElement("style")
    style.textContent = "video::-webkit-media-text-track-container { display: none }"
    video.before(style)
}

const log = (...items: unknown[]) => console.log("[QuorelReceiver]", ...items)
const logError = (text: string) => (error: unknown) => console.error("[QuorelReceiver]", text, error)
