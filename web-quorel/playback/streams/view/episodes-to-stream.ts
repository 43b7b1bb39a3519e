import type { AnimeEntry, AnimeEntryEpisode } from "@/core/records/anime-entry"

const MOST_SHOWN = 30

/** What comes next; who has watched everything finds the last episode first. */
export function getEpisodesToStream(
    { media, listData }: AnimeEntry,
    episodes: AnimeEntryEpisode[] | null | undefined,
): AnimeEntryEpisode[] {
    const progress = listData?.progress ?? 0
    const isCompleted = progress > 0 && progress === media?.episodes
    // There may be an episode 0, which doesn't count.
    const isLeft = ({ progressNumber }: AnimeEntryEpisode, index: number) =>
        progress === 0 || (progressNumber ?? index + 1) > progress
    const left = isCompleted ? episodes?.toReversed() : episodes?.filter(isLeft)
    return left?.slice(0, MOST_SHOWN) ?? []
}
