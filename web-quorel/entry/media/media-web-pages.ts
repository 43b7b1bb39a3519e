/*
 * Builds the addresses of a title's pages on AniList, AniDB and MyAnimeList from the id given for
 * each site.
 */
import type { EntryType } from "@/core/records/list-entry"

export function getAnilistPage(type: EntryType, mediaId: number | null | undefined): string {
    return `https://anilist.co/${type}/${mediaId}`
}

export function getAnidbPage(anidbId: number): string {
    return `https://anidb.net/anime/${anidbId}`
}

export function getMyAnimeListPage(type: EntryType, malId: number): string {
    return `https://myanimelist.net/${type}/${malId}`
}
