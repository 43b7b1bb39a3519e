/*
 * Keeps the command palette's episode items in step with the shown episodes, replacing them when
 * an input changes and removing them on unmount.
 */
import { useEffect } from "react"
import type { AnimeEntry, AnimeEntryEpisode } from "@/core/records/anime-entry"
import { useTovCommandInjectables } from "@/core/state/tov-command-injectables"
import { describeEpisodeRow } from "@/entry/episodes/episode-command-row"
import type { StreamKind } from "../stream-kinds"

const GROUP = "torrent-stream-episodes"

/** Adds the episodes to the command palette, where the user can find them by number. Only for torrent streams. */
export function useStreamEpisodeCommands(
    kind: StreamKind,
    entry: AnimeEntry,
    episodes: AnimeEntryEpisode[] | null | undefined,
    play: (episode: AnimeEntryEpisode) => void,
): void {
    const { inject, remove } = useTovCommandInjectables()

    useEffect(() => {
        if (kind !== "torrent" || !episodes?.length) return
        inject(GROUP, {
            items: episodes.map((episode) => ({
                id: `episode-${episode.episodeNumber}`,
                ...describeEpisodeRow(episode, entry),
                heading: "Episodes",
                onSelect: () => play(episode),
            })),
            // Matches any part of the number, so typing 1 finds 1, 10 and 21. Items without a
            // number never match.
            filter: ({ item, input }) => !!item.number?.includes(input),
        })
        // Uses the same group name as `inject`, otherwise old items would stay behind.
        return () => remove(GROUP)
    }, [inject, remove, kind, entry, episodes, play])
}
