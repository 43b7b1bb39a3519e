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

/**
 * A click in a page, the player for what comes before or after its film, or what goes on without either: a playlist, and
 * the countdown after a desktop player's film.
 */
export type FilmAsker = "page" | "player" | "program"

/** Stands for one stream from its start until it is over: always the same object, and never that of another stream. */
export type StreamOrigin = object

/** A film that was asked for, and that no player has yet. */
export interface ComingFilm {
    origin: StreamOrigin
    /** Who has asked for it in this page, or the one before it in the same tab; absent for another device's. */
    askedBy?: FilmAsker
    /** Another player than the one that the server opens in the client may get it. */
    canLeave?: boolean
    /** The server ends another torrent for it, which was on its way, and may say so. */
    endsTorrent?: boolean
    /** What the server may call it, as known from the start. */
    names?: string[]
    /**
     * "waiting" for the films before it to be out of its way: nothing that the server says is about it. "asked": the
     * server prepares it. "ready" for a player. "missed": what the server has said of it since. "refused": the user
     * doesn't want it any more, and no player is to open for it.
     */
    phase: "waiting" | "asked" | "ready" | "missed" | "refused"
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
    /**
     * The client's player while its film is still to come. "open" for this page's film. "left" by a stream that ends for
     * the next film. "closed" by the user: what the server still sends to it isn't wanted.
     */
    player?: "open" | "left" | "closed"
    /** The torrent that is there to play, also while its player opens. */
    playing?: PlayingTorrent
    /** The last of this page's debrid streams that a player got. The server says nothing more of it. */
    debrid?: StreamOrigin
}

type FilmStart = Pick<ComingFilm, "origin" | "canLeave" | "names"> & { kind: FilmKind; askedBy: FilmAsker }

export type StreamEvent =
    | ({ type: "start" } & FilmStart)
    /** The server is about to tell of a stream that the page had asked for before it was loaded anew. */
    | { type: "recognised"; kind: StreamKind; names: string[] }
    /** The start's turn has come. */
    | { type: "asked" }
    /** The server has agreed to play it. */
    | { type: "answered"; origin: StreamOrigin }
    /** Nothing was heard of the film for a while. */
    | { type: "silence" }
    /** It was stopped, could not be started, or has not come for too long. */
    | { type: "over"; origin: StreamOrigin }
    /** The user doesn't want it any more. */
    | { type: "refused"; origin: StreamOrigin }
    /** The server opens the client's player for a film. The user closes it, the film fails before it is there, or comes. */
    | { type: "player-opened" }
    | { type: "player-closed" }
    | { type: "player-failed" }
    | { type: "film"; from: PlaybackType | null | undefined }
    /** Another player has a film: that of a page, or one outside the client. */
    | { type: "film-elsewhere" }
    /** The server can't tell anything any more. */
    | { type: "connection-lost" }
    | { type: "torrentstream-state"; payload: TorrentstreamStateMessage }
    | { type: "debrid-stream-state"; payload: DebridStreamState }
    | { type: "stream-auto-select-status"; payload: StreamAutoSelectStatus }

export type ServerStreamEvent = Extract<StreamEvent, { payload: unknown }>

/** The server's events go to all devices and don't tell which film they mean, only of what kind it is. */
export function followStreams(records: StreamRecords, event: StreamEvent): StreamRecords {
    const { coming } = records
    switch (event.type) {
        case "start":
            return start(records, event)
        case "recognised": {
            const { kind, names } = event
            const known = isMeant(coming, kind) ? coming : beginElsewhere()
            return { ...records, coming: { ...known, askedBy: "page", kind, names } }
        }
        case "asked":
            return { ...records, coming: coming && { ...coming, phase: "asked" } }
        case "answered":
            // Of a stream, its own events tell more.
            return coming?.origin === event.origin && coming.kind === "file" && coming.phase === "asked"
                ? becomeReady(records, coming)
                : records
        case "silence":
            return coming && isSilent(coming)
                ? { ...records, coming: { ...coming, loading: { state: "LOADING" } } }
                : records
        case "over":
            return coming?.origin === event.origin ? giveUp(records) : records
        case "refused":
            return coming?.origin === event.origin ? refuse(records, coming) : records
        case "player-opened":
            return openPlayer(records)
        case "player-closed":
            return { ...records, player: "closed" }
        case "player-failed":
            return records.player === "open" ? { ...records, player: undefined, coming: undefined } : records
        case "film":
            return arrive({ ...records, player: undefined }, event.from)
        case "film-elsewhere":
            return coming?.canLeave && coming.phase !== "waiting" ? leaveComing(records, coming) : records
        case "connection-lost":
            return loseTrack(records)
        case "torrentstream-state":
            return followTorrent(records, event.payload)
        case "debrid-stream-state":
            return followDebrid(records, event.payload)
        case "stream-auto-select-status":
            return followChoice(records, event.payload)
    }
}

function start(records: StreamRecords, { type: _, ...film }: Extract<StreamEvent, { type: "start" }>): StreamRecords {
    const { coming, player } = records
    const endsTorrent = film.kind === "torrent" && !!coming?.askedBy && isMeant(coming, "torrent")
    const left = coming?.kind === "file" ? undefined : "left"
    return {
        ...records,
        player: player === "open" ? left : player,
        coming: { phase: "waiting", ...film, ...(endsTorrent && { endsTorrent }) },
    }
}

/** The server may never have begun with it, and go on with the one before. */
function giveUp(records: StreamRecords): StreamRecords {
    return { ...records, player: records.player === "left" ? undefined : records.player, coming: undefined }
}

/** There is something to show of it. */
export function isHeardOf({ loading, debrid, choice }: ComingFilm): boolean {
    return !!(loading || debrid || choice)
}

/** Nobody knows yet how far it is. */
export function isSilent(film: ComingFilm): boolean {
    return (film.phase === "waiting" || film.phase === "asked") && !isHeardOf(film)
}

/** The user closes a player, and with it what that one has asked for. One without a film has been open for what comes. */
export function endsWithPlayer({ askedBy }: ComingFilm, isPlayerWaiting: boolean): boolean {
    return isPlayerWaiting || askedBy === "player"
}

/** A film that comes to the client's player is the one that this page has asked for. */
export function isExpected({ coming }: StreamRecords, from: PlaybackType | null | undefined): boolean {
    return !!coming?.askedBy && isMeant(coming, toFilmKind(from))
}

/** What the server has to stop for the film not to come. */
export function getRequestedStreams({ phase, kind }: ComingFilm): StreamKind[] {
    if (phase === "waiting" || kind === "file") return []
    return kind ? [kind] : STREAM_KINDS
}

/** Others' streams may be over. This page's own film may have come, or have failed. */
function loseTrack({ coming, player, playing, debrid }: StreamRecords): StreamRecords {
    const isUnsure = coming?.phase === "asked" || coming?.phase === "ready"
    return {
        player: player === "closed" ? undefined : player,
        coming: coming?.askedBy && (isUnsure ? { ...coming, phase: "missed" } : coming),
        playing: playing?.isOwn ? { ...playing, figures: undefined } : undefined,
        debrid,
    }
}

/** While nobody listened, the torrent has become ready for the client's player, which never got it. */
export function hasMissedTorrent({ coming, playing }: StreamRecords): boolean {
    return coming?.phase === "missed" && !coming.canLeave && playing?.origin === coming.origin && !!playing.figures
}

function followTorrent(records: StreamRecords, message: TorrentstreamStateMessage): StreamRecords {
    const { coming, playing } = records
    // The server hasn't stopped it yet.
    if (coming?.phase === "refused" && coming.kind === "torrent" && !playing) return records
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
            return load(records)
        case "status": {
            // Without a torrent that plays, they are those of the one that was on its way.
            const loaded = playing ? records : load(records)
            const next = coming?.phase === "missed" ? coming : loaded.coming
            return { ...loaded, coming: next, playing: { ...getPlaying(loaded), figures: message.data } }
        }
        case "stopped":
            if (isBetweenTorrents(records)) return { ...records, playing: undefined }
            if (coming?.endsTorrent) return { ...records, coming: { ...coming, endsTorrent: undefined } }
            return { ...end(records, "torrent"), playing: undefined }
        default:
            return records
    }
}

/** The next film of this page is on its way while another torrent plays. */
const isBetweenTorrents = ({ coming, playing }: StreamRecords): boolean =>
    !!coming?.askedBy && !!playing && coming.origin !== playing.origin

function followDebrid(records: StreamRecords, debrid: DebridStreamState): StreamRecords {
    switch (debrid.status) {
        case "downloading":
            return advance(records, "debrid", { debrid })
        case "started":
        case "ready":
            return isMeant(records.coming, "debrid") ? becomeReady(records, records.coming) : records
        case "failed":
            return isAboutAnother(records, debrid) ? records : end(records, "debrid")
        default:
            return records
    }
}

/** Devices can have a stream each. */
function isAboutAnother({ coming }: StreamRecords, { torrentName }: DebridStreamState): boolean {
    const known = coming?.debrid?.torrentName
    return !!known && !!torrentName && known !== torrentName
}

function followChoice(records: StreamRecords, choice: StreamAutoSelectStatus): StreamRecords {
    const { coming } = records
    const isChoosing = coming?.phase === "asked" || coming?.phase === "missed"
    if (coming && (!isChoosing || coming.kind === "file")) return records
    if (!choice.active) {
        // Whether a film follows is told by the next event.
        if (!coming?.kind) return { ...records, coming: undefined }
        // It is the end of the choice for the film before.
        if (!coming.choice) return records
    }
    return { ...records, coming: { ...(coming ?? beginElsewhere()), phase: "asked", choice } }
}

const STREAM_KINDS: StreamKind[] = ["torrent", "debrid"]

const beginElsewhere = (): ComingFilm => ({ phase: "asked", origin: {} })

function isMeant(coming: ComingFilm | undefined, kind: FilmKind): coming is ComingFilm {
    if (!coming || coming.phase === "waiting" || coming.phase === "refused") return false
    return coming.kind ? coming.kind === kind : kind !== "file"
}

function advance(records: StreamRecords, kind: StreamKind, news: Partial<ComingFilm>): StreamRecords {
    const { coming = beginElsewhere() } = records
    return isMeant(coming, kind) ? { ...records, coming: { ...coming, phase: "asked", kind, ...news } } : records
}

function end(records: StreamRecords, kind: StreamKind): StreamRecords {
    return isMeant(records.coming, kind) ? { ...records, coming: undefined } : records
}

/** Another device's goes on until the server has stopped it. */
function refuse(records: StreamRecords, coming: ComingFilm): StreamRecords {
    if (!coming.askedBy) return records
    const playing = records.playing?.origin === coming.origin ? undefined : records.playing
    if (coming.phase === "waiting") return { ...records, coming: undefined }
    if (records.player === "open") return { ...records, playing, player: "closed", coming: undefined }
    return { ...records, playing, coming: { ...toSilent(coming), phase: "refused" } }
}

/** What nobody wants any more finds it closed. */
function openPlayer(records: StreamRecords): StreamRecords {
    const { coming } = records
    if (coming?.phase === "refused") return { ...records, player: "closed", coming: undefined }
    if (!coming?.askedBy || coming.phase === "waiting") return { ...records, player: undefined }
    return { ...records, player: "open", coming: { ...coming, phase: toHeard(coming.phase) } }
}

const toHeard = (phase: ComingFilm["phase"]) => (phase === "missed" ? "asked" : phase)

const toSilent = ({ loading, debrid, choice, endsTorrent, ...film }: ComingFilm): ComingFilm => film

/** Another device's is none of this page's business any more. */
function becomeReady(records: StreamRecords, film: ComingFilm): StreamRecords {
    return { ...records, coming: film.askedBy && { ...toSilent(film), phase: "ready" } }
}

/** A torrent can be played. */
function load(records: StreamRecords): StreamRecords {
    const { coming } = records
    if (!isMeant(coming, "torrent") || coming.phase === "ready") return { ...records, playing: getPlaying(records) }
    const { origin, choice } = coming
    const playing: PlayingTorrent = { phase: "playing", origin, isOwn: !!coming.askedBy, choice }
    return { ...becomeReady(records, { ...coming, kind: "torrent" }), playing }
}

const getPlaying = ({ playing }: StreamRecords): PlayingTorrent =>
    playing ?? { phase: "playing", isOwn: false, origin: {} }

const toFilmKind = (from: PlaybackType | null | undefined): FilmKind =>
    STREAM_KINDS.find((kind) => kind === from) ?? "file"

/** The client's player has a film. */
function arrive(records: StreamRecords, from: PlaybackType | null | undefined): StreamRecords {
    const { coming } = records
    const kind = toFilmKind(from)
    if (isMeant(coming, kind)) return leaveComing(records, { ...coming, kind })
    return kind === "torrent" ? { ...records, playing: getPlaying(records) } : records
}

/** A player has the film, whatever the server has said of it before. */
function leaveComing(records: StreamRecords, { kind, origin, askedBy }: ComingFilm): StreamRecords {
    if (kind === "torrent") return { ...load(records), coming: undefined }
    return { ...records, coming: undefined, debrid: kind === "debrid" && askedBy ? origin : records.debrid }
}
