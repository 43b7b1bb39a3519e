import { useEffect } from "react"
import type { AnimeEntry, AnimeEntryEpisode } from "@/core/records/anime-entry"
import { type TovCommandItem, useTovCommandInjectables } from "@/core/state/tov-command-injectables"
import { describeEpisodeRow } from "@/entry/episodes/episode-command-row"
import { useEntryPageView } from "@/entry/page/entry-page-view"
import type { LibraryEpisodeLists } from "./library-episode-lists"

const GROUP = "library-episodes"

/**
 * Adds the anime's episodes to the command palette, where the user can find them by number. Leaves out episodes without
 * a title.
 */
export function useLibraryEpisodeCommands(
    entry: AnimeEntry,
    { episodesToWatch, mainEpisodes, specialEpisodes, ncEpisodes }: LibraryEpisodeLists,
    play: (episode: AnimeEntryEpisode) => void,
): void {
    const { inject, remove } = useTovCommandInjectables()
    const { isLibraryView } = useEntryPageView()

    useEffect(() => {
        const toItems = (type: string, heading: string, priority: number, episodes: AnimeEntryEpisode[]) =>
            episodes
                .filter(({ episodeTitle }) => episodeTitle)
                .map(
                    (episode): TovCommandItem => ({
                        id: `${type}-${episode.localFile?.path ?? ""}-${episode.episodeNumber}`,
                        ...describeEpisodeRow(episode, entry),
                        heading,
                        priority,
                        onSelect: () => play(episode),
                    }),
                )
        inject(GROUP, {
            priority: 1,
            shouldShow: () => isLibraryView,
            items: [
                ...toItems("next", "Next Episode", 2, episodesToWatch.slice(0, 1)),
                ...toItems("main", "Episodes", 1, mainEpisodes),
                ...toItems("special", "Specials", 0, specialEpisodes),
                ...toItems("other", "Others", 0, ncEpisodes),
            ],
            filter: ({ item, input }) => !!item.number?.includes(input),
        })
        return () => remove(GROUP)
    }, [inject, remove, entry, isLibraryView, play, episodesToWatch, mainEpisodes, specialEpisodes, ncEpisodes])
}
