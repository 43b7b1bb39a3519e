import type { AnilistPage } from "@/core/records/anilist-page"
import type { AnimeMedia } from "@/core/records/anime-media"

export function readMedia<Media>(page: AnilistPage<Media> | null | undefined): Media[] {
    return (page?.Page?.media ?? []).filter((media) => media !== null)
}

/** Compares media, to sort them by score in descending order. Media without a score come last. */
export function byMeanScore(a: AnimeMedia, b: AnimeMedia): number {
    return (b.meanScore ?? 0) - (a.meanScore ?? 0)
}
