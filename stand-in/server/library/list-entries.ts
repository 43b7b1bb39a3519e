import type { AnilistDate } from "@/core/records/anime-media"
import type { EntryListData, ListStatus } from "@/core/records/list-entry"
import type { CatalogueWork } from "./catalogue"
import type { ListEntry } from "./media-records"
import type { Random } from "./random"

const HOURS_BETWEEN_EPISODES = 5 * 3_600_000

export const calendarDate = (date: Date) => ({
    year: date.getFullYear(),
    month: date.getMonth() + 1,
    day: date.getDate(),
})

export function makeListEntry(
    work: CatalogueWork,
    available: number,
    finished: boolean,
    start: Date,
    today: Date,
    random: Random,
): ListEntry | undefined {
    if (!work.illustrated && random.chance(0.08)) return undefined
    const status = work.illustrated?.list.status ?? listStatus(available, finished, random)
    const progress = work.illustrated?.list.progress ?? listProgress(status, available, random)
    const scored = status === "COMPLETED" || status === "DROPPED" || random.chance(0.3)
    const score = status === "PLANNING" || !scored ? 0 : random.integer(status === "DROPPED" ? 5 : 11, 20) * 5
    const span = today.getTime() - start.getTime()
    const started = new Date(start.getTime() + Math.max(0, span * random.between(0.05, 0.6)))
    const changed = new Date(started.getTime() + Math.max(0, span * random.between(0.05, 0.35)))
    // The list entries of media with hand-made pictures were changed recently, so that these media appear early in
    // "Continue watching".
    const updated = work.illustrated ? new Date(today.getTime() - (work.id % 100) * HOURS_BETWEEN_EPISODES) : changed
    return {
        status,
        progress: Math.min(progress, available),
        score: work.illustrated?.list.score ?? score,
        repeat: status === "REPEATING" || (status === "COMPLETED" && random.chance(0.08)) ? 1 : 0,
        ...(progress > 0 && { startedAt: calendarDate(started) }),
        ...(status === "COMPLETED" && { completedAt: calendarDate(updated) }),
        createdAt: Math.floor(started.getTime() / 1000),
        updatedAt: Math.floor(updated.getTime() / 1000),
    }
}

function listStatus(available: number, finished: boolean, random: Random): ListStatus {
    if (available === 0) return "PLANNING"
    if (!finished) return random.pick(["CURRENT", "CURRENT", "PLANNING", "PAUSED"])
    const share = random.next()
    if (share < 0.55) return "COMPLETED"
    if (share < 0.88) return "PLANNING"
    if (share < 0.92) return "CURRENT"
    if (share < 0.96) return "PAUSED"
    return share < 0.99 ? "DROPPED" : "REPEATING"
}

function listProgress(status: ListStatus, available: number, random: Random): number {
    if (status === "PLANNING") return 0
    if (status === "COMPLETED") return available
    return random.integer(available > 1 ? 1 : 0, available - 1)
}

export function localEpisodes(entry: ListEntry, available: number, random: Random): number {
    if (entry.status === "CURRENT" || entry.status === "REPEATING") {
        return Math.min(available, entry.progress + random.integer(0, 4))
    }
    return random.chance(entry.status === "COMPLETED" ? 0.7 : 0.3) ? available : 0
}

/** Converts a list entry to the server's format, in which dates are strings. */
export function condenseListEntry(entry: ListEntry | undefined): EntryListData | undefined {
    if (!entry) return undefined
    return { ...entry, startedAt: dateText(entry.startedAt), completedAt: dateText(entry.completedAt) }
}

function dateText(date: AnilistDate | null | undefined): string | undefined {
    if (!date?.year || !date.month) return undefined
    return new Date(Date.UTC(date.year, date.month - 1, date.day ?? 1)).toISOString()
}

interface ListedWork {
    listEntry?: ListEntry
}

/** True if the anime or manga is being watched or read, for the first time or again. */
export const isInProgress = ({ listEntry }: ListedWork) =>
    listEntry?.status === "CURRENT" || listEntry?.status === "REPEATING"

/** Changes the list entry, or creates one if the media is in none of the lists. */
export function editListEntry(work: ListedWork, changes: Partial<ListEntry>) {
    const now = Math.floor(Date.now() / 1000)
    const entry = work.listEntry ?? { status: "PLANNING", progress: 0, score: 0, repeat: 0, createdAt: now }
    work.listEntry = { ...entry, ...changes, updatedAt: now }
}

/**
 * Sets the progress, and marks the anime or manga as completed at its last episode or chapter. `total` is 0 or
 * undefined while the number of episodes or chapters is unknown.
 */
export function reachProgress(work: ListedWork, progress: number, total?: number | null) {
    const today = calendarDate(new Date())
    const isComplete = Boolean(total) && progress >= Number(total)
    const status = work.listEntry?.status === "REPEATING" ? "REPEATING" : "CURRENT"
    editListEntry(work, {
        progress,
        status: isComplete ? "COMPLETED" : status,
        startedAt: work.listEntry?.startedAt ?? today,
        ...(isComplete && { completedAt: today }),
    })
}
