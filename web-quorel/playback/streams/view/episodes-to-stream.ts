import type { AnimeEntry, AnimeEntryEpisode } from "@/core/records/anime-entry"

const MAX_EPISODES = 30

/**
 * Returns the first episodes that the user hasn't watched yet. If the user has completed the anime, returns its last
 * episodes in reverse order.
 */
export function getEpisodesToStream(
    { media, listData }: AnimeEntry,
    episodes: AnimeEntryEpisode[] | null | undefined,
): AnimeEntryEpisode[] {
    const progress = listData?.progress ?? 0
    const isCompleted = progress > 0 && progress === media?.episodes
    // Without progress, keep all episodes, because the comparison would exclude an episode with the number 0.
    const isLeft = ({ progressNumber }: AnimeEntryEpisode, index: number) =>
        progress === 0 || (progressNumber ?? index + 1) > progress
    const left = isCompleted ? episodes?.toReversed() : episodes?.filter(isLeft)
    return left?.slice(0, MAX_EPISODES) ?? []
}
