/** Pages of other sites about an anime, by that site's own id. */

export function getAnilistPage(mediaId: number | null | undefined): string {
    return `https://anilist.co/anime/${mediaId}`
}

export function getAnidbPage(anidbId: number): string {
    return `https://anidb.net/anime/${anidbId}`
}

export function getMyAnimeListPage(malId: number): string {
    return `https://myanimelist.net/anime/${malId}`
}
