import type { LocalFile } from "@/core/records/local-file"

/** By the episode that stands in the file's name; without one, a file comes first. */
export function sortByEpisode(files: LocalFile[] | null | undefined): LocalFile[] {
    return (files ?? []).toSorted((one, other) => episodeOf(one) - episodeOf(other))
}

function episodeOf({ parsedInfo }: LocalFile): number {
    return Number(parsedInfo?.episode) || 0
}
