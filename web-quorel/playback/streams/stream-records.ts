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

/** Stands for one stream from its start until it is over: always the same object, and never that of another stream. */
export type StreamOrigin = object

/** A film that was asked for and doesn't play yet. */
export interface ComingFilm {
    origin: StreamOrigin
    /** This page has asked for it, or the one before it in the same tab. */
    isOwn: boolean
    /** What the server may call it, as known from the start. */
    names?: string[]
    /** While it waits for the films before it to be out of its way, nothing that the server says is about it. */
    phase: "waiting" | "asked"
    /** Unknown while the server chooses a torrent for somebody else. */
    kind?: FilmKind
    loading?: TorrentstreamLoadingData
    debrid?: DebridStreamState
    choice?: StreamAutoSelectStatus
}

export interface PlayingTorrent {
    origin: StreamOrigin
    phase: "playing"
    /** This page has asked for it. */
    isOwn: boolean
    figures?: TorrentstreamStatus | null
    /** What led to it. */
    choice?: StreamAutoSelectStatus
}

export interface StreamRecords {
    coming?: ComingFilm
    playing?: PlayingTorrent
    /** The last of this page's debrid streams that came. The server says nothing more of it. */
    debrid?: StreamOrigin
}

export type StreamEvent =
    | { type: "start"; kind: FilmKind; origin: StreamOrigin; names?: string[] }
    /** The server is about to tell of a stream that the page had asked for before it was loaded anew. */
    | { type: "recognised"; kind: StreamKind; names: string[] }
    /** The start's turn has come. */
    | { type: "asked" }
    /** Nothing was heard of the film for a while. */
    | { type: "silence" }
    /** It was stopped, could not be started, or, of a file, is open. */
    | { type: "over"; origin: StreamOrigin }
    /** The player has a new film. */
    | { type: "film"; from: PlaybackType }
    | { type: "torrentstream-state"; payload: TorrentstreamStateMessage }
    | { type: "debrid-stream-state"; payload: DebridStreamState }
    | { type: "stream-auto-select-status"; payload: StreamAutoSelectStatus }

export type ServerStreamEvent = Extract<StreamEvent, { payload: unknown }>

/** The server's events go to all devices and don't tell which film they mean, only of what kind it is. */
export function followStreams(records: StreamRecords, event: StreamEvent): StreamRecords {
    const { coming } = records
    switch (event.type) {
        case "start": {
            const { kind, origin, names } = event
            return { ...records, coming: { phase: "waiting", isOwn: true, kind, origin, names } }
        }
        case "recognised": {
            const { kind, names } = event
            const known = isMeant(coming, kind) ? coming : beginElsewhere()
            return { ...records, coming: { ...known, isOwn: true, kind, names } }
        }
        case "asked":
            return { ...records, coming: coming && { ...coming, phase: "asked" } }
        case "silence":
            if (!coming || isHeardOf(coming)) return records
            return { ...records, coming: { ...coming, loading: { state: "LOADING" } } }
        case "over":
            return coming?.origin === event.origin ? { ...records, coming: undefined } : records
        case "film":
            if (event.from === "torrent") return arrive(records)
            return event.from === "debrid" ? arriveFromDebrid(records) : records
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
            return { ...records, playing: { ...getPlaying(records), figures: message.data } }
        case "stopped":
            return { ...end(records, "torrent"), playing: undefined }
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
            return arriveFromDebrid(records)
        case "failed":
            return end(records, "debrid")
        default:
            return records
    }
}

function followChoice(records: StreamRecords, choice: StreamAutoSelectStatus): StreamRecords {
    const { coming } = records
    if (coming?.phase === "waiting" || coming?.kind === "file") return records
    if (!choice.active) {
        // Whether a film follows is told by the next event.
        if (!coming?.kind) return { ...records, coming: undefined }
        // It is the end of the choice for the film before.
        if (!coming.choice) return records
    }
    return { ...records, coming: { ...(coming ?? beginElsewhere()), choice } }
}

const beginElsewhere = (): ComingFilm => ({ phase: "asked", isOwn: false, origin: {} })

function isMeant(coming: ComingFilm | undefined, kind: StreamKind): coming is ComingFilm {
    return coming?.phase === "asked" && (!coming.kind || coming.kind === kind)
}

function advance(records: StreamRecords, kind: StreamKind, news: Partial<ComingFilm>): StreamRecords {
    const { coming = beginElsewhere() } = records
    return isMeant(coming, kind) ? { ...records, coming: { ...coming, kind, ...news } } : records
}

function end(records: StreamRecords, kind: StreamKind): StreamRecords {
    return isMeant(records.coming, kind) ? { ...records, coming: undefined } : records
}

/** A torrent can be played. */
function arrive(records: StreamRecords): StreamRecords {
    const { coming } = records
    if (!isMeant(coming, "torrent")) return { ...records, playing: getPlaying(records) }
    return {
        ...records,
        coming: undefined,
        playing: { phase: "playing", origin: coming.origin, isOwn: coming.isOwn, choice: coming.choice },
    }
}

const getPlaying = ({ playing }: StreamRecords): PlayingTorrent =>
    playing ?? { phase: "playing", isOwn: false, origin: {} }

function arriveFromDebrid(records: StreamRecords): StreamRecords {
    const { coming, debrid } = records
    if (!isMeant(coming, "debrid")) return records
    return { ...records, coming: undefined, debrid: coming.isOwn ? coming.origin : debrid }
}
