import type { AnimeEntry, AnimeEntryEpisode } from "@/core/records/anime-entry"
import { useThemeSettings } from "@/core/state/theme-settings"
import type { TovCommandItem } from "@/core/state/tov-command-injectables"
import { languageOf, withApostrophes } from "@/ui/media/media-text"
import { useEpisodeSpoilerState } from "./spoiler-hiding"

/** Returns the members of a command palette item that describe the episode. */
export function describeEpisodeRow(episode: AnimeEntryEpisode, entry: AnimeEntry) {
    return {
        // Leave the episode title out of the searchable text, because the row may hide it as a spoiler.
        value: episode.displayTitle ?? "",
        number: String(episode.episodeNumber),
        render: () => <EpisodeCommandRow episode={episode} entry={entry} />,
    } satisfies Partial<TovCommandItem>
}

interface EpisodeCommandRowProps {
    episode: AnimeEntryEpisode
    entry: AnimeEntry | null | undefined
}

export function EpisodeCommandRow({ episode, entry }: EpisodeCommandRowProps) {
    const { displayTitle, episodeTitle, episodeNumber } = episode
    const { blurTitle } = useEpisodeSpoilerState(useThemeSettings(), {
        mediaId: entry?.mediaId,
        episodeNumber,
        watchedProgress: entry?.listData?.progress,
    })
    return (
        <p className="truncate">
            {withApostrophes(displayTitle)}{" "}
            {episodeTitle && !blurTitle && (
                <span lang={languageOf(episodeTitle)} className="text-muted">
                    - {withApostrophes(episodeTitle)}
                </span>
            )}
        </p>
    )
}
