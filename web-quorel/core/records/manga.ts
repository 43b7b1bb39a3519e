import type { AnilistMediaDetails } from "./anilist-details"
import type { AnimeMedia } from "./anime-media"
import type { EntryListData, ListStatus } from "./list-entry"
import type { OrOther, Received } from "./received"

/** A manga as AniList describes it. */
export type MangaMedia = AnimeMedia &
    Received<{
        /** Absent or 0 while nobody knows how many there will be. */
        chapters: number
    }>

export type MangaCollectionEntry = Received<{
    mediaId: number
    media: MangaMedia
    listData: EntryListData
}>

export type MangaCollectionList = Received<{
    type: ListStatus
    status: ListStatus
    entries: (MangaCollectionEntry | null)[]
}>

export type MangaCollection = Received<{
    lists: MangaCollectionList[]
}>

export type MangaEntry = Received<{
    mediaId: number
    media: MangaMedia
    /** Absent when the manga is in none of the user's lists. */
    listData: EntryListData
}>

export type MangaEntryDetails = AnilistMediaDetails<MangaMedia>

export type MangaChapter = Received<{
    /** The provider's id, unique within the container. */
    id: string
    /** The number as text, such as "12.5". */
    chapter: string
    title: string
    provider: string
    scanlator: string
    language: string
}>

/** A manga's chapters at one provider. */
export type ChapterContainer = Received<{
    mediaId: number
    provider: string
    /** From the first to the last. */
    chapters: MangaChapter[]
}>

export type MangaPage = Received<{
    url: string
    /** The page's place in the chapter. */
    index: number
    /** What a request of `url` must send. */
    headers: { [name: string]: string }
}>

export type PageContainer = Received<{
    pages: MangaPage[]
    /** In pixels, by the page's index; empty when the provider can't tell. */
    pageDimensions: { [index: string]: Received<{ width: number; height: number }> }
    /** The pages come from the server's downloaded copy. */
    isDownloaded: boolean
}>

/** The highest chapter that a provider has in one language and scanlation. */
export type MangaLatestChapterNumber = Received<{
    provider: string
    language: string
    scanlator: string
    number: number
}>

export type MangaLatestChapterNumbersMap = { [mediaId: string]: MangaLatestChapterNumber[] }

/** The user's own match of a manga with one of a provider's. */
export type MangaMapping = Received<{
    /** The provider's id. */
    mangaId: string
}>

export type MangaSearchResult = Received<{
    /** The provider's id. */
    id: string
    title: string
    year: number
    image: string
    /** What a request of `image` must send. */
    imageHeaders: { [name: string]: string }
}>

export type MangaMappingPreview = Received<{
    /** Distinct chapters. */
    chapterCount: number
    latest: string
    languages: string[]
    scanlators: string[]
}>

export type MangaSourceRefreshMode =
    /** Refreshes the sources that were chosen before. */
    | "refresh_selected"
    /** Searches every provider for manga without a source. */
    | "find_missing"
    | "refresh_and_find"
    /** Compares every provider; a chosen source may change. */
    | "reevaluate_all"

export type MangaSourceRefreshIssue = Received<{
    mediaId: number
    title: string
    kind: "not_found" | "provider_error"
    providers: string[]
}>

/** The refresh of the whole library's sources. */
export type MangaSourceRefreshJob = Received<{
    id: string
    /** "stopping": a stop was asked for, and the current request still runs. */
    status: "running" | "stopping" | "completed" | "cancelled" | "failed"
    mode: MangaSourceRefreshMode
    /** Any other stage searches the installed providers. */
    stage: OrOther<"refreshing">
    current: number
    total: number
    error: string
    result: Received<{
        refreshed: number
        found: number
        replaced: number
        notFound: number
        failed: number
        issues: MangaSourceRefreshIssue[]
    }>
}>

export type MangaProviderFilters = Received<{
    scanlators: string[]
    /** Empty for all. */
    language: string
}>

export type MangaPreferenceEntry = Received<{
    /** Empty when none is chosen. */
    provider: string
    filters: { [provider: string]: MangaProviderFilters }
}>

/** The chosen provider and filters of each manga. Importing them sends the same record. */
export type MangaPreferences = Received<{
    entries: { [mediaId: string]: MangaPreferenceEntry }
}>

/** One manga's choice: its provider, or what one provider's chapters are narrowed to. */
export type PatchMangaPreferenceRequest =
    { provider: string } | { filter: { provider: string; scanlators: string[]; language: string } }

export interface GetMangaEntryChaptersRequest {
    mediaId: number
    provider: string
}

export interface GetMangaEntryPagesRequest {
    mediaId: number
    provider: string
    chapterId: string
    doublePage: boolean
}

export interface GetMangaMappingRequest {
    mediaId: number
    provider: string
}

export interface UpdateMangaProgressRequest {
    mediaId: number
    malId?: number
    /** 0 when the chapter has no number. */
    chapterNumber: number
    /** 0 while unknown. */
    totalChapters: number
}

export interface MangaManualSearchRequest {
    provider: string
    query: string
}

export interface PreviewMangaMappingRequest {
    provider: string
    mangaId: string
}

export interface MangaManualMappingRequest {
    provider: string
    mediaId: number
    mangaId: string
}

export interface RemoveMangaMappingRequest {
    provider: string
    mediaId: number
}

export interface StartMangaSourceRefreshRequest {
    mode: MangaSourceRefreshMode
    /** The whole library when absent. */
    mediaIds?: number[]
}
