import { createLogger } from "@/core/browser/logger"
import type { MkvSubtitleEvent, MkvTrackInfo } from "@/core/records/mkv-metadata"
import type { SubtitleFileTrack, VideoCorePlaybackInfo } from "@/core/records/playback-info"
import type { SubtitleTrackListItem } from "../logic/subtitle-track-list"
import { EmbeddedSubtitleTrack, PGS_CODEC } from "./embedded-subtitle-track"
import type { LibassEvent } from "./libass-records"
import { getPgsEventKey, type PgsEvent, toPgsEvent } from "./pgs-event"

const log = createLogger("VIDEO CORE SUBTITLES")

/** Number of the first subtitle file. Lower numbers belong to the tracks inside the video file. */
const FIRST_FILE_NUMBER = 1000

export interface SubtitleFileEntry {
    info: SubtitleFileTrack
    /** ASS text. Undefined until it is loaded. */
    content?: string
}

/** All subtitle tracks of one playback by number, with the subtitles received so far. */
export class SubtitleTracks {
    readonly events = new Map<number, EmbeddedSubtitleTrack>()
    /** Images of PGS tracks. These tracks are also in `events`, but without any lines. */
    readonly pictures = new Map<number, Map<string, PgsEvent>>()
    readonly files = new Map<number, SubtitleFileEntry>()

    constructor({ mkvMetadata, subtitleTracks }: VideoCorePlaybackInfo) {
        for (const track of mkvMetadata?.subtitleTracks ?? []) this.addEventTrack(track)
        for (const track of subtitleTracks ?? []) {
            if (track.useLibassRenderer) this.addFile(track)
        }
    }

    addEventTrack(track: MkvTrackInfo): number {
        const number = track.number ?? -1
        this.events.set(number, new EmbeddedSubtitleTrack(track))
        if (track.codecID === PGS_CODEC) this.pictures.set(number, new Map())
        return number
    }

    addFile(track: SubtitleFileTrack): number {
        const number = Math.max(FIRST_FILE_NUMBER - 1, ...this.files.keys()) + 1
        this.files.set(number, { info: { ...track, index: number } })
        return number
    }

    /** Stores new events and returns those of the shown track. */
    record(events: MkvSubtitleEvent[], shownNumber: number): { lines: LibassEvent[]; pictures: PgsEvent[] } {
        const lines: LibassEvent[] = []
        const pictures: PgsEvent[] = []
        for (const event of events) {
            const number = event.trackNumber ?? -1
            if (event.codecID === PGS_CODEC) {
                const picture = this.recordPicture(number, event)
                if (picture && number === shownNumber) pictures.push(picture)
            } else {
                const line = this.events.get(number)?.record(event)
                if (line && number === shownNumber) lines.push(line)
            }
        }
        return { lines, pictures }
    }

    list(): SubtitleTrackListItem[] {
        const events = [...this.events].map(([number, { info }]) => ({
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

    clear(): void {
        this.events.clear()
        this.pictures.clear()
        this.files.clear()
    }

    /** Stores an image and returns it. Undefined if the image is already stored, or if its track isn't known. */
    private recordPicture(number: number, event: MkvSubtitleEvent): PgsEvent | undefined {
        const track = this.pictures.get(number)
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
}
