import type {
    ChapterContainer,
    GetMangaEntryChaptersRequest,
    GetMangaEntryPagesRequest,
    GetMangaMappingRequest,
    MangaLatestChapterNumber,
    MangaManualMappingRequest,
    MangaManualSearchRequest,
    MangaMappingPreview,
    MangaPage,
    MangaPreferenceEntry,
    MangaPreferences,
    MangaProviderFilters,
    PageContainer,
    PreviewMangaMappingRequest,
    RemoveMangaMappingRequest,
} from "@/core/records/manga"
import { isInProgress } from "../library/list-entries"
import {
    chaptersAt,
    isFoundBy,
    latestChapter,
    mediaIdOf,
    providerIdOf,
    readChapterId,
    type SampleChapter,
} from "../library/manga-chapters"
import { hasWords } from "../library/media-search"
import type { SampleExtension } from "../library/published-extensions"
import { Random, seedOf } from "../library/random"
import type { SampleManga } from "../library/sample-library"
import { sampleMangaPageSize } from "../library/stored-manga-pages"
import type { Call, Operations } from "../operation"
import { RequestFailure } from "../request-failure"
import { type ServerState, sampleLibrary } from "../server-state"
import { chapterDownloads, isSameChapter } from "./chapter-queue"
import { findProvider, runningExtensions } from "./installed-extensions"
import { findManga } from "./manga"
import { OPEN_PROVIDER_PATH, pageName } from "./manga-pictures"

const MAX_RESULTS = 15
const LOCAL_PROVIDER = "local-manga"
/** This provider reports neither request headers nor page sizes. */
const OPEN_PROVIDER = "tsubame-shelf"

/**
 * Latest chapter of each manga. Stored, because `latestChapter` depends on the user's progress, which changes while the
 * user reads.
 */
const latestChapters = (state: ServerState) =>
    new Map(state.get(sampleLibrary).manga.map((manga) => [manga.media.id, latestChapter(manga)]))

/** The provider's ID of each manually matched manga, keyed by provider and media ID. */
const mappings = () => new Map<string, string>()

const mappingKey = ({ provider, mediaId }: GetMangaMappingRequest) => `${provider} ${mediaId}`

/** Initial source of each manga that the user is reading. A few have none. */
function mangaPreferences(state: ServerState): { entries: { [mediaId: string]: MangaPreferenceEntry } } {
    const read = state.get(sampleLibrary).manga.filter((manga) => isInProgress(manga) && manga.media.id % 5)
    return {
        entries: Object.fromEntries(read.map(({ media }) => [media.id, { provider: "paper-harbour", filters: {} }])),
    }
}

export const sourceOf = (state: ServerState, { media }: SampleManga) =>
    state.get(mangaPreferences).entries[media.id]?.provider || undefined

export function choosePreference({ state }: Call, mediaId: number | string, changes: MangaPreferenceEntry) {
    const { entries } = state.get(mangaPreferences)
    const entry = { provider: "", filters: {}, ...entries[mediaId], ...changes }
    entries[mediaId] = entry
    return entry
}

function patchPreference(call: Call<"mediaId">, { provider, filter }: PatchMangaPreferenceRequest) {
    const { mediaId } = call.params
    if (provider !== undefined) return choosePreference(call, mediaId, { provider })
    const filters = { ...call.state.get(mangaPreferences).entries[mediaId]?.filters }
    if (filter) filters[filter.provider] = { scanlators: filter.scanlators, language: filter.language }
    return choosePreference(call, mediaId, { filters })
}

interface PatchMangaPreferenceRequest {
    provider?: string
    filter?: MangaProviderFilters & { provider: string }
}

/**
 * Returns an empty list if the provider lists the manga under another title and the user hasn't matched it manually.
 */
export function findChapters(state: ServerState, provider: SampleExtension, manga: SampleManga): SampleChapter[] {
    const mapped = state.get(mappings).get(mappingKey({ provider: provider.id, mediaId: manga.media.id }))
    if (mapped) return chaptersOf(state, provider, mapped)
    return isFoundBy(provider, manga) ? chaptersOf(state, provider, providerIdOf(manga)) : []
}

function chaptersOf(state: ServerState, provider: SampleExtension, providerId: string): SampleChapter[] {
    const manga = findManga(state, mediaIdOf(providerId))
    return chaptersAt(provider, manga, state.get(latestChapters).get(manga.media.id) ?? 0)
}

function readChapters(state: ServerState, { mediaId, provider }: GetMangaEntryChaptersRequest): ChapterContainer {
    const chapters = findChapters(state, findProvider(state, "manga-provider", provider), findManga(state, mediaId))
    if (!chapters.length) throw new RequestFailure(404, `No chapters found at ${provider}`)
    return { mediaId, provider, chapters }
}

/** Returns the highest chapter number for each language and scanlation group. */
function latestNumbers(chapters: SampleChapter[]): MangaLatestChapterNumber[] {
    const latest = new Map<string, MangaLatestChapterNumber>()
    for (const { provider, language, scanlator, chapter } of chapters) {
        latest.set(`${language} ${scanlator}`, { provider, language, scanlator, number: Number(chapter) })
    }
    return [...latest.values()]
}

function readPages({ state, server }: Call, request: GetMangaEntryPagesRequest): PageContainer {
    const { mediaId, provider, chapterId } = request
    const drawn = readChapterId(chapterId)
    const chapter = Number(drawn.number)
    if (!drawn.mediaId || !chapter) throw new RequestFailure(404, `There is no chapter ${chapterId}`)
    const isDownloaded = state.get(chapterDownloads).done.some(isSameChapter({ mediaId, provider, chapterId }))
    const place = isDownloaded ? { folder: "", headers: {} } : placeOfPages(provider, server)
    const pages = Array.from({ length: new Random(seedOf(chapterId)).integer(14, 24) }, (_, index) => ({
        url: place.folder + pageName(drawn.mediaId, chapter, index),
        index,
        headers: place.headers,
    }))
    const isMeasured = isDownloaded || provider !== OPEN_PROVIDER
    const sizes = isMeasured
        ? pages.map(({ index }) => [index, sampleMangaPageSize(drawn.mediaId, chapter, index)])
        : []
    // Return the pages in reverse order, so that clients must sort them by `index`.
    return { pages: pages.toReversed(), pageDimensions: Object.fromEntries(sizes), isDownloaded }
}

function placeOfPages(provider: string, server: string): { folder: string; headers: MangaPage["headers"] } {
    if (provider === LOCAL_PROVIDER) return { folder: "{{manga-local-assets}}/", headers: {} }
    if (provider === OPEN_PROVIDER) return { folder: server + OPEN_PROVIDER_PATH, headers: {} }
    const site = `https://${provider}.example/`
    return { folder: `${site}pages/`, headers: { Referer: site } }
}

const distinct = (texts: string[]) => [...new Set(texts)].filter(Boolean)

function previewMapping(state: ServerState, { provider, mangaId }: PreviewMangaMappingRequest): MangaMappingPreview {
    const chapters = chaptersOf(state, findProvider(state, "manga-provider", provider), mangaId)
    return {
        chapterCount: distinct(chapters.map(({ chapter }) => chapter)).length,
        latest: chapters.at(-1)?.chapter,
        languages: distinct(chapters.map(({ language }) => language)),
        scanlators: distinct(chapters.map(({ scanlator }) => scanlator)),
    }
}

export const mangaSourcesOperations: Operations<"MANGA"> = {
    GetMangaPreferences: ({ state }) => state.get(mangaPreferences),
    /** Preferences from a device only apply to manga without a preference on the server. */
    ImportMangaPreferences({ state }, { entries }: MangaPreferences) {
        const preferences = state.get(mangaPreferences)
        preferences.entries = { ...entries, ...preferences.entries }
        return preferences
    },
    PatchMangaPreference: patchPreference,
    GetMangaLatestChapterNumbersMap({ state }) {
        const providers = runningExtensions(state, "manga-provider")
        const followed = state.get(sampleLibrary).manga.filter((manga) => manga.listEntry && sourceOf(state, manga))
        return Object.fromEntries(
            followed.map((manga) => [
                manga.media.id,
                providers.flatMap((provider) => latestNumbers(findChapters(state, provider, manga))),
            ]),
        )
    },
    GetMangaEntryChapters: ({ state }, request: GetMangaEntryChaptersRequest) => readChapters(state, request),
    GetMangaEntryPages: (call, request: GetMangaEntryPagesRequest) => readPages(call, request),
    RefetchMangaChapterContainers() {},
    EmptyMangaEntryCache() {},
    MangaManualSearch({ state }, { provider, query }: MangaManualSearchRequest) {
        findProvider(state, "manga-provider", provider)
        const found = state.get(sampleLibrary).manga.filter(({ media }) => hasWords(media, query))
        return found.slice(0, MAX_RESULTS).map((manga) => ({
            id: providerIdOf(manga),
            title: manga.media.title.userPreferred,
            year: manga.media.startDate.year,
            image: manga.media.coverImage.large,
        }))
    },
    PreviewMangaMapping: ({ state }, request: PreviewMangaMappingRequest) => previewMapping(state, request),
    MangaManualMapping({ state }, { mangaId, ...request }: MangaManualMappingRequest) {
        state.get(mappings).set(mappingKey(request), mangaId)
    },
    GetMangaMapping: ({ state }, request: GetMangaMappingRequest) => ({
        mangaId: state.get(mappings).get(mappingKey(request)),
    }),
    RemoveMangaMapping({ state }, request: RemoveMangaMappingRequest) {
        state.get(mappings).delete(mappingKey(request))
    },
}
