/*
 * Assembles the detailed AniList record of one anime or manga from the rest of the sample library.
 * Relations are resolved across both kinds of media, while recommendations and rankings compare a
 * work only with its own kind. The selection of recommendations is seeded with the media ID, so it
 * stays the same as long as the library does.
 */
import type { AnilistMediaDetails, MediaRanking } from "@/core/records/anilist-details"
import { isOfCustomSource } from "./media-identity"
import type { AnimeMedia, MangaMedia } from "./media-records"
import { Random } from "./random"
import { charactersOf, type SampleAnime, type SampleLibrary, type SampleManga } from "./sample-library"

const RECOMMENDATIONS = 12
/** Worse ranks than this are omitted, because AniList only reports good ones. */
const LAST_RANK = 200

/**
 * The overloads tie the media type of the result to the kind of work passed in. Callers don't see
 * the third signature, whose `unknown` covers both.
 */
export function describeWork(library: SampleLibrary, work: SampleAnime): AnilistMediaDetails<AnimeMedia>
export function describeWork(library: SampleLibrary, work: SampleManga): AnilistMediaDetails<MangaMedia>
export function describeWork(library: SampleLibrary, work: SampleAnime | SampleManga): AnilistMediaDetails<unknown> {
    const { media, relations } = work
    // Holds both kinds because an anime can be related to a manga. A relation to media outside the
    // library gets an undefined `node`.
    const everything = new Map([...library.anime, ...library.manga].map((each) => [each.media.id, each.media]))
    const likes = (media.type === "MANGA" ? library.manga : library.anime)
        .map((each) => each.media)
        .filter((other) => other !== media && !isOfCustomSource(other) && other.genres?.[0] === media.genres?.[0])
    return {
        relations: { edges: relations.map((each) => ({ ...each, node: everything.get(each.mediaId) })) },
        recommendations: {
            edges: new Random(media.id)
                .shuffled(likes)
                .slice(0, RECOMMENDATIONS)
                .map((mediaRecommendation) => ({ node: { mediaRecommendation } })),
        },
        characters: {
            edges: charactersOf(work).map(({ role, name, image, ...character }, index) => ({
                role,
                node: {
                    ...character,
                    name: { full: name },
                    image: { large: image },
                    isFavourite: index === 0 && work.listEntry?.status === "COMPLETED",
                    siteUrl: `https://anilist.co/character/${character.id}`,
                },
            })),
        },
        genres: media.genres,
        rankings: rankingsOf(work, library),
    }
}

function rankingsOf({ media }: SampleAnime | SampleManga, { anime, manga }: SampleLibrary): MediaRanking[] {
    if (!media.meanScore || isOfCustomSource(media)) return []
    const rivals: (SampleAnime | SampleManga)[] = media.type === "MANGA" ? manga : anime
    // Only strictly better scores count, so ties share a rank: of 90, 85 and 85, both 85s are
    // second. Rivals without a score are never better.
    const better = rivals.filter((rival) => Number(rival.media.meanScore) > Number(media.meanScore))
    const sameYear = better.filter((rival) => rival.media.startDate.year === media.startDate.year)
    const { format } = media
    const rankings: MediaRanking[] = [
        { rank: better.length + 1, type: "RATED", allTime: true, format },
        { rank: sameYear.length + 1, type: "RATED", allTime: false, year: media.startDate.year, format },
    ]
    // The rank within the year can't be worse than the overall one, as it counts a subset of the
    // same rivals. With 250 better works, 10 of them from the same year, only the yearly rank of
    // 11 remains.
    return rankings.filter(({ rank }) => Number(rank) <= LAST_RANK)
}
