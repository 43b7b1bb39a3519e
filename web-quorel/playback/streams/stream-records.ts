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
 * Who requested a video. "page": the user clicked in a page. "player": a player continued with the previous or next
 * video. "program": a playlist, or the countdown that follows a video in the media player on the server's machine.
 */
export type VideoRequester = "page" | "player" | "program"

/** Identifies one stream from its start to its end. Compared by reference. */
export type StreamOrigin = object

/** A requested video that no player has opened yet. */
export interface PendingVideo {
    origin: StreamOrigin
    /** Who requested the video in this tab, even before a reload. Undefined if another device requested it. */
    requestedBy?: VideoRequester
    /** True if the video may open in a player other than the built-in one. */
    opensInOtherPlayer?: boolean
    /** True if this torrent replaces one that was still loading, which the server may then report as stopped. */
    replacesTorrent?: boolean
    /** Names that the server may use for the video, known from the request. They identify a stream after a reload. */
    names?: string[]
    /**
     * "waiting": not requested from the server until earlier videos are out of the way, so no server event is about it.
     * "asked": the server prepares the video. "ready": a player can open it. "missed": server events about it may have
     * been missed. "refused": the user cancelled it, so no player may open for it.
     */
    phase: "waiting" | "asked" | "ready" | "missed" | "refused"
    /** Undefined while the server selects a torrent for another device. */
    kind?: VideoKind
    loading?: TorrentstreamLoadingData
    debrid?: DebridStreamState
    autoSelectStatus?: StreamAutoSelectStatus
}

export interface PlayingTorrent {
    origin: StreamOrigin
    phase: "playing"
    /** Whether this page requested the torrent. */
    isOwn: boolean
    figures?: TorrentstreamStatus | null
    /** Status of the server's selection that led to this torrent. */
    autoSelectStatus?: StreamAutoSelectStatus
}

export interface StreamRecords {
    coming?: PendingVideo
    /**
     * State of the built-in player while it waits for a video. "open": it waits for this page's video. "left": its
     * stream was replaced by the next video. "closed": the user closed it, so anything that the server still sends to
     * it is rejected.
     */
    player?: "open" | "left" | "closed"
    /** The torrent that is ready to play or playing. Its player may still be opening. */
    playing?: PlayingTorrent
    /** This page's last debrid stream that a player opened. The server sends no more events about it. */
    debrid?: StreamOrigin
}

type VideoStart = Pick<PendingVideo, "origin" | "opensInOtherPlayer" | "names"> & {
    kind: VideoKind
    requestedBy: VideoRequester
}

export type StreamEvent =
    | ({ type: "start" } & VideoStart)
    /** The next server event is about a stream that this page requested before a reload. */
    | { type: "recognised"; kind: StreamKind; names: string[] }
    /** Earlier videos are out of the way, so the request is sent to the server. */
    | { type: "asked" }
    /** The server accepted the request. */
    | { type: "answered"; origin: StreamOrigin }
    /** No event about the video arrived for a while. */
    | { type: "silence" }
    /** The video was stopped, failed to start or timed out. */
    | { type: "over"; origin: StreamOrigin }
    /** The user cancelled the video. */
    | { type: "refused"; origin: StreamOrigin }
    /**
     * The built-in player was opened by the server, closed by the user while it waited, failed to load its video, or
     * received it.
     */
    | { type: "player-opened" }
    | { type: "player-closed" }
    | { type: "player-failed" }
    | { type: "video"; from: PlaybackType | null | undefined }
    /** A player inside a page or an external player opened a video. */
    | { type: "video-elsewhere" }
    /** The connection to the server was lost or restored, so events may have been missed. */
    | { type: "connection-lost" }
    | { type: "torrentstream-state"; payload: TorrentstreamStateMessage }
    | { type: "debrid-stream-state"; payload: DebridStreamState }
    | { type: "stream-auto-select-status"; payload: StreamAutoSelectStatus }

export type ServerStreamEvent = Extract<StreamEvent, { payload: unknown }>

/**
 * Returns the records after an event. Server events are sent to all devices and don't identify the request that they
 * belong to.
 */
export function reduceStreamRecords(records: StreamRecords, event: StreamEvent): StreamRecords {
    const { coming } = records
    switch (event.type) {
        case "start":
            return start(records, event)
        case "recognised": {
            const { kind, names } = event
            const known = isEventAbout(coming, kind) ? coming : createPendingVideo()
            return { ...records, coming: { ...known, requestedBy: "page", kind, names } }
        }
        case "asked":
            return { ...records, coming: coming && { ...coming, phase: "asked" } }
        case "answered":
            // Only files become ready here. Streams have their own events for that.
            return coming?.origin === event.origin && coming.kind === "file" && coming.phase === "asked"
                ? becomeReady(records, coming)
                : records
        case "silence":
            return coming && isPreparingWithoutProgress(coming)
                ? { ...records, coming: { ...coming, loading: { state: "LOADING" } } }
                : records
        case "over":
            return coming?.origin === event.origin ? giveUp(records) : records
        case "refused":
            return coming?.origin === event.origin ? cancel(records, coming) : records
        case "player-opened":
            return openPlayer(records)
        case "player-closed":
            return { ...records, player: "closed" }
        case "player-failed":
            return records.player === "open" ? { ...records, player: undefined, coming: undefined } : records
        case "video":
            return arrive({ ...records, player: undefined }, event.from)
        case "video-elsewhere":
            return coming?.opensInOtherPlayer && coming.phase !== "waiting"
                ? removeOpenedVideo(records, coming)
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
    const { coming, player } = records
    const replacesTorrent = video.kind === "torrent" && !!coming?.requestedBy && isEventAbout(coming, "torrent")
    const left = coming?.kind === "file" ? undefined : "left"
    return {
        ...records,
        player: player === "open" ? left : player,
        coming: { phase: "waiting", ...video, ...(replacesTorrent && { replacesTorrent }) },
    }
}

/**
 * Removes the video. A player in the "left" state keeps waiting, because the server may never have started this video
 * and may still be loading the previous one.
 */
function giveUp(records: StreamRecords): StreamRecords {
    return { ...records, player: records.player === "left" ? undefined : records.player, coming: undefined }
}

export function hasProgress({ loading, debrid, autoSelectStatus }: PendingVideo): boolean {
    return !!(loading || debrid || autoSelectStatus)
}

/** Whether the video is still being prepared and has no progress to show. */
export function isPreparingWithoutProgress(video: PendingVideo): boolean {
    return (video.phase === "waiting" || video.phase === "asked") && !hasProgress(video)
}

/** Whether closing the player cancels the video, because the player requested the video or was waiting for it. */
export function endsWithPlayer({ requestedBy }: PendingVideo, isPlayerWaiting: boolean): boolean {
    return isPlayerWaiting || requestedBy === "player"
}

/**
 * Whether a video that the server opens in the built-in player counts as the one that this page requested. Only their
 * kinds are compared.
 */
export function isExpected({ coming }: StreamRecords, from: PlaybackType | null | undefined): boolean {
    return !!coming?.requestedBy && isEventAbout(coming, toVideoKind(from))
}

/** Returns the kinds of streams that the server must stop to cancel the video. */
export function getRequestedStreams({ phase, kind }: PendingVideo): StreamKind[] {
    if (phase === "waiting" || kind === "file") return []
    return kind ? [kind] : ALL_STREAM_KINDS
}

/**
 * Drops other devices' streams, which may have ended. This page's own video may have arrived or failed, so it's marked
 * as missed.
 */
function handleConnectionLoss({ coming, player, playing, debrid }: StreamRecords): StreamRecords {
    const isUnsure = coming?.phase === "asked" || coming?.phase === "ready"
    return {
        player: player === "closed" ? undefined : player,
        coming: coming?.requestedBy && (isUnsure ? { ...coming, phase: "missed" } : coming),
        playing: playing?.isOwn ? { ...playing, figures: undefined } : undefined,
        debrid,
    }
}

/** Whether this page's torrent became ready while events were missed, so the built-in player never received it. */
export function hasMissedTorrent({ coming, playing }: StreamRecords): boolean {
    return (
        coming?.phase === "missed" &&
        !coming.opensInOtherPlayer &&
        playing?.origin === coming.origin &&
        !!playing.figures
    )
}

function followTorrent(records: StreamRecords, message: TorrentstreamStateMessage): StreamRecords {
    const { coming, playing } = records
    // Ignore events of a cancelled torrent that the server hasn't stopped yet.
    if (coming?.phase === "refused" && coming.kind === "torrent" && !playing) return records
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
            const next = coming?.phase === "missed" ? coming : loaded.coming
            return { ...loaded, coming: next, playing: { ...getPlaying(loaded), figures: message.data } }
        }
        case "stopped":
            if (isBetweenTorrents(records)) return { ...records, playing: undefined }
            if (coming?.replacesTorrent) return { ...records, coming: { ...coming, replacesTorrent: undefined } }
            return { ...end(records, "torrent"), playing: undefined }
        default:
            return records
    }
}

/** Whether this page's next video is loading while another torrent still plays. */
const isBetweenTorrents = ({ coming, playing }: StreamRecords): boolean =>
    !!coming?.requestedBy && !!playing && coming.origin !== playing.origin

function followDebrid(records: StreamRecords, debrid: DebridStreamState): StreamRecords {
    switch (debrid.status) {
        case "downloading":
            return advance(records, "debrid", { debrid })
        case "started":
        case "ready":
            return isEventAbout(records.coming, "debrid") ? becomeReady(records, records.coming) : records
        case "failed":
            return isAboutAnother(records, debrid) ? records : end(records, "debrid")
        default:
            return records
    }
}

/** Whether the event is about another device's debrid stream: each device can have its own. */
function isAboutAnother({ coming }: StreamRecords, { torrentName }: DebridStreamState): boolean {
    const known = coming?.debrid?.torrentName
    return !!known && !!torrentName && known !== torrentName
}

function followAutoSelect(records: StreamRecords, autoSelectStatus: StreamAutoSelectStatus): StreamRecords {
    const { coming } = records
    const isSelecting = coming?.phase === "asked" || coming?.phase === "missed"
    if (coming && (!isSelecting || coming.kind === "file")) return records
    if (!autoSelectStatus.active) {
        // Another device's selection has ended. Only the next event reveals whether a stream follows.
        if (!coming?.kind) return { ...records, coming: undefined }
        // The selection that ended was the previous video's.
        if (!coming.autoSelectStatus) return records
    }
    return { ...records, coming: { ...(coming ?? createPendingVideo()), phase: "asked", autoSelectStatus } }
}

const ALL_STREAM_KINDS: StreamKind[] = ["torrent", "debrid"]

const createPendingVideo = (): PendingVideo => ({ phase: "asked", origin: {} })

/** Whether a server event about a stream or file of this kind can be about the video. */
function isEventAbout(coming: PendingVideo | undefined, kind: VideoKind): coming is PendingVideo {
    if (!coming || coming.phase === "waiting" || coming.phase === "refused") return false
    return coming.kind ? coming.kind === kind : kind !== "file"
}

function advance(records: StreamRecords, kind: StreamKind, news: Partial<PendingVideo>): StreamRecords {
    const { coming = createPendingVideo() } = records
    return isEventAbout(coming, kind) ? { ...records, coming: { ...coming, phase: "asked", kind, ...news } } : records
}

function end(records: StreamRecords, kind: StreamKind): StreamRecords {
    return isEventAbout(records.coming, kind) ? { ...records, coming: undefined } : records
}

/** Marks this page's video as cancelled. Another device's video stays until the server has stopped it. */
function cancel(records: StreamRecords, coming: PendingVideo): StreamRecords {
    if (!coming.requestedBy) return records
    const playing = records.playing?.origin === coming.origin ? undefined : records.playing
    if (coming.phase === "waiting") return { ...records, coming: undefined }
    if (records.player === "open") return { ...records, playing, player: "closed", coming: undefined }
    return { ...records, playing, coming: { ...withoutProgress(coming), phase: "refused" } }
}

/** Records that the built-in player opened. If the user has cancelled its video, the player counts as closed. */
function openPlayer(records: StreamRecords): StreamRecords {
    const { coming } = records
    if (coming?.phase === "refused") return { ...records, player: "closed", coming: undefined }
    if (!coming?.requestedBy || coming.phase === "waiting") return { ...records, player: undefined }
    return { ...records, player: "open", coming: { ...coming, phase: endMissedPhase(coming.phase) } }
}

const endMissedPhase = (phase: PendingVideo["phase"]) => (phase === "missed" ? "asked" : phase)

const withoutProgress = ({
    loading,
    debrid,
    autoSelectStatus,
    replacesTorrent,
    ...video
}: PendingVideo): PendingVideo => video

/**
 * Marks this page's video as ready. Another device's video is removed, because this page doesn't handle it any further.
 */
function becomeReady(records: StreamRecords, video: PendingVideo): StreamRecords {
    return { ...records, coming: video.requestedBy && { ...withoutProgress(video), phase: "ready" } }
}

/** Records that a torrent is ready to play. */
function markTorrentReady(records: StreamRecords): StreamRecords {
    const { coming } = records
    if (!isEventAbout(coming, "torrent") || coming.phase === "ready")
        return { ...records, playing: getPlaying(records) }
    const { origin, autoSelectStatus } = coming
    const playing: PlayingTorrent = { phase: "playing", origin, isOwn: !!coming.requestedBy, autoSelectStatus }
    return { ...becomeReady(records, { ...coming, kind: "torrent" }), playing }
}

const getPlaying = ({ playing }: StreamRecords): PlayingTorrent =>
    playing ?? { phase: "playing", isOwn: false, origin: {} }

const toVideoKind = (from: PlaybackType | null | undefined): VideoKind =>
    ALL_STREAM_KINDS.find((kind) => kind === from) ?? "file"

/** Records that the built-in player has received a video. */
function arrive(records: StreamRecords, from: PlaybackType | null | undefined): StreamRecords {
    const { coming } = records
    const kind = toVideoKind(from)
    if (isEventAbout(coming, kind)) return removeOpenedVideo(records, { ...coming, kind })
    return kind === "torrent" ? { ...records, playing: getPlaying(records) } : records
}

/**
 * Removes the pending video, because a player has opened it. A torrent is recorded as playing, even if the server never
 * reported it as ready.
 */
function removeOpenedVideo(records: StreamRecords, { kind, origin, requestedBy }: PendingVideo): StreamRecords {
    if (kind === "torrent") return { ...markTorrentReady(records), coming: undefined }
    return { ...records, coming: undefined, debrid: kind === "debrid" && requestedBy ? origin : records.debrid }
}
