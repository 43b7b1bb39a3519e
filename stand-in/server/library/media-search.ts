import type { AnilistListAnimeVariables, AnilistListMangaVariables, AnilistPage } from "@/core/records/anilist-page"
import { findCatalogueWork } from "./catalogue"
import type { AnimeMedia, MangaMedia } from "./media-records"
import { Random } from "./random"
import type { SampleWork } from "./sample-library"

type Media = AnimeMedia | MangaMedia
type Variables = AnilistListAnimeVariables & AnilistListMangaVariables

const DEFAULT_PAGE_SIZE = 20

/** The supported AniList sort orders, without the suffix "_DESC". Each function returns the value to sort by. */
const ORDERS: Record<string, (media: Media) => number | string> = {
    TITLE_ROMAJI: ({ title }) => title.romaji,
    TITLE_ENGLISH: ({ title }) => title.english ?? title.romaji,
    SCORE: ({ meanScore }) => meanScore ?? 0,
    POPULARITY: popularity,
    TRENDING: (media) => popularity(media) + (media.status === "RELEASING" ? 2 : 0),
    EPISODES: (media) => ("episodes" in media && media.episodes) || 0,
    CHAPTERS: (media) => ("chapters" in media && media.chapters) || 0,
    START_DATE: ({ startDate }) => startDate.year * 400 + startDate.month * 31 + startDate.day,
}

/** Media with hand-made pictures are the most popular, so that lists sorted by popularity start with them. */
function popularity({ id, type, meanScore }: Media): number {
    const isIllustrated = findCatalogueWork(type === "MANGA" ? "manga" : "anime", id)?.illustrated
    return new Random(id).next() + (meanScore ?? 0) / 100 + (isIllustrated ? 2 : 0)
}

export function searchMedia<Found extends Media>(works: SampleWork<Found>[], variables: Variables): AnilistPage<Found> {
    const found = works.filter((work) => matches(work, variables)).map(({ media }) => media)
    for (const order of variables.sort?.toReversed() ?? []) sortMedia(found, order)
    const { items, pageInfo } = takePage(found, variables)
    return { Page: { pageInfo, media: items } }
}

export function takePage<Item>(items: Item[], { page, perPage }: { page?: number; perPage?: number }) {
    const size = perPage || DEFAULT_PAGE_SIZE
    const currentPage = page || 1
    return {
        items: items.slice((currentPage - 1) * size, currentPage * size),
        pageInfo: { currentPage, hasNextPage: items.length > currentPage * size },
    }
}

function matches({ media, tags }: SampleWork, wanted: Variables): boolean {
    const { format, season, seasonYear, year, countryOfOrigin, averageScore_greater: score } = wanted
    return (
        (!wanted.search || hasWords(media, wanted.search)) &&
        (!wanted.status?.length || wanted.status.some((status) => status === media.status)) &&
        (!format || format === media.format) &&
        (!season || season === media.season) &&
        (!seasonYear || seasonYear === media.seasonYear) &&
        (!year || year === media.startDate.year) &&
        (!countryOfOrigin || countryOfOrigin === media.countryOfOrigin) &&
        (!score || (media.meanScore ?? 0) > score * 10) &&
        (wanted.isAdult === undefined || wanted.isAdult === media.isAdult) &&
        (wanted.genres ?? []).every((genre) => media.genres?.includes(genre)) &&
        (wanted.tags ?? []).every((tag) => tags.includes(tag))
    )
}

/** True if the titles contain every word, ignoring case and accents. */
export function hasWords({ title }: Media, words: string): boolean {
    const titles = plainText(Object.values(title).join(" "))
    return plainText(words)
        .split(/\s+/)
        .every((word) => titles.includes(word))
}

const plainText = (text: string) =>
    text
        .normalize("NFKD")
        .replace(/[\u0300-\u036f]/g, "")
        .replaceAll("’", "'")
        .toLowerCase()

/** Sorts the media in place. Unknown sort orders, such as "SEARCH_MATCH", keep the current order. */
function sortMedia(media: Media[], order: string) {
    const keyOf = ORDERS[order.replace(/_(DESC|ASC)$/, "")]
    if (!keyOf) return
    const direction = order.endsWith("_DESC") ? -1 : 1
    const keys = new Map(media.map((each) => [each, keyOf(each)]))
    media.sort((one, other) => direction * compare(keys.get(one) ?? 0, keys.get(other) ?? 0))
}

function compare(one: number | string, other: number | string): number {
    return typeof one === "string" ? one.localeCompare(String(other)) : one - Number(other)
}
