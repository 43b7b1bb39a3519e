import { expect, test } from "vitest"
import type { MediaRelationEdge } from "@/core/records/anilist-details"
import type { MediaFormat } from "@/core/records/anime-media"
import { getRelationLabel, getWorksBeside } from "./relations-recommendations"

const edge = (relationType: MediaRelationEdge["relationType"], format: MediaFormat, id = 1): MediaRelationEdge => ({
    relationType,
    node: { id, format },
})

test("manga and novels are no anime relations, the first source manga stands apart", () => {
    const edges = [
        edge("ADAPTATION", "NOVEL"),
        edge("SOURCE", "MANGA", 7),
        edge("ADAPTATION", "MANGA", 8),
        edge("CHARACTER", "TV"),
        ...[1, 2, 3, 4, 5].map((id) => edge("SEQUEL", "TV", id)),
    ]
    const { mangaSource, animeRelations } = getWorksBeside({ relations: { edges } })
    expect(mangaSource?.id).toBe(7)
    expect(animeRelations.map(({ node }) => node?.id)).toEqual([1, 2, 3, 4])
})

test("what AniList leaves empty is passed over", () => {
    const edges = [{ node: null }, { node: { mediaRecommendation: { id: 9 } } }]
    expect(getWorksBeside({ recommendations: { edges } }).recommendations).toEqual([{ id: 9 }])
    expect(getWorksBeside({})).toEqual({ mangaSource: undefined, animeRelations: [], recommendations: [] })
})

test.each([
    [edge("SIDE_STORY", "MOVIE"), "Side story (Movie)"],
    [edge("SOURCE", "TV"), "Source"],
])("%j reads %s", (relation, label) => {
    expect(getRelationLabel(relation)).toBe(label)
})
