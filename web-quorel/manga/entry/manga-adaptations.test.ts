import { expect, test } from "vitest"
import type { MediaFormat } from "@/core/records/anime-media"
import { listAdaptations } from "./manga-adaptations"

const anime = (id: number, format: MediaFormat) => ({ node: { id, type: "ANIME" as const, format } })

test("lists the first three series and movies, with TV series first", () => {
    const edges = [
        { node: { id: 1, type: "MANGA" as const, format: "MANGA" as const } },
        anime(2, "OVA"),
        anime(3, "MOVIE"),
        anime(4, "TV"),
        anime(5, "TV_SHORT"),
        anime(6, "TV"),
    ]
    expect(listAdaptations({ relations: { edges } }).map(({ node }) => node?.id)).toEqual([4, 3, 5])
    expect(listAdaptations({})).toEqual([])
})
