import type { DebridStreamState } from "@/core/records/debrid"
import type { PlaybackType } from "@/core/records/playback-info"
import type {
    StreamAutoSelectStatus,
    TorrentstreamLoadingData,
    TorrentstreamStateMessage,
    TorrentstreamStatus,
} from "@/core/records/torrent-stream"
import type { StreamKind } from "./stream-kinds"

export type FilmKind = StreamKind | "file"

/** A film that was asked for and doesn't play yet. */
export interface ComingFilm {
    /** While it waits for the films before it to be out of its way, nothing that the server says is about it. */
    phase: "waiting" | "asked"
    /** Unknown while the server chooses a torrent for somebody else. */
    kind?: FilmKind
    /** Which start of this page it is; missing for other devices' films, and after a reload. */
    start?: number
    loading?: TorrentstreamLoadingData
    debrid?: DebridStreamState
    choice?: StreamAutoSelectStatus
}

export interface PlayingTorrent {
    phase: "playing"
    figures?: TorrentstreamStatus | null
    /** What led to it. */
    choice?: StreamAutoSelectStatus
}

export interface StreamRecords {
    coming?: ComingFilm
    playing?: PlayingTorrent
}

export type StreamEvent =
    | { type: "start"; kind: FilmKind; start: number }
    /** The start's turn has come. */
    | { type: "asked" }
    /** Nothing was heard of the film for a while. */
    | { type: "silence" }
    /** It was stopped, could not be started, or, of a file, is open. */
    | { type: "over"; start: number | undefined }
    /** The player has a new film. */
    | { type: "film"; from: PlaybackType }
    | { type: "torrentstream-state"; payload: TorrentstreamStateMessage }
    | { type: "debrid-stream-state"; payload: DebridStreamState }
    | { type: "stream-auto-select-status"; payload: StreamAutoSelectStatus }

export type ServerStreamEvent = Extract<StreamEvent, { payload: unknown }>

/** The server's events go to all devices and don't tell which film they mean, only of what kind it is. */
export function followStreams(records: StreamRecords, event: StreamEvent): StreamRecords {
    const { coming, playing } = records
    switch (event.type) {
        case "start":
            return { coming: { phase: "waiting", kind: event.kind, start: event.start }, playing }
        case "asked":
            return { coming: coming && { ...coming, phase: "asked" }, playing }
        case "silence":
            if (!coming || isHeardOf(coming)) return records
            return { coming: { ...coming, loading: { state: "LOADING" } }, playing }
        case "over":
            return coming?.start === event.start ? { playing } : records
        case "film":
            if (event.from === "torrent") return arrive(records)
            return event.from === "debrid" ? end(records, "debrid") : records
        case "torrentstream-state":
            return followTorrent(records, event.payload)
        case "debrid-stream-state":
            return followDebrid(records, event.payload)
        case "stream-auto-select-status":
            return followChoice(records, event.payload)
    }
}

/** There is something to show of it. */
export function isHeardOf({ loading, debrid, choice }: ComingFilm): boolean {
    return !!(loading || debrid || choice)
}

/** What the server has to stop for the film not to come. */
export function getRequestedStreams({ phase, kind }: ComingFilm): StreamKind[] {
    if (phase === "waiting" || kind === "file") return []
    return kind ? [kind] : ["torrent", "debrid"]
}

function followTorrent(records: StreamRecords, message: TorrentstreamStateMessage): StreamRecords {
    switch (message.state) {
        case "loading":
            // Without a step, it has only begun.
            return advance(
                records,
                "torrent",
                message.data ? { loading: message.data } : { loading: undefined, choice: undefined },
            )
        case "loading-failed":
            return end(records, "torrent")
        case "loaded":
        case "started-playing":
            return arrive(records)
        case "status":
            return { ...records, playing: { ...records.playing, phase: "playing", figures: message.data } }
        case "stopped":
            return { coming: end(records, "torrent").coming }
        default:
            return records
    }
}

function followDebrid(records: StreamRecords, debrid: DebridStreamState): StreamRecords {
    switch (debrid.status) {
        case "downloading":
            return advance(records, "debrid", { debrid })
        case "started":
        case "ready":
        case "failed":
            return end(records, "debrid")
        default:
            return records
    }
}

function followChoice(records: StreamRecords, choice: StreamAutoSelectStatus): StreamRecords {
    const { coming, playing } = records
    if (coming?.phase === "waiting" || coming?.kind === "file") return records
    if (!choice.active) {
        // Whether a film follows is told by the next event.
        if (!coming?.kind) return { playing }
        // It is the end of the choice for the film before.
        if (!coming.choice) return records
    }
    return { coming: { phase: "asked", ...coming, choice }, playing }
}

function isMeant(coming: ComingFilm | undefined, kind: StreamKind): coming is ComingFilm {
    return coming?.phase === "asked" && (!coming.kind || coming.kind === kind)
}

function advance(records: StreamRecords, kind: StreamKind, news: Partial<ComingFilm>): StreamRecords {
    const { coming, playing } = records
    if (coming && !isMeant(coming, kind)) return records
    return { coming: { phase: "asked", ...coming, kind, ...news }, playing }
}

function end(records: StreamRecords, kind: StreamKind): StreamRecords {
    return isMeant(records.coming, kind) ? { playing: records.playing } : records
}

/** A torrent can be played. */
function arrive({ coming, playing }: StreamRecords): StreamRecords {
    if (isMeant(coming, "torrent")) return { playing: { phase: "playing", choice: coming.choice } }
    return { coming, playing: playing ?? { phase: "playing" } }
}
