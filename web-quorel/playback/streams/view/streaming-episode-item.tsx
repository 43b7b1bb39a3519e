/*
 * Draws the grid cell of one streamable episode, with a details dialog and an action menu beside
 * it. The display values are derived from the episode, while the progress and the callbacks come
 * from the parent. Clicking the cell or the external playback item hands the same episode back to
 * the parent, which decides how to start it.
 */
import { memo } from "react"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { AnimeMedia } from "@/core/records/anime-media"
import { EpisodeActionsMenu, PlayExternallyItem } from "@/entry/episodes/episode-actions-menu"
import { EpisodeGridItem } from "@/entry/episodes/episode-grid-item"
import { getEpisodeGridItemValues } from "@/entry/episodes/episode-grid-item-values"
import { EpisodeInfoModal } from "@/entry/episodes/episode-info-modal"
import { PluginEpisodeGridItemMenuItems } from "@/extensions/places"

interface StreamingEpisodeItemProps {
    episode: AnimeEntryEpisode
    media: AnimeMedia
    /**
     * The number of episodes watched so far. With 3, an episode whose `progressNumber` is 3 counts
     * as watched and one with 4 doesn't. A missing number counts as 0, so the extra check for
     * progress above 0 keeps such episodes unwatched until something has been watched.
     */
    watchedProgress: number
    contextType: string
    onPlay: (episode: AnimeEntryEpisode) => void
    /**
     * If set, the plugin items share a menu with the external playback item. Otherwise they are
     * rendered alone, as a dropdown menu of their own.
     */
    onPlayExternally?: (episode: AnimeEntryEpisode) => void
}

export const StreamingEpisodeItem = memo(function StreamingEpisodeItem({
    episode,
    media,
    watchedProgress,
    contextType,
    onPlay,
    onPlayExternally,
}: StreamingEpisodeItemProps) {
    // `title` is taken out because the cell falls back to the anime's title when it's empty, while
    // the details dialog gets it unchanged.
    const { title, ...values } = getEpisodeGridItemValues(episode)
    const { isFiller, length, airDate } = episode.episodeMetadata ?? {}
    return (
        <EpisodeGridItem
            {...values}
            title={title || media.title?.userPreferred}
            media={media}
            isFiller={isFiller}
            length={length}
            isWatched={watchedProgress > 0 && watchedProgress >= (episode.progressNumber ?? 0)}
            watchedProgress={watchedProgress}
            onClick={() => onPlay(episode)}
            action={
                <>
                    <EpisodeInfoModal
                        title={title}
                        image={values.image}
                        episodeTitle={values.episodeTitle}
                        airDate={airDate}
                        length={length}
                        summary={values.description}
                        isInvalid={values.isInvalid}
                    />
                    {onPlayExternally ? (
                        <EpisodeActionsMenu>
                            <PlayExternallyItem onSelect={() => onPlayExternally(episode)} />
                            <PluginEpisodeGridItemMenuItems
                                isDropdownMenu={false}
                                type={contextType}
                                episode={episode}
                            />
                        </EpisodeActionsMenu>
                    ) : (
                        <PluginEpisodeGridItemMenuItems isDropdownMenu type={contextType} episode={episode} />
                    )}
                </>
            }
        />
    )
})
