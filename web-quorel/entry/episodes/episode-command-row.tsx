import type { AnimeEntry, AnimeEntryEpisode } from "@/core/records/anime-entry"
import { useThemeSettings } from "@/core/state/theme-settings"
import type { TovCommandItem } from "@/core/state/tov-command-injectables"
import { languageOf, withApostrophes } from "@/ui/media/media-text"
import { useEpisodeSpoilerState } from "./spoiler-hiding"

/** An episode in the command palette. */
export function describeEpisodeRow(episode: AnimeEntryEpisode, entry: AnimeEntry) {
    return {
        // No typed word should find a title that the row hides.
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
