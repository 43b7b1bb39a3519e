import type { MediaFormat, MediaSeason } from "@/core/records/anime-media"

/** Converts AniList's uppercase constants to words, such as "WINTER" to "Winter". */
export function capitalizeWord(word: string | null | undefined): string {
    return word ? word.charAt(0).toUpperCase() + word.slice(1).toLowerCase() : ""
}

/** Returns text such as "Winter 2020". Unknown parts are left out. */
export function getSeasonLabel(season?: MediaSeason | null, year?: number | null): string {
    return [capitalizeWord(season), year].filter(Boolean).join(" ")
}

/** Returns the format. Undefined for "TV" and "MANGA", because only unusual formats are displayed. */
export function getUnusualFormat(format?: MediaFormat | null): MediaFormat | undefined {
    return format && format !== "TV" && format !== "MANGA" ? format : undefined
}
