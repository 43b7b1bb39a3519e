import type { DebridStreamState } from "@/core/records/debrid"
import type { PlaybackType } from "@/core/records/playback-info"
import type {
    StreamAutoSelectStatus,
    TorrentstreamLoadingData,
    TorrentstreamStateMessage,
    TorrentstreamStatus,
} from "@/core/records/torrent-stream"
import type { StreamKind } from "./stream-kinds"

export type VideoKind = StreamKind | "file"

/**
 * Where a video was requested. "page": by the user in a page. "player": in a player. "program": by a playlist or by the
 * countdown to the next episode.
 */
export type VideoRequester = "page" | "player" | "program"

/** Identifies one video from its request to its end. Compared by reference. */
export type VideoIdentity = object

/** A requested video that no player has opened yet. */
export interface PendingVideo {
    identity: VideoIdentity
    /** Undefined if another tab or device requested the video. */
    requestedBy?: VideoRequester
    /** True if the video may open in a player other than the built-in one. */
    opensInOtherPlayer?: boolean
    /**
     * True if this torrent replaced one that hadn't opened yet. The next "stopped" event is then assumed to be about
     * the replaced torrent.
     */
    replacesTorrent?: boolean
    /** Names of the torrent or the episode, by which the stream is recognized in server events after a reload. */
    names?: string[]
    /**
     * "waiting": not requested from the server yet, so server events can't be about the video. "requested": the server
     * prepares the video. "ready": a player can open it. "missed": server events about it may have been missed.
     * "cancelled": the user cancelled it, so no player may open for it.
     */
    phase: "waiting" | "requested" | "ready" | "missed" | "cancelled"
    /** Undefined for another device's stream until an event reveals its kind. */
    kind?: VideoKind
    loading?: TorrentstreamLoadingData
    debrid?: DebridStreamState
    autoSelectStatus?: StreamAutoSelectStatus
}

export interface PlayingTorrent {
    identity: VideoIdentity
    phase: "playing"
    /** Whether this page requested the torrent. */
    isOwn: boolean
    figures?: TorrentstreamStatus | null
    /** Latest status of the automatic selection that resulted in this torrent. */
    autoSelectStatus?: StreamAutoSelectStatus
}

export interface StreamRecords {
    pending?: PendingVideo
    /**
     * State of the built-in player before a video arrives. "open": it waits for the video that this page requested.
     * "replaced": it waits for a stream, but this page has requested another video since. "closed": the user closed it
     * or canceled its video, so a video that still arrives is rejected.
     */
    player?: "open" | "replaced" | "closed"
    /** The torrent that is ready to play or playing. Its player may still be opening. */
    playing?: PlayingTorrent
    /**
     * This page's last debrid stream that a player opened. Kept so that the user can still confirm a stop dialog that
     * was opened earlier.
     */
    debrid?: VideoIdentity
}

type VideoStart = Pick<PendingVideo, "identity" | "opensInOtherPlayer" | "names"> & {
    kind: VideoKind
    requestedBy: VideoRequester
}

export type StreamEvent =
    | ({ type: "start" } & VideoStart)
    /** The next server event is about a stream that this page requested before a reload. */
    | { type: "recognized"; kind: StreamKind; names: string[] }
    /** The request for the pending video is being sent to the server. */
    | { type: "requested" }
    /** The server accepted the request. */
    | { type: "accepted"; identity: VideoIdentity }
    /** No event about the video arrived for a while. */
    | { type: "silence" }
    /** The video was stopped, failed to start or timed out. */
    | { type: "over"; identity: VideoIdentity }
    /** The user cancelled the video. */
    | { type: "cancelled"; identity: VideoIdentity }
    /** The server opened the built-in player. */
    | { type: "player-opened" }
    /** The user closed the built-in player while it waited for a video. */
    | { type: "player-closed" }
    | { type: "player-failed" }
    /** The built-in player received a video. */
    | { type: "video"; from: PlaybackType | null | undefined }
    /** A video opened in a player other than the built-in one. */
    | { type: "video-elsewhere" }
    /** Server events may have been missed because of a connection loss. Also sent when the connection is restored. */
    | { type: "connection-lost" }
    | { type: "torrentstream-state"; payload: TorrentstreamStateMessage }
    | { type: "debrid-stream-state"; payload: DebridStreamState }
    | { type: "stream-auto-select-status"; payload: StreamAutoSelectStatus }

export type ServerStreamEvent = Extract<StreamEvent, { payload: unknown }>

/**
 * Returns the records after an event. Server events don't identify the request that they belong to, so the records
 * decide which video an event is about.
 */
export function reduceStreamRecords(records: StreamRecords, event: StreamEvent): StreamRecords {
    const { pending } = records
    switch (event.type) {
        case "start":
            return start(records, event)
        case "recognized": {
            const { kind, names } = event
            const known = isEventAbout(pending, kind) ? pending : createPendingVideo()
            return { ...records, pending: { ...known, requestedBy: "page", kind, names } }
        }
        case "requested":
            return { ...records, pending: pending && { ...pending, phase: "requested" } }
        case "accepted":
            // Only files are ready as soon as the server accepts the request. Streams are reported as ready by other
            // events.
            return pending?.identity === event.identity && pending.kind === "file" && pending.phase === "requested"
                ? becomeReady(records, pending)
                : records
        case "silence":
            return pending && isPreparingWithoutProgress(pending)
                ? { ...records, pending: { ...pending, loading: { state: "LOADING" } } }
                : records
        case "over":
            return pending?.identity === event.identity ? giveUp(records) : records
        case "cancelled":
            return pending?.identity === event.identity ? cancel(records, pending) : records
        case "player-opened":
            return openPlayer(records)
        case "player-closed":
            return { ...records, player: "closed" }
        case "player-failed":
            return records.player === "open" ? { ...records, player: undefined, pending: undefined } : records
        case "video":
            return arrive({ ...records, player: undefined }, event.from)
        case "video-elsewhere":
            return pending?.opensInOtherPlayer && pending.phase !== "waiting"
                ? removeOpenedVideo(records, pending)
                : records
        case "connection-lost":
            return handleConnectionLoss(records)
        case "torrentstream-state":
            return followTorrent(records, event.payload)
        case "debrid-stream-state":
            return followDebrid(records, event.payload)
        case "stream-auto-select-status":
            return followAutoSelect(records, event.payload)
    }
}

function start(records: StreamRecords, { type: _, ...video }: Extract<StreamEvent, { type: "start" }>): StreamRecords {
    const { pending, player } = records
    const replacesTorrent = video.kind === "torrent" && !!pending?.requestedBy && isEventAbout(pending, "torrent")
    const replaced = pending?.kind === "file" ? undefined : "replaced"
    return {
        ...records,
        player: player === "open" ? replaced : player,
        pending: { phase: "waiting", ...video, ...(replacesTorrent && { replacesTorrent }) },
    }
}

/**
 * Removes the pending video. A player that waited for the previous stream stays open, because the server may still be
 * loading that stream.
 */
function giveUp(records: StreamRecords): StreamRecords {
    return { ...records, player: records.player === "replaced" ? undefined : records.player, pending: undefined }
}

export function hasProgress({ loading, debrid, autoSelectStatus }: PendingVideo): boolean {
    return !!(loading || debrid || autoSelectStatus)
}

/** Whether the video is still being prepared and has no progress to show. */
export function isPreparingWithoutProgress(video: PendingVideo): boolean {
    return (video.phase === "waiting" || video.phase === "requested") && !hasProgress(video)
}

/** Whether closing the player cancels the video. True if the player requested the video or was waiting for it. */
export function endsWithPlayer({ requestedBy }: PendingVideo, isPlayerWaiting: boolean): boolean {
    return isPlayerWaiting || requestedBy === "player"
}

/**
 * Whether a video that the server opens in the built-in player can be the one that this page requested. Compares only
 * their kinds.
 */
export function isExpected({ pending }: StreamRecords, from: PlaybackType | null | undefined): boolean {
    return !!pending?.requestedBy && isEventAbout(pending, toVideoKind(from))
}

/** Returns the kinds of streams that the server must stop to cancel the video. */
export function getRequestedStreams({ phase, kind }: PendingVideo): StreamKind[] {
    if (phase === "waiting" || kind === "file") return []
    return kind ? [kind] : ALL_STREAM_KINDS
}

/**
 * Removes other devices' streams, and marks this page's requested video as "missed", because events about them may have
 * been missed.
 */
function handleConnectionLoss({ pending, player, playing, debrid }: StreamRecords): StreamRecords {
    const isUnsure = pending?.phase === "requested" || pending?.phase === "ready"
    return {
        player: player === "closed" ? undefined : player,
        pending: pending?.requestedBy && (isUnsure ? { ...pending, phase: "missed" } : pending),
        playing: playing?.isOwn ? { ...playing, figures: undefined } : undefined,
        debrid,
    }
}

/** Whether this page's torrent is ready, but the event that opens it in the built-in player may have been missed. */
export function hasMissedTorrent({ pending, playing }: StreamRecords): boolean {
    return (
        pending?.phase === "missed" &&
        !pending.opensInOtherPlayer &&
        playing?.identity === pending.identity &&
        !!playing.figures
    )
}

function followTorrent(records: StreamRecords, message: TorrentstreamStateMessage): StreamRecords {
    const { pending, playing } = records
    // Ignore events about a cancelled torrent that the server hasn't stopped yet.
    if (pending?.phase === "cancelled" && pending.kind === "torrent" && !playing) return records
    switch (message.state) {
        case "loading":
            // A message without data means that loading has just begun, so reset the progress.
            return advance(
                records,
                "torrent",
                message.data ? { loading: message.data } : { loading: undefined, autoSelectStatus: undefined },
            )
        case "loading-failed":
            return end(records, "torrent")
        case "loaded":
        case "started-playing":
            return markTorrentReady(records)
        case "status": {
            // If no torrent was playing, the status is about the one that was loading.
            const loaded = playing ? records : markTorrentReady(records)
            const next = pending?.phase === "missed" ? pending : loaded.pending
            return { ...loaded, pending: next, playing: { ...getPlaying(loaded), figures: message.data } }
        }
        case "stopped":
            if (isBetweenTorrents(records)) return { ...records, playing: undefined }
            if (pending?.replacesTorrent) return { ...records, pending: { ...pending, replacesTorrent: undefined } }
            return { ...end(records, "torrent"), playing: undefined }
        default:
            return records
    }
}

/** Whether this page's next video is loading while another torrent still plays. */
const isBetweenTorrents = ({ pending, playing }: StreamRecords): boolean =>
    !!pending?.requestedBy && !!playing && pending.identity !== playing.identity

function followDebrid(records: StreamRecords, debrid: DebridStreamState): StreamRecords {
    switch (debrid.status) {
        case "downloading":
            return advance(records, "debrid", { debrid })
        case "started":
        case "ready":
            return isEventAbout(records.pending, "debrid") ? becomeReady(records, records.pending) : records
        case "failed":
            return isAboutAnother(records, debrid) ? records : end(records, "debrid")
        default:
            return records
    }
}

/** Whether the event names a debrid stream other than the pending one. */
function isAboutAnother({ pending }: StreamRecords, { torrentName }: DebridStreamState): boolean {
    const known = pending?.debrid?.torrentName
    return !!known && !!torrentName && known !== torrentName
}

function followAutoSelect(records: StreamRecords, autoSelectStatus: StreamAutoSelectStatus): StreamRecords {
    const { pending } = records
    const isSelecting = pending?.phase === "requested" || pending?.phase === "missed"
    if (pending && (!isSelecting || pending.kind === "file")) return records
    if (!autoSelectStatus.active) {
        // Another device's torrent selection has ended. If a stream follows, its first event records it.
        if (!pending?.kind) return { ...records, pending: undefined }
        // The selection that ended was the previous video's.
        if (!pending.autoSelectStatus) return records
    }
    return { ...records, pending: { ...(pending ?? createPendingVideo()), phase: "requested", autoSelectStatus } }
}

const ALL_STREAM_KINDS: StreamKind[] = ["torrent", "debrid"]

const createPendingVideo = (): PendingVideo => ({ phase: "requested", identity: {} })

/** Whether a server event about a stream or file of this kind can be about the video. */
function isEventAbout(pending: PendingVideo | undefined, kind: VideoKind): pending is PendingVideo {
    if (!pending || pending.phase === "waiting" || pending.phase === "cancelled") return false
    return pending.kind ? pending.kind === kind : kind !== "file"
}

function advance(records: StreamRecords, kind: StreamKind, news: Partial<PendingVideo>): StreamRecords {
    const { pending = createPendingVideo() } = records
    return isEventAbout(pending, kind)
        ? { ...records, pending: { ...pending, phase: "requested", kind, ...news } }
        : records
}

function end(records: StreamRecords, kind: StreamKind): StreamRecords {
    return isEventAbout(records.pending, kind) ? { ...records, pending: undefined } : records
}

/** Cancels this page's video. Another device's video stays until the server has stopped it. */
function cancel(records: StreamRecords, pending: PendingVideo): StreamRecords {
    if (!pending.requestedBy) return records
    const playing = records.playing?.identity === pending.identity ? undefined : records.playing
    if (pending.phase === "waiting") return { ...records, pending: undefined }
    if (records.player === "open") return { ...records, playing, player: "closed", pending: undefined }
    return { ...records, playing, pending: { ...withoutProgress(pending), phase: "cancelled" } }
}

/** Records that the built-in player opened. If the user has cancelled its video, the player counts as closed. */
function openPlayer(records: StreamRecords): StreamRecords {
    const { pending } = records
    if (pending?.phase === "cancelled") return { ...records, player: "closed", pending: undefined }
    if (!pending?.requestedBy || pending.phase === "waiting") return { ...records, player: undefined }
    return { ...records, player: "open", pending: { ...pending, phase: endMissedPhase(pending.phase) } }
}

const endMissedPhase = (phase: PendingVideo["phase"]) => (phase === "missed" ? "requested" : phase)

const withoutProgress = ({
    loading,
    debrid,
    autoSelectStatus,
    replacesTorrent,
    ...video
}: PendingVideo): PendingVideo => video

/** Marks the video as ready if this page requested it, otherwise removes it. */
function becomeReady(records: StreamRecords, video: PendingVideo): StreamRecords {
    return { ...records, pending: video.requestedBy && { ...withoutProgress(video), phase: "ready" } }
}

function markTorrentReady(records: StreamRecords): StreamRecords {
    const { pending } = records
    if (!isEventAbout(pending, "torrent") || pending.phase === "ready")
        return { ...records, playing: getPlaying(records) }
    const { identity, autoSelectStatus } = pending
    const playing: PlayingTorrent = { phase: "playing", identity, isOwn: !!pending.requestedBy, autoSelectStatus }
    return { ...becomeReady(records, { ...pending, kind: "torrent" }), playing }
}

const getPlaying = ({ playing }: StreamRecords): PlayingTorrent =>
    playing ?? { phase: "playing", isOwn: false, identity: {} }

const toVideoKind = (from: PlaybackType | null | undefined): VideoKind =>
    ALL_STREAM_KINDS.find((kind) => kind === from) ?? "file"

/** Records that the built-in player has received a video. */
function arrive(records: StreamRecords, from: PlaybackType | null | undefined): StreamRecords {
    const { pending } = records
    const kind = toVideoKind(from)
    if (isEventAbout(pending, kind)) return removeOpenedVideo(records, { ...pending, kind })
    return kind === "torrent" ? { ...records, playing: getPlaying(records) } : records
}

/**
 * Removes the pending video, because a player has opened it. A torrent is recorded as playing, even if the server never
 * reported it as ready.
 */
function removeOpenedVideo(records: StreamRecords, { kind, identity, requestedBy }: PendingVideo): StreamRecords {
    if (kind === "torrent") return { ...markTorrentReady(records), pending: undefined }
    return { ...records, pending: undefined, debrid: kind === "debrid" && requestedBy ? identity : records.debrid }
}
