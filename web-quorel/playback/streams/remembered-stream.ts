import { atom } from "jotai"
import { isRecord, isText } from "@/core/state/stored-values"
import type { StreamKind } from "./stream-kinds"
import { type PendingVideo, reduceStreamRecords, type ServerStreamEvent } from "./stream-records"

/** A stream that this tab requested before the page was reloaded, and that the server may still be preparing. */
export interface RememberedStream {
    kind: StreamKind
    /**
     * Names of the torrent or the episode. Server events that contain one of these names are assumed to be about this
     * stream, because events don't identify the device that requested it.
     */
    names: string[]
    /** Timestamp in ms after which server events are no longer assumed to be about this stream. */
    until: number
    /**
     * True if this page has requested a video of another kind since the reload. This stream is then stopped when an
     * event about it arrives.
     */
    isReplaced?: boolean
}

export const rememberedStreamAtom = atom<RememberedStream | undefined>(undefined)

const STORAGE_KEY = "tov-asked-stream"
const REMEMBERED_FOR = 20_000

export function toRememberedStream(kind: StreamKind, video: PendingVideo): RememberedStream {
    return { kind, names: [...(video.names ?? []), ...getNames(video)], until: Date.now() + REMEMBERED_FOR }
}

/**
 * Returns whether the event is about the stream. False means that the stream can be forgotten. Undefined means that a
 * later event must decide.
 */
export function recognizeStream(
    { kind, names, until }: RememberedStream,
    event: ServerStreamEvent,
): boolean | undefined {
    if (Date.now() > until) return false
    const video: PendingVideo = { phase: "requested", requestedBy: "page", identity: {}, kind, autoSelectStatus: {} }
    const { pending } = reduceStreamRecords({ pending: video }, event)
    if (pending?.phase !== "requested") return false
    const given = getNames(pending)
    if (given.some((name) => names.includes(name))) return true
    // If the event names another stream, forget this one, because the server is assumed to have only one stream of each
    // kind. Auto-select events don't contain the kind, so wait for the next event.
    return given.length > 0 && event.type !== "stream-auto-select-status" ? false : undefined
}

/** Returns the name that identifies a stream while the server is still selecting its torrent. */
export const nameEpisode = (title: string, episode: number) => `${title} ${episode}`

function getNames({ loading, debrid, autoSelectStatus }: Partial<PendingVideo>): string[] {
    const { mediaTitle, episode, candidates } = autoSelectStatus ?? {}
    return [
        loading?.torrentBeingLoaded,
        debrid?.torrentName,
        mediaTitle && episode != null && nameEpisode(mediaTitle, episode),
        ...(candidates ?? []).map(({ name }) => name),
    ].filter((name): name is string => !!name)
}

/**
 * Stores the stream, so that the page can recognize it after a reload. Call this only when the page unloads: a
 * duplicated tab copies the session storage, and would otherwise treat the stream as its own.
 */
export function storeStreamForReload(stream: RememberedStream | undefined): void {
    try {
        sessionStorage.setItem(STORAGE_KEY, JSON.stringify(stream ?? null))
    } catch {}
}

export function takeStoredStream(): RememberedStream | undefined {
    try {
        const stored: unknown = JSON.parse(sessionStorage.getItem(STORAGE_KEY) ?? "null")
        sessionStorage.removeItem(STORAGE_KEY)
        return isStream(stored) ? stored : undefined
    } catch {
        return undefined
    }
}

function isStream(stored: unknown): stored is RememberedStream {
    if (!isRecord(stored)) return false
    const { kind, names, until } = stored
    const isKind = kind === "torrent" || kind === "debrid"
    return isKind && Array.isArray(names) && names.every(isText) && typeof until === "number"
}
