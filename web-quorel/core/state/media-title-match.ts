import type { MediaTitle } from "../records/anime-media"

/**
 * Whether the English or romaji title contains the query, ignoring case and all characters except A to Z, digits and
 * spaces. A query in Japanese characters never matches. Spaces around the query are ignored, because phone keyboards add
 * one after each suggested word.
 */
export function isMediaTitleMatch(title: MediaTitle | null | undefined, query: string): boolean {
    const wanted = normalize(query).trim()
    if (!wanted) return false
    return [title?.english, title?.romaji].some((text) => !!text && normalize(text).includes(wanted))
}

function normalize(text: string): string {
    return text.replace(/[^A-Za-z0-9 ]/g, "").toLowerCase()
}
