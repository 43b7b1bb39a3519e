import type { MediaFormat, MediaSeason } from "@/core/records/anime-media"

/** AniList's words are all capitals: "WINTER" reads "Winter". */
export function capitalizeWord(word: string | null | undefined): string {
    return word ? word.charAt(0).toUpperCase() + word.slice(1).toLowerCase() : ""
}

/** "Winter 2020", or as much of it as is known. */
export function getSeasonLabel(season?: MediaSeason | null, year?: number | null): string {
    return [capitalizeWord(season), year].filter(Boolean).join(" ")
}

/** The usual formats go without saying. */
export function getUnusualFormat(format?: MediaFormat | null): MediaFormat | undefined {
    return format && format !== "TV" && format !== "MANGA" ? format : undefined
}
