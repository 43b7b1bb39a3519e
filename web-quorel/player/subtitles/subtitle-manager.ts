/*
 * Decides which subtitle track is shown and feeds it to the renderers. Everything that arrives is
 * recorded first; a selection then looks up the track, waits for the renderers and hands over
 * script, style and lines, translated if needed. Two fields tie these asynchronous steps together:
 * the selected number tells whether incoming lines are shown, and a counter lets a step that
 * resumes late notice a newer selection. Only the selections made through selectTrack and
 * setNoTrack are remembered for other playbacks, not those that the class makes itself.
 */
import { createLogger } from "@/core/browser/logger"
import type { MkvSubtitleEvent, MkvTrackInfo } from "@/core/records/mkv-metadata"
import type { SubtitleFileTrack, VideoCorePlaybackInfo } from "@/core/records/playback-info"
import type { VideoCoreSettings } from "@/core/state/video-core-settings"
import { pickDefaultSubtitleTrack } from "../logic/default-subtitle-track"
import type { SubtitleTrackListItem } from "../logic/subtitle-track-list"
import { TypedEventTarget } from "../logic/typed-event-target"
import type { TrackMemory } from "../state/track-memory"
import type { EmbeddedSubtitleTrack } from "./embedded-subtitle-track"
import { BLANK_SCRIPT, type LibassLayer } from "./libass-layer"
import type { LibassEvent } from "./libass-records"
import type { PgsRenderer } from "./pgs-renderer"
import { applyUserStyle } from "./style-override"
import { type ConvertToAss, loadAssText } from "./subtitle-file-text"
import { SubtitleRenderers } from "./subtitle-renderers"
import { type SubtitleFileEntry, SubtitleTracks } from "./subtitle-tracks"
import { SubtitleTranslation } from "./subtitle-translation"

const log = createLogger("VIDEO CORE SUBTITLES")

export interface SubtitleManagerOptions {
    videoElement: HTMLVideoElement
    playbackInfo: VideoCorePlaybackInfo
    settings: VideoCoreSettings
    memory?: TrackMemory
    fetchAndConvertToASS: ConvertToAss
    /** Requests the translation of a single line's text or of a whole file. */
    sendTranslateRequest: (text?: string, track?: SubtitleFileTrack) => void
    /** Null if subtitles aren't translated. */
    translateTargetLang: string | null
    /**
     * Returns the query string that signs the URLs of embedded fonts: "?token=…" or an empty string. The token is valid
     * for a day.
     */
    getFontToken: () => Promise<string>
}

export interface SubtitleManagerEvents {
    /**
     * An event track is embedded in the video. A file is announced only after its text has loaded,
     * so the selected number changes earlier than this event.
     */
    trackselected: { trackNumber: number; kind: "event" | "file" }
    trackdeselected: undefined
    trackadded: { track: SubtitleTrackListItem }
    tracksloaded: { tracks: SubtitleTrackListItem[] }
    settingsupdated: { settings: VideoCoreSettings }
    destroyed: undefined
}

/**
 * Manages the subtitles of one playback: the tracks inside the video file, whose lines arrive during playback, and
 * separate subtitle files. All received subtitles are kept, so that another track can be shown immediately.
 */
export class SubtitleManager extends TypedEventTarget<SubtitleManagerEvents> {
    private settings: VideoCoreSettings
    private readonly tracks: SubtitleTracks
    private readonly renderers: SubtitleRenderers
    private readonly translation: SubtitleTranslation

    /**
     * -1 means that no track is selected. The number is set before the renderers are ready, so it
     * can belong to a track that isn't drawn yet.
     */
    private selectedNumber = -1
    /** Incremented with each selection, so that an earlier selection that is still loading can be ignored. */
    private choice = 0

    private onTrackChanged: ((number: number) => void) | undefined
    private onTracksLoaded: ((tracks: SubtitleTrackListItem[]) => void) | undefined

    constructor(private readonly options: SubtitleManagerOptions) {
        super()
        const { videoElement, playbackInfo, settings, getFontToken, translateTargetLang } = options
        this.settings = settings
        this.tracks = new SubtitleTracks(playbackInfo)
        this.renderers = new SubtitleRenderers(videoElement, playbackInfo, getFontToken, settings.subtitleDelay)
        // An empty language counts as null, which means no translation.
        this.translation = new SubtitleTranslation(translateTargetLang || null, (text) =>
            options.sendTranslateRequest(text),
        )

        // Showing a track starts the renderers, so a video without subtitles must not get this
        // far.
        if (this.getTracks().length > 0) this.selectDefaultTrack()
        log.info("Subtitle tracks", this.getTracks())
    }

    /** Null until libass has started. */
    get libassRenderer(): LibassLayer | null {
        return this.renderers.libass
    }

    /** Null if the video has no PGS tracks, and until the renderers start. */
    get pgsRenderer(): PgsRenderer | null {
        return this.renderers.pgs
    }

    getTracks(): SubtitleTrackListItem[] {
        return this.tracks.list()
    }

    getTrack(number: number): SubtitleTrackListItem | undefined {
        return this.getTracks().find((track) => track.number === number)
    }

    /** Returns the number of the next track, or -1 after the last one. */
    getNextTrackNumber(number: number | null): number {
        // Relies on a list sorted by number. With the tracks 3, 4 and 1000, null gives 3, 4 gives
        // 1000, and 1000 gives -1.
        return this.getTracks().find((track) => track.number > (number ?? -1))?.number ?? -1
    }

    getSelectedTrackNumberOrNull(): number | null {
        return this.selectedNumber === -1 ? null : this.selectedNumber
    }

    getFileTrack(number: number): SubtitleFileEntry | undefined {
        return this.tracks.files.get(number)
    }

    getTrackContent(number: number): string | undefined {
        return this.getFileTrack(number)?.content
    }

    setTrackChangedEventListener(callback: (number: number) => void): void {
        this.onTrackChanged = callback
    }

    setTracksLoadedEventListener(callback: (tracks: SubtitleTrackListItem[]) => void): void {
        this.onTracksLoaded = callback
    }

    setNoTrack(): void {
        // Remembers "off" as a choice, so that a later playback doesn't select a default track.
        this.options.memory?.keep(-1, [])
        this.showNone()
    }

    async selectTrack(number: number): Promise<void> {
        this.options.memory?.keep(number, this.getTracks())
        await this.show(number)
    }

    private showNone(): void {
        // Makes a selection that is still waiting for the renderers or for a file give up.
        this.choice++
        this.selectedNumber = -1
        this.disableNativeTextTracks()
        this.libassRenderer?.setScript(BLANK_SCRIPT)
        this.pgsRenderer?.clear()
        this.onTrackChanged?.(-1)
        this.announce("trackdeselected")
    }

    /**
     * Shows a track without remembering it. An unknown number and -1 both end in showNone, so the
     * previous track doesn't stay visible.
     */
    private async show(number: number): Promise<void> {
        log.info("Track selection requested", number)
        const choice = ++this.choice
        const eventTrack = this.tracks.events.get(number)
        const file = this.tracks.files.get(number)
        if (eventTrack ?? file) {
            // Update the menus now, because starting libass can take seconds.
            this.selectedNumber = number
            this.onTrackChanged?.(number)
        }
        await this.renderers.start()
        // Another selection, or destroy, may have come during the wait. Going on would overwrite
        // the newer track.
        if (choice !== this.choice) return
        if (number === -1 || !(eventTrack ?? file)) {
            if (number !== -1) log.error("Track not found", number)
            this.showNone()
            return
        }

        this.disableNativeTextTracks()
        if (eventTrack) {
            this.showEventTrack(number, eventTrack)
            this.announce("trackselected", { trackNumber: number, kind: "event" })
        } else if (file) {
            // Not awaited, so selectTrack resolves before the file has loaded. Callers that need
            // the text have to wait for the trackselected event.
            void this.showFile(number, file, choice)
        }
    }

    async onSubtitleEvents(events: MkvSubtitleEvent[]): Promise<void> {
        // Records the events of all tracks, but returns only those lines of the selected track
        // that are new, because the server repeats lines after a seek.
        const { lines, pictures } = this.tracks.record(events, this.selectedNumber)
        const shown = this.tracks.events.get(this.selectedNumber)
        this.pgsRenderer?.addEvents(pictures)
        if (shown) this.showLines(shown, lines)
    }

    async addEventTrack(track: MkvTrackInfo): Promise<void> {
        log.info("Subtitle track added", track)
        const number = this.tracks.addEventTrack(track)
        await this.show(number)
        this.announceAdded(number)
    }

    /**
     * A new file is shown at once. A translation is shown only if its source is still selected,
     * and a late one is dropped without being listed.
     */
    async addFileTrack(track: SubtitleFileTrack): Promise<void> {
        log.info("Subtitle file track added", track.label)
        const origin = this.translation.files.receive(track.index)
        if (origin === "late translation") return
        const number = this.tracks.addFile(track)
        // Has to come before show, which ends in translateFile and asks the same object what to do
        // with this file.
        if (origin === "translation") this.translation.files.settle(number)
        // A translation can take minutes. Only show it if the user hasn't selected another track or "Off" since.
        if (origin === "new" || this.selectedNumber === track.index) await this.show(number)
        this.announceAdded(number)
    }

    async updateSettings(settings: VideoCoreSettings): Promise<void> {
        this.settings = settings
        this.renderers.setDelay(settings.subtitleDelay)
        // Without a selected track there is nothing to restyle. The next selection applies the
        // stored settings itself.
        if (this.selectedNumber !== -1) this.applyStyle()
        this.announce("settingsupdated", { settings })
    }

    /** Delays the subtitles by this many seconds. */
    async setSubtitleDelay(seconds: number): Promise<void> {
        this.renderers.setDelay(seconds)
    }

    /** Null turns translation off. */
    updateShouldTranslate(language: string | null): void {
        log.info("Updating shouldTranslate setting", language)
        // The stored values are compared, not the argument, so that an empty string and null count
        // as the same language.
        const before = this.translation.language
        this.translation.setLanguage(language || null)
        if (this.translation.language === before) return
        // An event track is shown again from its recorded lines. A file that is still loading is
        // left alone, because showFile calls translateFile when it is done.
        const eventTrack = this.tracks.events.get(this.selectedNumber)
        if (eventTrack) this.showEventTrack(this.selectedNumber, eventTrack)
        else if (this.getTrackContent(this.selectedNumber) !== undefined) this.translateFile(this.selectedNumber)
    }

    processEventTranslationQueue(sourceText: string, translatedText: string): void {
        const shown = this.tracks.events.get(this.selectedNumber)
        // Comes before the checks, so that a reply is stored even if its track is no longer shown
        // or translation is off.
        const isAwaited = this.translation.receiveText(sourceText, translatedText)
        if (!isAwaited || !shown || !this.translation.isNeededFor(shown)) return
        // showLines held these lines back while their translation was unknown. If "Yes" occurs at
        // 0 and at 5, one reply shows both.
        this.showLines(
            shown,
            [...shown.events.values()].filter(({ Text }) => Text === sourceText),
        )
    }

    destroy(): void {
        log.info("Destroying subtitle manager")
        // Stops selections that are still waiting, which would otherwise use the renderers after
        // their end.
        this.choice++
        this.selectedNumber = -1
        this.disableNativeTextTracks()
        this.renderers.destroy()
        this.tracks.clear()
        this.announce("destroyed")
    }

    private announceAdded(number: number): void {
        const tracks = this.getTracks()
        const track = tracks.find((each) => each.number === number)
        if (track) this.announce("trackadded", { track })
        this.announce("tracksloaded", { tracks })
        this.onTracksLoaded?.(tracks)
    }

    /**
     * A remembered choice comes first, and because of the ?? operator a remembered -1 counts too.
     * Next comes a track that is the only one, and then the choice by the user's settings.
     */
    private selectDefaultTrack(): void {
        const tracks = this.getTracks()
        const [first] = tracks
        const chosen =
            this.options.memory?.recall(tracks) ??
            (tracks.length === 1 && first ? first.number : pickDefaultSubtitleTrack(this.settings, tracks))
        void this.show(chosen)
    }

    private showEventTrack(number: number, track: EmbeddedSubtitleTrack): void {
        // Removes the images of the previous track, which would otherwise stay over the new one.
        this.pgsRenderer?.clear()
        const pictures = this.tracks.pictures.get(number)
        if (pictures) {
            // Images are drawn by the PGS renderer alone. The blank script removes the text of the
            // previous track from libass.
            this.libassRenderer?.setScript(BLANK_SCRIPT)
            this.pgsRenderer?.addEvents([...pictures.values()])
            return
        }
        // The script comes first, because setting it replaces the lines shown so far.
        this.libassRenderer?.setScript(track.header, { isPlainText: track.isPlainText })
        this.applyStyle()
        if (this.translation.language && !this.translation.isNeededFor(track)) {
            log.info("Translation target language matches event track language, not translating")
        }
        this.showLines(track, [...track.events.values()])
    }

    private async showFile(number: number, file: SubtitleFileEntry, choice: number): Promise<void> {
        // The text is loaded once and then kept. It stays undefined after a failure, so the next
        // selection tries again.
        file.content ??= await loadAssText(file.info, this.options.fetchAndConvertToASS)
        // Checked after loading, so that a file that arrives late is kept but doesn't replace a
        // newer selection.
        if (choice !== this.choice || file.content === undefined) return
        this.pgsRenderer?.clear()
        this.libassRenderer?.setScript(file.content, { isPlainText: file.info.type !== "ass" })
        this.applyStyle()
        this.announce("trackselected", { trackNumber: number, kind: "file" })
        this.translateFile(number)
    }

    /**
     * Selects a listed file that is already in the target language, or else requests a
     * translation. It does neither if none is needed.
     */
    private translateFile(number: number): void {
        const info = this.getFileTrack(number)?.info
        const { language } = this.translation
        if (!language || !info) return
        const files = this.getTracks().filter(({ type }) => type === "file")
        const translation = this.translation.files.decide(number, files, language)
        if (translation?.type === "select") void this.show(translation.number)
        else if (translation) this.options.sendTranslateRequest(undefined, info)
    }

    /**
     * Lines without a known translation are requested and left out for now.
     * processEventTranslationQueue adds them later.
     */
    private showLines(track: EmbeddedSubtitleTrack, lines: LibassEvent[]): void {
        const isTranslated = this.translation.isNeededFor(track)
        this.libassRenderer?.addEvents(isTranslated ? this.translation.translate(lines) : lines)
    }

    private applyStyle(): void {
        // No style is lost here, because each selection applies it again once libass runs.
        if (!this.libassRenderer) return
        // Don't apply the user's style to embedded tracks with several styles, because it would remove the formatting
        // of signs and karaoke.
        const isStyledByItself = this.tracks.events.get(this.selectedNumber)?.hasSeveralStyles === true
        const { subtitleCustomization } = this.settings
        applyUserStyle(this.libassRenderer, isStyledByItself ? { enabled: false } : subtitleCustomization)
    }

    private disableNativeTextTracks(): void {
        const { textTracks } = this.options.videoElement
        // Otherwise the browser would show its own subtitles in addition to those of libass.
        for (const track of textTracks) track.mode = "disabled"
        textTracks.dispatchEvent(new Event("change"))
    }
}
