import type { MediaFormat, MediaSeason } from "@/core/records/anime-media"
import type { EntryType } from "@/core/records/list-entry"
import { type CatalogueWork, catalogueWorks } from "./catalogue"
import { pictureColor } from "./drawn-picture"
import { writeEpisodes } from "./episode-titles"
import { calendarDate, localEpisodes, makeListEntry } from "./list-entries"
import { identifyMedia } from "./media-identity"
import type { AnimeMedia, ListEntry, MangaMedia } from "./media-records"
import { PICTURES_ADDRESS } from "./pictures"
import { Random, seedOf } from "./random"
import { HEROES, writeSynopsis } from "./synopses"

export type LibrarySize = "small" | "normal" | "large" | "empty"

export interface SampleLibrary {
    anime: SampleAnime[]
    manga: SampleManga[]
}

export interface SampleWork<Media = AnimeMedia | MangaMedia> {
    media: Media
    /** Undefined if the media is in none of the user's lists. */
    listEntry?: ListEntry
    tags: string[]
    relations: {
        relationType: "PREQUEL" | "SEQUEL" | "PARENT" | "SOURCE" | "ADAPTATION" | "SIDE_STORY"
        mediaId: number
    }[]
}

export interface SampleAnime extends SampleWork<AnimeMedia> {
    studio: { id: number; name: string }
    /** Number of episodes that the local library contains as files, starting with the first one. */
    localEpisodes: number
}

export type SampleManga = SampleWork<MangaMedia>

export interface SampleEpisode {
    number: number
    title: string
    summary: string
    image: string
    lengthInMinutes: number
    airDate: Date
    isFiller: boolean
}

export interface SampleCharacter {
    id: number
    name: string
    role: "MAIN" | "SUPPORTING"
    image: string
    age: string
}

const SIZES: Record<LibrarySize, { anime: number; manga: number }> = {
    small: { anime: 50, manga: 20 },
    normal: { anime: 600, manga: 250 },
    large: { anime: 5000, manga: 1500 },
    // Contains media, but neither lists nor files of the user.
    empty: { anime: 50, manga: 20 },
}

const SPECIALS = 6

const HALF_AN_HOUR = 1_800_000
const DAY = 48 * HALF_AN_HOUR
const SEASONS: MediaSeason[] = ["WINTER", "SPRING", "SUMMER", "FALL"]

const GENRES: Record<CatalogueWork["title"]["kind"], string[]> = {
    tale: ["Drama", "Slice of Life", "Romance", "Mystery", "Supernatural"],
    comedy: ["Comedy", "Slice of Life", "Romance", "Supernatural"],
    journey: ["Adventure", "Fantasy", "Drama", "Mystery"],
    club: ["Comedy", "Slice of Life", "Sports", "Music"],
    action: ["Action", "Sci-Fi", "Psychological", "Thriller", "Mecha"],
    isekai: ["Fantasy", "Comedy", "Adventure", "Romance"],
}

const TAGS = [
    "Found Family",
    "Ensemble Cast",
    "Iyashikei",
    "Coming of Age",
    "Ghost",
    "Food",
    "Trains",
    "Time Manipulation",
    "Female Protagonist",
    "Rural",
    "Urban",
    "Work",
    "Travel",
    "Agriculture",
]
const STUDIOS = [
    "Aokumo",
    "Studio Ninth Lamp",
    "Hidamari Works",
    "Kumo & Sons",
    "Tidepool",
    "Kirin Bench",
    "Atelier Yoru",
    "Paper Crane Pictures",
    "Mugi Animation",
    "North Platform",
    "Studio Hoshikuzu",
    "Twelve Lanterns",
]
const FAMILY_NAMES = [
    "Amagasa",
    "Shiomi",
    "Kazehaya",
    "Tomoshibi",
    "Orimori",
    "Hoshigaura",
    "Kirisaka",
    "Minazuki",
    "Yukimura",
    "Natsume",
]

/** Always returns the same media. Their dates depend on the current day, so that some anime are always airing. */
export function createSampleLibrary(size: LibrarySize, today = new Date()): SampleLibrary {
    const { anime, manga } = SIZES[size]
    const works = catalogueWorks()
    const animeWorks = works.anime.slice(0, anime)
    const mangaWorks = works.manga.slice(0, manga)
    const present = new Set([...animeWorks, ...mangaWorks])
    const related = (work: CatalogueWork) => relationsOf(work, present)
    const library = {
        anime: animeWorks.map((work) => makeAnime(work, related(work), today)),
        manga: mangaWorks.map((work) => makeManga(work, related(work), today)),
    }
    return size === "empty" ? withoutUser(library) : library
}

export function withoutUser({ anime, manga }: SampleLibrary): SampleLibrary {
    return {
        anime: anime.map(({ listEntry, ...work }) => ({ ...work, localEpisodes: 0 })),
        manga: manga.map(({ listEntry, ...work }) => work),
    }
}

export function makeAnime(work: CatalogueWork, relations: SampleAnime["relations"], today: Date): SampleAnime {
    const random = randomOf(work)
    const format = animeFormat(work, random)
    const episodes = work.illustrated?.episodes ?? episodeCount(format, random)
    const midnight = today.getTime() - (today.getTime() % DAY)
    const evening = random.integer(18, 34) * HALF_AN_HOUR
    const start = new Date(midnight - seasonsAgo(work, random) * 91 * DAY - random.integer(16, 60) * DAY + evening)
    const aired = Math.floor((today.getTime() - start.getTime()) / (7 * DAY)) + 1
    const status = aired <= 0 ? "NOT_YET_RELEASED" : aired < episodes ? "RELEASING" : "FINISHED"
    const airingAt = Math.floor((start.getTime() + Math.max(aired, 0) * 7 * DAY) / 1000)
    const available = Math.max(0, Math.min(aired, episodes))
    const listEntry = makeListEntry(work, available, status === "FINISHED", start, today, random)
    const media: AnimeMedia = {
        ...commonMedia(work, random),
        type: "ANIME",
        format,
        status,
        season: SEASONS[Math.floor(start.getMonth() / 3)] ?? "WINTER",
        seasonYear: start.getFullYear(),
        startDate: calendarDate(start),
        endDate: status === "FINISHED" ? calendarDate(new Date(start.getTime() + (episodes - 1) * 7 * DAY)) : {},
        duration: format === "MOVIE" ? random.integer(84, 128) : format === "TV_SHORT" ? 6 : 24,
    }
    if (status !== "NOT_YET_RELEASED" || random.chance(0.5)) media.episodes = episodes
    if (status === "NOT_YET_RELEASED") delete media.meanScore
    if (work.id % 2) media.trailer = { id: `film-${work.id}-1-trailer`, site: "youtube" }
    if (status !== "FINISHED") {
        const timeUntilAiring = airingAt - Math.floor(today.getTime() / 1000)
        media.nextAiringEpisode = { episode: available + 1, airingAt, timeUntilAiring }
    }
    return {
        media,
        ...(listEntry && { listEntry }),
        tags: random.shuffled(TAGS).slice(0, 4),
        relations,
        studio: studioOf(work),
        localEpisodes: listEntry ? localEpisodes(listEntry, available, random) : 0,
    }
}

export function makeManga(work: CatalogueWork, relations: SampleManga["relations"], today: Date): SampleManga {
    const random = randomOf(work)
    const start = new Date(today.getTime() - random.integer(90, 5500) * DAY)
    const running = random.chance(0.5)
    const status = running ? (random.chance(0.1) ? "HIATUS" : "RELEASING") : "FINISHED"
    const weeks = Math.floor((today.getTime() - start.getTime()) / (7 * DAY))
    const chapters = Math.max(4, Math.floor(weeks * random.between(0.25, running ? 0.9 : 0.5)))
    const listEntry = makeListEntry(work, chapters, !running, start, today, random)
    const format = random.chance(0.08) ? "ONE_SHOT" : random.chance(0.1) ? "NOVEL" : "MANGA"
    const media: MangaMedia = {
        ...commonMedia(work, random),
        type: "MANGA",
        format,
        status,
        startDate: calendarDate(start),
        endDate: running ? {} : calendarDate(new Date(start.getTime() + chapters * 8 * DAY)),
    }
    if (!running) Object.assign(media, { chapters, volumes: Math.ceil(chapters / 9) })
    return { media, ...(listEntry && { listEntry }), tags: random.shuffled(TAGS).slice(0, 4), relations }
}

export const airedEpisodes = ({ nextAiringEpisode, episodes }: AnimeMedia) =>
    nextAiringEpisode ? nextAiringEpisode.episode - 1 : (episodes ?? 0)

export function findWork(library: SampleLibrary, kind: "anime", id: number): SampleAnime | undefined
export function findWork(library: SampleLibrary, kind: "manga", id: number): SampleManga | undefined
export function findWork(library: SampleLibrary, kind: EntryType, id: number): SampleAnime | SampleManga | undefined
export function findWork(library: SampleLibrary, kind: EntryType, id: number) {
    const works: (SampleAnime | SampleManga)[] = library[kind]
    return works.find(({ media }) => media.id === id)
}

/** Creates the episodes of an anime on demand, because a large library has about 70,000. */
export function episodesOf({ media }: SampleAnime): SampleEpisode[] {
    return makeEpisodes(media, media.episodes ?? media.nextAiringEpisode?.episode ?? 0, new Random(media.id))
}

/** Returns the special episodes, which were only released on discs. */
export const specialsOf = ({ media }: SampleAnime) => makeEpisodes(media, SPECIALS, new Random(media.id * 5))

function makeEpisodes(media: AnimeMedia, count: number, random: Random): SampleEpisode[] {
    const { year, month, day } = media.startDate
    return writeEpisodes(count, random).map((episode, index) => ({
        ...episode,
        number: index + 1,
        image: `${PICTURES_ADDRESS}anime/${media.id}/episode-${index + 1}.webp`,
        lengthInMinutes: media.duration,
        airDate: new Date(Date.UTC(year, month - 1, day + index * 7)),
        isFiller: count >= 24 && random.chance(0.1),
    }))
}

export function charactersOf({ media }: SampleAnime | SampleManga): SampleCharacter[] {
    const random = new Random(media.id * 7)
    const families = random.shuffled(FAMILY_NAMES)
    return random
        .shuffled(HEROES)
        .slice(0, random.integer(4, 10))
        .map((name, index) => ({
            id: media.id * 20 + index,
            name: `${families[index % families.length]} ${name}`,
            role: index < 2 ? "MAIN" : "SUPPORTING",
            image: `${PICTURES_ADDRESS}faces/${random.integer(0, 59)}.webp`,
            age: String(random.integer(14, 68)),
        }))
}

const randomOf = (work: CatalogueWork) => new Random(seedOf(`${work.kind}${work.id}`))

function commonMedia(work: CatalogueWork, random: Random) {
    const { title, part, illustrated, kind, id } = work
    const english = illustrated || random.chance(0.93) ? title.english + (part?.english ?? "") : undefined
    const romaji = title.romaji + (part?.romaji ?? "")
    const native = title.phrases.join("") + (part?.native ?? "")
    const cover = `${PICTURES_ADDRESS}${kind}/${id}/cover.webp`
    return {
        ...identifyMedia(work),
        isAdult: id % 97 === 0,
        countryOfOrigin: countryOf(work),
        meanScore: Math.round(58 + random.next() ** 0.8 * 34),
        genres: illustrated?.genres ?? random.shuffled(GENRES[title.kind]).slice(0, random.integer(2, 4)).sort(),
        synonyms: [native],
        description: illustrated?.description ?? writeSynopsis(title, random),
        title: { userPreferred: english ?? romaji, english, romaji, native },
        coverImage: { extraLarge: cover, large: cover, medium: cover, color: pictureColor(work) },
        ...((illustrated || random.chance(0.9)) && { bannerImage: `${PICTURES_ADDRESS}${kind}/${id}/banner.webp` }),
    }
}

/** Some manga are from Korea or China. */
function countryOf({ kind, illustrated, id }: CatalogueWork): string {
    return (kind === "manga" && !illustrated && { 0: "KR", 1: "CN" }[id % 8]) || "JP"
}

function animeFormat({ part, illustrated }: CatalogueWork, random: Random): MediaFormat {
    if (part?.format) return part.format
    if (illustrated) return illustrated.episodes === 1 ? "MOVIE" : "TV"
    if (part || random.chance(0.74)) return "TV"
    return random.pick(["MOVIE", "MOVIE", "ONA", "OVA", "TV_SHORT"])
}

function episodeCount(format: MediaFormat, random: Random): number {
    if (format === "MOVIE") return 1
    if (format === "SPECIAL" || format === "OVA") return random.integer(1, 4)
    return random.chance(0.02) ? random.integer(50, 220) : random.pick([10, 11, 12, 12, 12, 12, 13, 13, 24, 25, 26])
}

/**
 * Returns the number of seasons since the start, which is negative for future media. The parts of a franchise usually
 * start about a year apart.
 */
function seasonsAgo(work: CatalogueWork, random: Random): number {
    if (work.illustrated) return work.illustrated.seasonsAgo
    const franchise = new Random(seedOf(work.title.english))
    const begin = franchise.chance(0.16) ? franchise.integer(-2, 0) : Math.ceil(franchise.next() ** 1.7 * 70)
    const part = work.franchise.filter(({ kind }) => kind === "anime").indexOf(work)
    return part === 0 ? begin : Math.max(begin - part * 4, -1 - random.integer(0, 2))
}

function relationsOf(work: CatalogueWork, present: Set<CatalogueWork>): SampleAnime["relations"] {
    return work.franchise
        .filter((other) => other !== work && present.has(other))
        .map((other) => ({ relationType: relationType(work, other), mediaId: other.id }))
}

function relationType(work: CatalogueWork, other: CatalogueWork): SampleAnime["relations"][number]["relationType"] {
    if (other.kind !== work.kind) return other.kind === "manga" ? "SOURCE" : "ADAPTATION"
    if (other.part?.format) return "SIDE_STORY"
    if (work.part?.format) return "PARENT"
    return other.id > work.id ? "SEQUEL" : "PREQUEL"
}

function studioOf({ title }: CatalogueWork): SampleAnime["studio"] {
    const index = Math.abs(seedOf(title.romaji)) % STUDIOS.length
    return { id: index + 1, name: STUDIOS[index] ?? "" }
}
