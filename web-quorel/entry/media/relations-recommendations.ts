/*
 * Sorts AniList's relation and recommendation edges into the lists that pages display, and words
 * the relation labels.
 */
import type { AnilistAnimeDetails, AnilistMediaDetails, MediaRelationEdge } from "@/core/records/anilist-details"
import type { MediaFormat } from "@/core/records/anime-media"
import { capitalizeWord } from "@/entry/media/media-labels"

const MAX_RELATIONS = 4
/**
 * A format that is missing isn't in this list and therefore counts as anime.
 */
const NON_ANIME_FORMATS: (MediaFormat | null | undefined)[] = ["MANGA", "ONE_SHOT", "NOVEL", "MUSIC"]

/** Returns an anime's source manga or manga adaptation, up to `MAX_RELATIONS` related anime, and recommendations. */
export function getRelatedMedia(details: AnilistAnimeDetails) {
    const relations = details.relations?.edges?.filter((edge) => edge?.node) ?? []
    return {
        mangaSource: relations.find(isMangaSource)?.node,
        animeRelations: relations.filter(isAnimeRelation).slice(0, MAX_RELATIONS),
        recommendations: listRecommended(details),
    }
}

/**
 * Returning an empty array from flatMap drops an edge without a recommendation, so the result has
 * no gaps.
 */
export function listRecommended<Media>({ recommendations }: AnilistMediaDetails<Media>): NonNullable<Media>[] {
    return (recommendations?.edges ?? []).flatMap((edge) => edge?.node?.mediaRecommendation ?? [])
}

function isMangaSource({ relationType, node }: MediaRelationEdge): boolean {
    return node?.format === "MANGA" && (relationType === "SOURCE" || relationType === "ADAPTATION")
}

/**
 * A manga related in some other way than as source or adaptation ends up in neither list.
 */
function isAnimeRelation({ relationType, node }: MediaRelationEdge): boolean {
    return !NON_ANIME_FORMATS.includes(node?.format) && relationType !== "CHARACTER"
}

/** Returns a label such as "Side story (Movie)". */
export function getRelationLabel({ relationType, node }: MediaRelationEdge): string {
    // "SIDE_STORY" first becomes "Side_story", then "Side story".
    const relation = capitalizeWord(relationType).replace("_", " ")
    return node?.format === "MOVIE" ? `${relation} (Movie)` : relation
}
