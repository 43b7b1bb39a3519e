import type { LocalFile } from "@/core/records/local-file"

/** Sorts files by the episode number in their names. Files without a number come first. */
export function sortByEpisode(files: LocalFile[] | null | undefined): LocalFile[] {
    return (files ?? []).toSorted((one, other) => episodeOf(one) - episodeOf(other))
}

function episodeOf({ parsedInfo }: LocalFile): number {
    return Number(parsedInfo?.episode) || 0
}
