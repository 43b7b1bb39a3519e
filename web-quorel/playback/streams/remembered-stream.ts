import { atom } from "jotai"
import { isRecord, isText } from "@/core/state/stored-values"
import type { StreamKind } from "./stream-kinds"
import { type ComingFilm, followStreams, type ServerStreamEvent } from "./stream-records"

/** A stream that this tab had asked for when its page was loaded anew, and of which nothing was heard since. */
export interface RememberedStream {
    kind: StreamKind
    /** What the server may call it: it doesn't tell whose stream it speaks of. */
    names: string[]
    /** In milliseconds since 1970. Later, a stream of these names is one that another device has asked for. */
    until: number
    /** Another film was chosen meanwhile. */
    isReplaced?: boolean
}

export const rememberedStreamAtom = atom<RememberedStream | undefined>(undefined)

const STORAGE_KEY = "tov-asked-stream"
const REMEMBERED_FOR = 20_000

export function rememberStream(kind: StreamKind, film: ComingFilm): RememberedStream {
    return { kind, names: [...(film.names ?? []), ...getNames(film)], until: Date.now() + REMEMBERED_FOR }
}

/** Whether the server tells of this stream; undefined while that is open. */
export function isAbout({ kind, names, until }: RememberedStream, event: ServerStreamEvent): boolean | undefined {
    if (Date.now() > until) return false
    const film: ComingFilm = { phase: "asked", askedBy: "page", origin: {}, kind, choice: {} }
    const { coming } = followStreams({ coming: film }, event)
    if (coming?.phase !== "asked") return false
    const given = getNames(coming)
    if (given.some((name) => names.includes(name))) return true
    // There is one stream of a kind at a time, but of which kind it is isn't told while the server chooses a torrent.
    return given.length > 0 && event.type !== "stream-auto-select-status" ? false : undefined
}

/** What the server calls an episode while it chooses the torrent. */
export const nameEpisode = (title: string, episode: number) => `${title} ${episode}`

function getNames({ loading, debrid, choice }: Partial<ComingFilm>): string[] {
    const { mediaTitle, episode, candidates } = choice ?? {}
    return [
        loading?.torrentBeingLoaded,
        debrid?.torrentName,
        mediaTitle && episode != null && nameEpisode(mediaTitle, episode),
        ...(candidates ?? []).map(({ name }) => name),
    ].filter((name): name is string => !!name)
}

/** Only for the page that comes next in this tab: a tab that is duplicated later copies the storage. */
export function leaveStream(stream: RememberedStream | undefined): void {
    try {
        sessionStorage.setItem(STORAGE_KEY, JSON.stringify(stream ?? null))
    } catch {}
}

export function takeLeftStream(): RememberedStream | undefined {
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
