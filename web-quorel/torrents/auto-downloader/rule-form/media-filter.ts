import { useAtomValue } from "jotai"
import { useMemo } from "react"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { OpenUnion } from "@/core/records/received"
import { storedAtom } from "@/core/state/stored-atom"

/** Which anime the rule forms offer. */
type MediaFilter = OpenUnion<"airing" | "airing-upcoming" | "all">

export const autoDownloaderMediaFilterAtom = storedAtom<MediaFilter>(
    "tov-auto-downloader-list-active-media-only",
    "airing-upcoming",
)

/** Labels of the filter button, in the order in which it cycles through the filters. */
export const MEDIA_FILTER_LABELS = new Map<MediaFilter, string>([
    ["airing", "Showing airing only"],
    ["airing-upcoming", "Showing airing & upcoming"],
    ["all", "Showing all"],
])

export function getNextMediaFilter(filter: MediaFilter): MediaFilter {
    const filters = [...MEDIA_FILTER_LABELS.keys()]
    return filters[(filters.indexOf(filter) + 1) % filters.length] as MediaFilter
}

function passes(filter: MediaFilter, { status }: AnimeMedia): boolean {
    if (filter === "airing") return status === "RELEASING"
    return filter !== "airing-upcoming" || status !== "FINISHED"
}

export function useFilteredAutoDownloaderMedia(mediaList: AnimeMedia[]): AnimeMedia[] {
    const filter = useAtomValue(autoDownloaderMediaFilterAtom)
    return useMemo(() => mediaList.filter((media) => passes(filter, media)), [mediaList, filter])
}
