import { getServerBaseUrl } from "@/core/api/server-address"
import { createLogger } from "@/core/browser/logger"
import { toast } from "@/core/browser/toast"
import type { MkvSubtitleEvent, MkvTrackInfo } from "@/core/records/mkv-metadata"
import type { SubtitleFileTrack, VideoCorePlaybackInfo } from "@/core/records/playback-info"
import type { VideoCoreSettings } from "@/core/state/video-core-settings"
import { pickDefaultSubtitleTrack } from "../logic/default-subtitle-track"
import type { SubtitleTrackListItem } from "../logic/subtitle-track-list"
import { getTrackLanguageCode } from "../logic/track-language"
import { TypedEventTarget } from "../logic/typed-event-target"
import { type CachedEvent, EventTrack, PGS_CODEC } from "./event-track"
import { EventTranslations } from "./event-translations"
import { FileTranslations } from "./file-translations"
import { BLANK_SCRIPT, DEFAULT_FONT, DEFAULT_FONT_URL, LibassLayer } from "./libass-layer"
import { getPgsEventKey, type PgsEvent, toPgsEvent } from "./pgs-event"
import { PgsRenderer } from "./pgs-renderer"
import { buildStyleOverride, findCustomFont } from "./style-override"

const log = createLogger("VIDEO CORE SUBTITLES")

/** Numbers below are those of the file's own tracks. */
const FIRST_FILE_NUMBER = 1000

export interface SubtitleManagerOptions {
    videoElement: HTMLVideoElement
    playbackInfo: VideoCorePlaybackInfo
    settings: VideoCoreSettings
    /** Gives the ASS text of a subtitle file. */
    fetchAndConvertToASS: (src?: string, content?: string) => Promise<string | undefined>
    /** Asks for the translation of one text, or of a whole file. */
    sendTranslateRequest: (text?: string, track?: SubtitleFileTrack) => void
    /** Null while nothing is translated. */
    translateTargetLang: string | null
    /** Signs the addresses of the file's fonts: "?token=…", or nothing. It is good for a day. */
    getFontToken: () => Promise<string>
}

export interface SubtitleManagerEvents {
    trackselected: { trackNumber: number; kind: "event" | "file" }
    trackdeselected: undefined
    trackadded: { track: SubtitleTrackListItem }
    tracksloaded: { tracks: SubtitleTrackListItem[] }
    settingsupdated: { settings: VideoCoreSettings }
    destroyed: undefined
}

export interface SubtitleFileEntry {
    info: SubtitleFileTrack
    /** ASS text, once it is loaded. */
    content?: string
}

/**
 * The subtitles of one playback that libass draws, and the pictures of PGS tracks: those that the server sends while the
 * file plays, and whole files. Everything that has come is kept, so that another track shows at once.
 */
export class SubtitleManager extends TypedEventTarget<SubtitleManagerEvents> {
    libassRenderer: LibassLayer | null = null
    pgsRenderer: PgsRenderer | null = null

    private settings: VideoCoreSettings
    private readonly eventTracks = new Map<number, EventTrack>()
    private readonly pgsTracks = new Map<number, Map<string, PgsEvent>>()
    private readonly files = new Map<number, SubtitleFileEntry>()
    private readonly fonts = new Set<string>()

    private selectedNumber = -1
    /** A choice counts until the next one is made. */
    private choice = 0
    /** The lines so far of the chosen track are drawn. Until then new ones are only kept. */
    private isReplayed = false
    private start: Promise<void> | undefined
    private isDestroyed = false

    private targetLanguage: string | null
    /** Null when the chosen track is in the user's language already. */
    private translatesTo: string | null
    private readonly fileTranslations = new FileTranslations()
    private readonly eventTranslations: EventTranslations

    private onTrackChanged: ((number: number) => void) | undefined
    private onTracksLoaded: ((tracks: SubtitleTrackListItem[]) => void) | undefined

    constructor(private readonly options: SubtitleManagerOptions) {
        super()
        this.settings = options.settings
        this.targetLanguage = options.translateTargetLang || null
        this.translatesTo = this.targetLanguage
        this.eventTranslations = new EventTranslations((text) => options.sendTranslateRequest(text))

        const { mkvMetadata, subtitleTracks } = options.playbackInfo
        for (const track of mkvMetadata?.subtitleTracks ?? []) this.registerEventTrack(track)
        for (const track of subtitleTracks ?? []) {
            if (track.useLibassRenderer) this.registerFile(track)
        }
        if (mkvMetadata?.subtitleTracks || this.files.size > 0) this.selectDefaultTrack()
        log.info("Subtitle tracks", this.getTracks())
    }

    getTracks(): SubtitleTrackListItem[] {
        const events = [...this.eventTracks].map(([number, { info }]) => ({
            type: "event" as const,
            number,
            label: info.name ?? undefined,
            language: info.language ?? undefined,
            languageIETF: info.languageIETF ?? undefined,
            codecID: info.codecID ?? undefined,
            forced: info.forced ?? false,
            default: info.default ?? false,
        }))
        const files = [...this.files].map(([number, { info }]) => ({
            type: "file" as const,
            number,
            label: info.label ?? undefined,
            language: info.language ?? undefined,
            forced: false,
            default: info.default ?? false,
        }))
        return [...events, ...files].sort((a, b) => a.number - b.number)
    }

    getTrack(number: number): SubtitleTrackListItem | undefined {
        return this.getTracks().find((track) => track.number === number)
    }

    /** The first track beyond a number, -1 after the last. */
    getNextTrackNumber(number: number | null): number {
        return this.getTracks().find((track) => track.number > (number ?? -1))?.number ?? -1
    }

    getSelectedTrackNumberOrNull(): number | null {
        return this.selectedNumber === -1 ? null : this.selectedNumber
    }

    getFileTrack(number: number): SubtitleFileEntry | undefined {
        return this.files.get(number)
    }

    getTrackContent(number: number): string | undefined {
        return this.files.get(number)?.content
    }

    setTrackChangedEventListener(callback: (number: number) => void): void {
        this.onTrackChanged = callback
    }

    setTracksLoadedEventListener(callback: (tracks: SubtitleTrackListItem[]) => void): void {
        this.onTracksLoaded = callback
    }

    setNoTrack(): void {
        this.choice++
        this.selectedNumber = -1
        this.isReplayed = false
        this.disableNativeTextTracks()
        this.showScript(BLANK_SCRIPT)
        this.libassRenderer?.redraw()
        this.pgsRenderer?.clear()
        this.onTrackChanged?.(-1)
        this.announce("trackdeselected")
    }

    async selectTrack(number: number): Promise<void> {
        log.info("Track selection requested", number)
        const choice = ++this.choice
        await this.startRenderers()
        if (choice !== this.choice || this.isDestroyed) return
        const track = number === -1 ? undefined : this.getTrack(number)
        if (!track) {
            if (number !== -1) log.error("Track not found", number)
            this.setNoTrack()
            return
        }

        this.disableNativeTextTracks()
        this.translatesTo = this.targetLanguage
        this.selectedNumber = number
        this.isReplayed = false
        this.onTrackChanged?.(number)
        if (track.type === "file") {
            void this.showFile(number, choice)
            return
        }
        await this.showEventTrack(number)
        if (choice === this.choice) this.announce("trackselected", { trackNumber: number, kind: "event" })
    }

    async onSubtitleEvents(events: MkvSubtitleEvent[]): Promise<void> {
        const fresh: CachedEvent[] = []
        const freshPictures: PgsEvent[] = []
        for (const event of events) {
            const number = event.trackNumber ?? -1
            const isShown = this.isReplayed && number === this.selectedNumber
            if (event.codecID === PGS_CODEC) {
                const picture = this.recordPicture(event)
                if (picture && isShown) freshPictures.push(picture)
            } else {
                const cached = this.eventTracks.get(number)?.record(event)
                if (cached && isShown) fresh.push(cached)
            }
        }
        this.pgsRenderer?.addEvents(freshPictures)
        this.showEvents(fresh)
    }

    async addEventTrack(track: MkvTrackInfo): Promise<void> {
        log.info("Subtitle track added", track)
        this.registerEventTrack(track)
        await this.selectTrack(track.number ?? -1)
        this.announceAdded(track.number ?? -1)
    }

    async addFileTrack(track: SubtitleFileTrack): Promise<void> {
        log.info("Subtitle file track added", track.label)
        const origin = this.fileTranslations.receive(track.index)
        if (origin === "late translation") return
        const number = this.registerFile(track)
        if (origin === "translation") this.fileTranslations.settle(number)
        await this.selectTrack(number)
        this.announceAdded(number)
    }

    async updateSettings(settings: VideoCoreSettings): Promise<void> {
        this.settings = settings
        await this.setSubtitleDelay(settings.subtitleDelay)
        if (this.selectedNumber !== -1) await this.applyStyles()
        this.announce("settingsupdated", { settings })
    }

    /** Subtitles come so much later. */
    async setSubtitleDelay(seconds: number): Promise<void> {
        this.libassRenderer?.setTimeOffset(-seconds)
        this.pgsRenderer?.setTimeOffset(-seconds)
    }

    /** Null ends the translation. */
    updateShouldTranslate(language: string | null): void {
        const target = language || null
        log.info("Updating shouldTranslate setting", target)
        const hasChanged = this.translatesTo !== target
        if (target && target !== this.targetLanguage) this.dropTranslations()
        this.targetLanguage = target
        if (hasChanged && this.selectedNumber !== -1) void this.selectTrack(this.selectedNumber)
    }

    processEventTranslationQueue(sourceText: string, translatedText: string): void {
        const translated = this.eventTranslations.receive(sourceText, translatedText)
        const shown = this.eventTracks.get(this.selectedNumber)
        if (!this.isReplayed || !this.translatesTo || !shown) return
        const events = new Set(shown.events.values())
        this.showEvents(translated.filter((event) => events.has(event)))
    }

    destroy(): void {
        log.info("Destroying subtitle manager")
        this.isDestroyed = true
        this.choice++
        this.disableNativeTextTracks()
        this.libassRenderer?.destroy()
        this.libassRenderer = null
        this.pgsRenderer?.destroy()
        this.pgsRenderer = null
        this.eventTranslations.reset()
        this.eventTracks.clear()
        this.pgsTracks.clear()
        this.files.clear()
        this.selectedNumber = -1
        this.announce("destroyed")
    }

    private registerEventTrack(track: MkvTrackInfo): void {
        const number = track.number ?? -1
        this.eventTracks.set(number, new EventTrack(track))
        if (track.codecID === PGS_CODEC) this.pgsTracks.set(number, new Map())
    }

    /** Nothing for one that is there already. */
    private recordPicture(event: MkvSubtitleEvent): PgsEvent | undefined {
        const track = this.pgsTracks.get(event.trackNumber ?? -1)
        if (!track) {
            log.warning("PGS track not initialized for track number", event.trackNumber)
            return undefined
        }
        const picture = toPgsEvent(event)
        const key = getPgsEventKey(picture)
        if (track.has(key)) return undefined
        track.set(key, picture)
        return picture
    }

    private registerFile(track: SubtitleFileTrack): number {
        const number = Math.max(FIRST_FILE_NUMBER - 1, ...this.files.keys()) + 1
        this.files.set(number, { info: { ...track, index: number } })
        return number
    }

    private announceAdded(number: number): void {
        const tracks = this.getTracks()
        const track = tracks.find((each) => each.number === number)
        if (track) this.announce("trackadded", { track })
        this.announce("tracksloaded", { tracks })
        this.onTracksLoaded?.(tracks)
    }

    private selectDefaultTrack(): void {
        const tracks = this.getTracks()
        const [first] = tracks
        const chosen = tracks.length === 1 && first ? first.number : pickDefaultSubtitleTrack(this.settings, tracks)
        void this.selectTrack(chosen)
    }

    /** One start at a time; after a failure, the next choice tries again. */
    private startRenderers(): Promise<void> {
        this.start ??= this.createRenderers().finally(() => {
            if (!this.libassRenderer) this.start = undefined
        })
        return this.start
    }

    private async createRenderers(): Promise<void> {
        const { videoElement, playbackInfo } = this.options
        const hasPictures = playbackInfo.mkvMetadata?.tracks?.some(({ codecID }) => codecID === PGS_CODEC)
        if (hasPictures && !this.pgsRenderer) this.pgsRenderer = new PgsRenderer({ videoElement })
        try {
            for (const font of await this.listFonts()) this.fonts.add(font)
            const layer = await LibassLayer.start(videoElement, [...this.fonts])
            if (this.isDestroyed) layer.destroy()
            else this.libassRenderer = layer
        } catch (error) {
            log.error("Error initializing libass renderer", error)
            if (!this.isDestroyed) toast.error(`Error initializing libass renderer: ${error}`)
        }
        await this.setSubtitleDelay(this.settings.subtitleDelay)
    }

    private async listFonts(): Promise<string[]> {
        const { mkvMetadata, libassFonts } = this.options.playbackInfo
        const attached = mkvMetadata?.attachments?.filter(({ type, filename }) => type === "font" && filename) ?? []
        const token = attached.length > 0 ? await this.options.getFontToken() : ""
        const folder = `${getServerBaseUrl()}/api/v1/directstream/att`
        return [
            DEFAULT_FONT_URL,
            ...attached.map(({ filename }) => `${folder}/${encodeURIComponent(filename ?? "")}${token}`),
            ...(libassFonts?.flatMap(({ src }) => src || []) ?? []),
        ]
    }

    private async showEventTrack(number: number): Promise<void> {
        const track = this.eventTracks.get(number)
        if (!track) return
        if (this.translatesTo && getTrackLanguageCode(track.info) === this.translatesTo) {
            log.info("Translation target language matches event track language, not translating")
            this.translatesTo = null
        }
        this.pgsRenderer?.clear()
        const pictures = this.pgsTracks.get(number)
        if (pictures) {
            this.showScript(BLANK_SCRIPT)
            this.pgsRenderer?.addEvents([...pictures.values()])
        } else {
            this.showScript(track.header)
            void this.applyStyles()
            this.showEvents([...track.events.values()])
        }
        this.isReplayed = true
        this.libassRenderer?.redraw()
    }

    private async showFile(number: number, choice: number): Promise<void> {
        const entry = this.files.get(number)
        if (!entry) return
        const isFirstTime = entry.content === undefined
        try {
            entry.content ??= await this.loadFile(entry.info)
        } catch (error) {
            log.error("Error loading track", error)
            toast.error(`Failed to load subtitle track: ${error instanceof Error ? error.message : error}`)
            return
        }
        if (choice !== this.choice) return
        if (entry.content === undefined) {
            log.error("Failed to convert subtitle to ASS format")
            toast.error("Failed to convert subtitle track")
            return
        }
        this.pgsRenderer?.clear()
        this.showScript(entry.content)
        await this.applyStyles()
        this.libassRenderer?.redraw()
        if (choice !== this.choice) return
        if (isFirstTime) log.info("Subtitle file loaded", number)
        this.announce("trackselected", { trackNumber: number, kind: "file" })
        this.translateFile(number)
    }

    private async loadFile({ src, content, type }: SubtitleFileTrack): Promise<string | undefined> {
        if (type !== "ass") return this.options.fetchAndConvertToASS(src ?? undefined, content ?? undefined)
        if (!src) return content ?? ""
        const reply = await fetch(src)
        if (!reply.ok) throw new Error(`The server answered with ${reply.status}`)
        return reply.text()
    }

    private translateFile(number: number): void {
        const info = this.files.get(number)?.info
        if (!this.translatesTo || !info) return
        const files = this.getTracks().filter(({ type }) => type === "file")
        const translation = this.fileTranslations.decide(number, files, this.translatesTo)
        if (translation?.type === "select") void this.selectTrack(translation.number)
        else if (translation) this.options.sendTranslateRequest(undefined, info)
    }

    private dropTranslations(): void {
        this.fileTranslations.reset()
        this.eventTranslations.reset()
        for (const { events } of this.eventTracks.values()) {
            for (const event of events.values()) event.translated = undefined
        }
    }

    private showScript(script: string): void {
        this.libassRenderer?.setScript(script)
    }

    /** Lines that are to be translated wait for that. */
    private showEvents(events: CachedEvent[]): void {
        if (!this.translatesTo) {
            this.libassRenderer?.addEvents(events.map(({ assEvent }) => assEvent))
            return
        }
        this.libassRenderer?.addEvents(events.flatMap(({ translated }) => translated ?? []))
        for (const event of events) {
            if (!event.translated) this.eventTranslations.await(event)
        }
    }

    private async applyStyles(): Promise<void> {
        const layer = this.libassRenderer
        if (!layer) return
        const { subtitleCustomization } = this.settings
        // Signs and karaoke would be lost.
        const isStyledByItself = this.eventTracks.get(this.selectedNumber)?.hasSeveralStyles === true
        if (!subtitleCustomization.enabled || isStyledByItself) {
            layer.setStyleOverride(null)
            layer.setDefaultFont(DEFAULT_FONT)
        } else {
            const font = findCustomFont(subtitleCustomization.fontName)
            if (font && !this.fonts.has(font.url)) {
                this.fonts.add(font.url)
                await layer.addFont(font.url)
            }
            layer.setDefaultFont(font?.family ?? DEFAULT_FONT)
            layer.setStyleOverride(buildStyleOverride(subtitleCustomization))
        }
        layer.redraw()
    }

    private disableNativeTextTracks(): void {
        const { textTracks } = this.options.videoElement
        for (const track of textTracks) track.mode = "disabled"
        textTracks.dispatchEvent(new Event("change"))
    }
}
