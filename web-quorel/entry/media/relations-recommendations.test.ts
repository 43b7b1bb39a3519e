/*
 * Checks how AniList's relation edges are sorted, limited and labeled, with small edges made by a
 * helper.
 */
import { expect, test } from "vitest"
import type { MediaRelationEdge } from "@/core/records/anilist-details"
import type { MediaFormat } from "@/core/records/anime-media"
import { getRelatedMedia, getRelationLabel } from "./relations-recommendations"

const edge = (relationType: MediaRelationEdge["relationType"], format: MediaFormat, id = 1): MediaRelationEdge => ({
    relationType,
    node: { id, format },
})

test("excludes manga and novels from the related anime, and returns the first source manga separately", () => {
    // The novel and the character edge share id 1 with the first sequel, so either one slipping
    // through would show up as a repeated 1. The five sequels are one more than the limit.
    const edges = [
        edge("ADAPTATION", "NOVEL"),
        edge("SOURCE", "MANGA", 7),
        edge("ADAPTATION", "MANGA", 8),
        edge("CHARACTER", "TV"),
        ...[1, 2, 3, 4, 5].map((id) => edge("SEQUEL", "TV", id)),
    ]
    const { mangaSource, animeRelations } = getRelatedMedia({ relations: { edges } })
    // Two manga qualify, 7 as a source and 8 as an adaptation, and the earlier one wins.
    expect(mangaSource?.id).toBe(7)
    expect(animeRelations.map(({ node }) => node?.id)).toEqual([1, 2, 3, 4])
})

test("ignores null values from AniList", () => {
    const edges = [{ node: null }, { node: { mediaRecommendation: { id: 9 } } }]
    expect(getRelatedMedia({ recommendations: { edges } }).recommendations).toEqual([{ id: 9 }])
    expect(getRelatedMedia({})).toEqual({ mangaSource: undefined, animeRelations: [], recommendations: [] })
})

test.each([
    [edge("SIDE_STORY", "MOVIE"), "Side story (Movie)"],
    [edge("SOURCE", "TV"), "Source"],
])('labels %j as "%s"', (relation, label) => {
    expect(getRelationLabel(relation)).toBe(label)
})
