import type { MangaLatestChapterNumber, MangaLatestChapterNumbersMap } from "@/core/records/manga"
import type { MangaEntryFilter, MangaEntryProviders } from "./manga-preferences"

/** The filter in force for each manga. */
export type StoredMangaFilters = { [mediaId: string]: MangaEntryFilter }

export interface MangaUnreadChapterCount {
    /** False when the manga's provider has told nothing about its chapters. */
    known: boolean
    latest: number | null
    unread: number
}

const UNKNOWN: MangaUnreadChapterCount = { known: false, latest: null, unread: 0 }

/** Counts against the chapters that the chosen provider has in the chosen language and scanlations. */
export function getMangaUnreadChapterCount(
    mediaId: number | null | undefined,
    progress: number,
    latestChapterNumbers: MangaLatestChapterNumbersMap,
    storedProviders: MangaEntryProviders,
    storedFilters: StoredMangaFilters,
): MangaUnreadChapterCount {
    const provider = mediaId && storedProviders[mediaId]
    if (!provider) return UNKNOWN

    const offered = (latestChapterNumbers[mediaId] ?? []).filter(
        (chapter) => chapter.provider === provider && passesFilter(chapter, storedFilters[mediaId]),
    )
    if (offered.length === 0) return UNKNOWN

    const latest = Math.max(0, ...offered.map(({ number }) => number ?? Number.NaN))
    if (!Number.isFinite(latest)) return UNKNOWN
    // A split chapter's number has a fraction, whose difference would have a dozen decimals.
    const unread = Math.round((latest - progress) * 100) / 100
    return { known: true, latest, unread: Math.max(0, unread) }
}

function passesFilter(chapter: MangaLatestChapterNumber, filter: MangaEntryFilter | undefined): boolean {
    const scanlators = filter?.scanlators.filter(Boolean) ?? []
    if (filter?.language && chapter.language !== filter.language) return false
    return scanlators.length === 0 || scanlators.includes(chapter.scanlator ?? "")
}
