import type { MangaLatestChapterNumber, MangaLatestChapterNumbersMap } from "@/core/records/manga"
import type { MangaEntryFilter, MangaEntryProviders } from "./manga-preferences"

/** The active filter of each manga, by media ID. */
export type ActiveMangaFilters = { [mediaId: string]: MangaEntryFilter }

export interface MangaUnreadChapterCount {
    /** False if the latest chapter isn't known, for example because none matches the filter. */
    known: boolean
    latest: number | null
    unread: number
}

const UNKNOWN: MangaUnreadChapterCount = { known: false, latest: null, unread: 0 }

/**
 * Estimates the number of unread chapters from the user's progress and the latest chapter that matches the manga's
 * provider and filter.
 */
export function getMangaUnreadChapterCount(
    mediaId: number | null | undefined,
    progress: number,
    latestChapterNumbers: MangaLatestChapterNumbersMap,
    storedProviders: MangaEntryProviders,
    storedFilters: ActiveMangaFilters,
): MangaUnreadChapterCount {
    const provider = mediaId && storedProviders[mediaId]
    if (!provider) return UNKNOWN

    const offered = (latestChapterNumbers[mediaId] ?? []).filter(
        (chapter) => chapter.provider === provider && passesFilter(chapter, storedFilters[mediaId]),
    )
    if (offered.length === 0) return UNKNOWN

    const latest = Math.max(0, ...offered.map(({ number }) => number ?? Number.NaN))
    if (!Number.isFinite(latest)) return UNKNOWN
    // Round the difference, because decimal chapter numbers such as 10.2 cause floating-point errors.
    const unread = Math.round((latest - progress) * 100) / 100
    return { known: true, latest, unread: Math.max(0, unread) }
}

function passesFilter(chapter: MangaLatestChapterNumber, filter: MangaEntryFilter | undefined): boolean {
    const scanlators = filter?.scanlators.filter(Boolean) ?? []
    if (filter?.language && chapter.language !== filter.language) return false
    return scanlators.length === 0 || scanlators.includes(chapter.scanlator ?? "")
}
