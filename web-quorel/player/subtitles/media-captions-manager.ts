/*
 * Loads subtitle files, keeps track of the selected one and shows its cues over the video.
 * Selections by the user, the default at the start and finished translations all go through
 * `show`, which loads the track, hands its cues to the caption layer and then asks whether a
 * translation is needed. Loading is asynchronous, so a counter decides whether a result is still
 * wanted when it arrives. The layer is created after the constructor returns, and until then
 * selections are only recorded. Events of the video move the layer to the current time minus the
 * user's delay.
 */
import { createLogger } from "@/core/browser/logger"
import type { SubtitleFileTrack } from "@/core/records/playback-info"
import type { VideoCoreSettings } from "@/core/state/video-core-settings"
import { pickDefaultSubtitleTrack } from "../logic/default-subtitle-track"
import type { CaptionTrackListItem } from "../logic/subtitle-track-list"
import { TypedEventTarget } from "../logic/typed-event-target"
import type { TrackMemory } from "../state/track-memory"
import { drawCaption } from "./caption-drawing"
import { CaptionLayer, type Captions, parseCaptions } from "./caption-layer"
import { FileTranslations } from "./file-translations"

const log = createLogger("VIDEO CORE MEDIA CAPTIONS")

/**
 * Stands for a file that loaded without any text. Undefined means a failed load instead.
 */
const NO_CAPTIONS: Captions = { cues: [], regions: [] }

export interface MediaCaptionsManagerOptions {
    videoElement: HTMLVideoElement
    tracks: SubtitleFileTrack[]
    settings: VideoCoreSettings
    memory?: TrackMemory
    /**
     * If this rejects, the next selection of the track tries again. An undefined result is kept as
     * a file without captions.
     */
    fetchAndConvertToVTT: (src?: string, content?: string) => Promise<string | undefined>
    /** Requests the translation of a whole file. */
    sendTranslateRequest: (text?: string, track?: SubtitleFileTrack) => void
    /** Null if subtitles aren't translated. */
    translateTargetLang: string | null
}

export interface MediaCaptionsManagerEvents {
    /**
     * Announced once the captions have loaded, unlike the track-changed callback, which is called
     * as soon as the track is selected.
     */
    trackselected: { trackIndex: number }
    trackdeselected: undefined
    trackadded: { track: CaptionTrackListItem }
    tracksloaded: { tracks: CaptionTrackListItem[] }
    settingsupdated: { settings: VideoCoreSettings }
    destroyed: undefined
}

interface CaptionTrack {
    info: SubtitleFileTrack
    /** Undefined until the track is selected, and after it has failed to load. */
    captions?: Promise<Captions | undefined>
}

/** Shows subtitle files as text captions. Each file is loaded when it is first selected. */
export class MediaCaptionsManager extends TypedEventTarget<MediaCaptionsManagerEvents> {
    /**
     * A track's position is its number. Tracks are only appended until `destroy`, so numbers stay
     * valid.
     */
    private readonly tracks: CaptionTrack[]
    /**
     * Undefined until `start` has created it, and again after `destroy`.
     */
    private layer: CaptionLayer | undefined
    /**
     * -1 if no track is selected.
     */
    private selectedIndex = -1
    /** Incremented with each selection, so that an earlier selection that is still loading can be ignored. */
    private choice = 0
    private settings: VideoCoreSettings
    private targetLanguage: string | null
    private readonly translations = new FileTranslations()
    /**
     * Aborted by `destroy`, which removes the video listeners and stops a `start` that is still
     * waiting.
     */
    private readonly life = new AbortController()
    private onTrackChanged: ((number: number) => void) | undefined
    private onTracksLoaded: ((tracks: CaptionTrackListItem[]) => void) | undefined

    constructor(private readonly options: MediaCaptionsManagerOptions) {
        super()
        // Copies each track and sets its `index` to its position, so that a translation can name
        // the track it belongs to.
        this.tracks = options.tracks.map((track, index) => ({ info: { ...track, index } }))
        this.settings = options.settings
        // An empty string also means no translation.
        this.targetLanguage = options.translateTargetLang || null
        void this.start()
    }

    updateSettings(settings: VideoCoreSettings): void {
        this.settings = settings
        this.layer?.applyStyles(settings.captionCustomization)
        // The delay may have changed, and a paused video sends no event that would update the
        // captions.
        this.showPresent()
        this.announce("settingsupdated", { settings })
    }

    /** Null turns translation off. */
    updateShouldTranslate(language: string | null): void {
        const target = language || null
        log.info("Updating shouldTranslate setting", target)
        if (target === this.targetLanguage) return
        if (target) this.translations.reset()
        this.targetLanguage = target
        // Only the selected track is translated now. Others follow when they are selected.
        if (this.selectedIndex !== -1) this.translate(this.selectedIndex)
    }

    setTracksLoadedEventListener(callback: (tracks: CaptionTrackListItem[]) => void): void {
        this.onTracksLoaded = callback
    }

    setTrackChangedEventListener(callback: (number: number) => void): void {
        this.onTrackChanged = callback
    }

    getTracks(): CaptionTrackListItem[] {
        return this.tracks.map(({ info }, number) => ({
            number,
            label: info.label ?? "",
            language: info.language ?? undefined,
            selected: number === this.selectedIndex,
        }))
    }

    async selectTrack(number: number): Promise<void> {
        // Only explicit choices are remembered. The default track and translations call `show`
        // directly, so they don't replace the user's choice.
        this.options.memory?.keep(number, this.getTracks())
        await this.show(number)
    }

    private async show(number: number): Promise<void> {
        const track = this.tracks[number]
        // -1 and any other number without a track turn the captions off.
        if (!track) {
            this.showNone()
            return
        }
        // Both fields are set before the first `await`, so the newest selection is known at once,
        // even while older ones are loading.
        const choice = ++this.choice
        this.selectedIndex = number
        log.info("Selected track: ", track.info.label)
        this.onTrackChanged?.(number)
        const captions = await this.load(track)
        // If track 2 is selected as choice 3 and track 0 as choice 4, track 2 finds 3 !== 4 when
        // it has loaded and stops here.
        if (!captions || choice !== this.choice) return
        this.layer?.show(captions)
        this.showPresent()
        this.announce("trackselected", { trackIndex: number })
        this.translate(number)
    }

    /**
     * For a translation, `track.index` is the number of its source. The added copy gets its own
     * position as `index`.
     */
    addCaptionTrack(track: SubtitleFileTrack): void {
        const origin = this.translations.receive(track.index)
        if (origin === "late translation") return
        const number = this.tracks.length
        this.tracks.push({ info: { ...track, index: number } })
        if (origin === "translation") this.translations.settle(number)
        const tracks = this.getTracks()
        const [added] = tracks.slice(-1)
        this.onTracksLoaded?.(tracks)
        if (added) this.announce("trackadded", { track: added })
        this.announce("tracksloaded", { tracks })
        // A translation can take minutes. Only show it if the user hasn't turned the captions off since.
        if (origin === "new" || this.selectedIndex === track.index) void this.show(number)
    }

    setNoTrack(): void {
        // Remembers "off", so that the next episode starts without captions too.
        this.options.memory?.keep(-1, [])
        this.showNone()
    }

    private showNone(): void {
        // Makes a track that is still loading give up, or its captions would appear after they
        // were turned off.
        this.choice++
        this.selectedIndex = -1
        this.layer?.reset()
        this.onTrackChanged?.(-1)
        log.info("Disabled subtitles")
        this.announce("trackdeselected")
    }

    /** Draws the captions that are visible at this time of the video. */
    async renderToCanvas(
        context: CanvasRenderingContext2D,
        width: number,
        height: number,
        time: number,
    ): Promise<void> {
        const track = this.tracks[this.selectedIndex]
        if (!track || !this.layer) return
        // Don't load the track here, because a track that failed to load would be requested again with every frame.
        const { cues } = (await track.captions) ?? NO_CAPTIONS
        // A positive delay shows captions later: with a delay of 5, second 24 shows the cues of
        // second 19.
        const due = time - this.settings.subtitleDelay
        for (const { startTime, endTime, text } of cues) {
            // Both ends are inclusive, and overlapping cues are each drawn.
            if (startTime <= due && due <= endTime && text) drawCaption(context, text, width, height)
        }
    }

    getSelectedTrack(): SubtitleFileTrack | undefined {
        return this.getTrack(this.selectedIndex)
    }

    getTrack(number: number): SubtitleFileTrack | undefined {
        return this.tracks[number]?.info
    }

    getSelectedTrackIndexOrNull(): number | null {
        return this.selectedIndex === -1 ? null : this.selectedIndex
    }

    getTrackContent(number: number): string | undefined {
        // Before the first load this is the text as supplied, or undefined if there was only a
        // source. Afterwards it is the converted VTT.
        return this.tracks[number]?.info.content ?? undefined
    }

    destroy(): void {
        log.info("Destroying media-captions manager")
        // Stops pending selections, which would otherwise still announce their track afterwards.
        this.choice++
        this.life.abort()
        this.layer?.destroy()
        this.layer = undefined
        this.tracks.length = 0
        this.selectedIndex = -1
        this.announce("destroyed")
    }

    private async start(): Promise<void> {
        log.info("Initializing media-captions manager")
        const { videoElement } = this.options
        const layer = await CaptionLayer.start(videoElement)
        // `destroy` couldn't remove this layer, because it wasn't stored yet.
        if (this.life.signal.aborted) {
            layer.destroy()
            return
        }
        // Must be stored before `show` runs below, which skips a missing layer silently.
        this.layer = layer
        layer.applyStyles(this.settings.captionCustomization)
        const { signal } = this.life
        for (const event of ["timeupdate", "seeked"]) {
            videoElement.addEventListener(event, () => this.showPresent(), { signal })
        }

        // The user may have selected a track before the layer was ready.
        await this.show(this.choice === 0 ? this.pickDefaultTrack() : this.selectedIndex)
        if (signal.aborted) return
        const tracks = this.getTracks()
        this.onTracksLoaded?.(tracks)
        this.announce("tracksloaded", { tracks })
    }

    private pickDefaultTrack(): number {
        const candidates = this.tracks.map(({ info }, number) => ({ ...info, number }))
        const remembered = this.options.memory?.recall(candidates)
        // Uses `??` because a remembered 0 is a valid track.
        return remembered ?? pickDefaultSubtitleTrack(this.settings, candidates)
    }

    /** Returns undefined if loading fails. The next call then tries again. */
    private load(track: CaptionTrack): Promise<Captions | undefined> {
        // Stores the promise rather than its result, so selections during loading share one
        // request.
        track.captions ??= this.fetchCaptions(track).catch((error) => {
            log.error(`Failed to load track: ${track.info.label}`, error)
            track.captions = undefined
            return undefined
        })
        return track.captions
    }

    private async fetchCaptions(track: CaptionTrack): Promise<Captions> {
        const { type, src, content } = track.info
        const text =
            type === "vtt" && content
                ? content
                : await this.options.fetchAndConvertToVTT(src ?? undefined, content ?? undefined)
        // Keeps the converted text, so that `getTrackContent` can return it and a later load needs
        // no second conversion.
        if (text) track.info = { ...track.info, type: "vtt", content: text }
        return text ? parseCaptions(text) : NO_CAPTIONS
    }

    private showPresent(): void {
        if (this.selectedIndex === -1) return
        this.layer?.setTime(this.options.videoElement.currentTime - this.settings.subtitleDelay)
    }

    private translate(number: number): void {
        const track = this.getTrack(number)
        if (!this.targetLanguage || !track) return
        const translation = this.translations.decide(number, this.getTracks(), this.targetLanguage)
        // A suitable track already exists, so it is shown instead of requested. This goes through
        // `show`, so the user's remembered choice stays.
        if (translation?.type === "select") void this.show(translation.number)
        else if (translation) this.options.sendTranslateRequest(undefined, track)
    }
}
