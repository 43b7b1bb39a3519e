import type { AnilistMediaDetails } from "./anilist-details"
import type { AnimeMedia } from "./anime-media"
import type { EntryListData, ListStatus } from "./list-entry"
import type { OpenUnion, Received } from "./received"

/** A manga in AniList's format. */
export type MangaMedia = AnimeMedia &
    Received<{
        /** Absent or 0 if the total number is unknown. */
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
    /** Absent if the manga isn't in any of the user's lists. */
    listData: EntryListData
}>

export type MangaEntryDetails = AnilistMediaDetails<MangaMedia>

export type MangaChapter = Received<{
    /** ID assigned by the provider, unique within the `ChapterContainer`. */
    id: string
    /** Chapter number as a string, such as "12.5". */
    chapter: string
    title: string
    provider: string
    scanlator: string
    language: string
}>

/** A manga's chapters from one provider. */
export type ChapterContainer = Received<{
    mediaId: number
    provider: string
    /** In reading order. */
    chapters: MangaChapter[]
}>

export type MangaPage = Received<{
    url: string
    index: number
    /** HTTP headers required to load `url`. */
    headers: { [name: string]: string }
}>

export type PageContainer = Received<{
    pages: MangaPage[]
    /** Page sizes in pixels, by page index. Can be empty. */
    pageDimensions: { [index: string]: Received<{ width: number; height: number }> }
    /** True if the pages come from the server's downloaded copy of the chapter. */
    isDownloaded: boolean
}>

/** The highest chapter number that a provider offers for a language and scanlation group. */
export type MangaLatestChapterNumber = Received<{
    provider: string
    language: string
    scanlator: string
    number: number
}>

export type MangaLatestChapterNumbersMap = { [mediaId: string]: MangaLatestChapterNumber[] }

/** The provider's manga that the user has manually matched to a `MangaEntry`. */
export type MangaMapping = Received<{
    /** ID assigned by the provider. */
    mangaId: string
}>

export type MangaSearchResult = Received<{
    /** ID assigned by the provider. */
    id: string
    title: string
    year: number
    image: string
    /** HTTP headers required to load `image`. */
    imageHeaders: { [name: string]: string }
}>

export type MangaMappingPreview = Received<{
    /** Number of different chapters. Several versions of a chapter count once. */
    chapterCount: number
    latest: string
    languages: string[]
    scanlators: string[]
}>

export type MangaSourceRefreshMode =
    | "refresh_selected"
    /** For each manga without a source, searches all providers for one. */
    | "find_missing"
    | "refresh_and_find"
    /** Compares all providers and may replace selected sources. */
    | "reevaluate_all"

export type MangaSourceRefreshIssue = Received<{
    mediaId: number
    title: string
    kind: "not_found" | "provider_error"
    providers: string[]
}>

/** A server job that refreshes, finds or replaces the chapter sources of manga. */
export type MangaSourceRefreshJob = Received<{
    id: string
    /** "stopping" means that a stop was requested but the current request is still running. */
    status: "running" | "stopping" | "completed" | "cancelled" | "failed"
    mode: MangaSourceRefreshMode
    /** "refreshing" while saved sources are refreshed. Any other value means that providers are being searched. */
    stage: OpenUnion<"refreshing">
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
    /** Empty for all languages. */
    language: string
}>

export type MangaPreferenceEntry = Received<{
    /** Empty if none is selected. */
    provider: string
    filters: { [provider: string]: MangaProviderFilters }
}>

/** The selected provider and chapter filters of each manga. */
export type MangaPreferences = Received<{
    entries: { [mediaId: string]: MangaPreferenceEntry }
}>

/** Changes either a manga's selected provider or its chapter filters for one provider. */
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
    /** 0 if the chapter has no number. */
    chapterNumber: number
    /** 0 if unknown. */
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
    /** Defaults to all manga that the user is reading or rereading. */
    mediaIds?: number[]
}
