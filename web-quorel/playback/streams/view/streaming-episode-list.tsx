import { type ReactNode, useMemo } from "react"
import { useGetContinuityWatchHistory } from "@/core/api/continuity"
import type { AnimeEntry, AnimeEntryEpisode, AnimeEpisodeCollection } from "@/core/records/anime-entry"
import { EntryEpisodeCarousel } from "@/entry/episodes/entry-episode-carousel"
import { getEpisodeKey } from "@/entry/episodes/episode-key"
import { EpisodeListPaginatedGrid } from "@/entry/episodes/episode-list-paginated-grid"
import { EmptyNote } from "@/ui/feedback/empty-note"
import { usePlayNextOnMount } from "../../start/use-play-next-on-mount"
import { getEpisodesToStream } from "./episodes-to-stream"
import { StreamingEpisodeItem } from "./streaming-episode-item"

interface StreamingEpisodeListProps {
    entry?: AnimeEntry | null
    episodeCollection?: AnimeEpisodeCollection | null
    /** Tells plugins which view the episodes are in. */
    contextType: "torrentstream" | "debridstream" | `episodeTab:${string}`
    onEpisodeClick: (episode: AnimeEntryEpisode) => void
    /** The page was opened to play this one. */
    onPlayNextEpisodeOnMount: (episode: AnimeEntryEpisode) => void
    /** Where there is no choice, the menus don't offer it. */
    onPlayExternallyEpisodeClick?: (episode: AnimeEntryEpisode) => void
    /** Follows the episodes. */
    bottomSection?: ReactNode
}

/** All episodes of an anime, whether the library has them or not. */
export function StreamingEpisodeList({ entry, episodeCollection, ...rest }: StreamingEpisodeListProps) {
    return entry && episodeCollection && <Episodes {...rest} entry={entry} episodeCollection={episodeCollection} />
}

function Episodes({
    entry,
    episodeCollection: { episodes },
    contextType,
    onEpisodeClick,
    onPlayNextEpisodeOnMount,
    onPlayExternallyEpisodeClick,
    bottomSection,
}: StreamingEpisodeListProps & { entry: AnimeEntry; episodeCollection: AnimeEpisodeCollection }) {
    const { media, mediaId, listData } = entry
    const progress = listData?.progress ?? 0
    const episodesToStream = useMemo(() => getEpisodesToStream(entry, episodes), [entry, episodes])
    const { data: watchHistory } = useGetContinuityWatchHistory()

    const [next] = episodesToStream
    usePlayNextOnMount({ mediaId, onPlay: () => next && onPlayNextEpisodeOnMount(next) }, !!next)

    const renderEpisode = (index: number) => {
        const episode = episodes?.[index]
        return (
            episode &&
            media && (
                <StreamingEpisodeItem
                    key={getEpisodeKey(episode)}
                    episode={episode}
                    media={media}
                    watchedProgress={progress}
                    contextType={contextType}
                    onPlay={onEpisodeClick}
                    onPlayExternally={onPlayExternallyEpisodeClick}
                />
            )
        )
    }
    return (
        <div className="space-y-10">
            {episodesToStream.length > 0 && (
                <EntryEpisodeCarousel
                    entry={entry}
                    episodes={episodesToStream}
                    watchHistory={watchHistory}
                    hasDiscrepancy={episodes?.some(({ type }) => type === "special")}
                    contextType={contextType}
                    onPlay={onEpisodeClick}
                    onPlayExternally={onPlayExternallyEpisodeClick}
                />
            )}
            {!episodes?.length && <EmptyNote>No episodes are known yet</EmptyNote>}
            <EpisodeListPaginatedGrid
                length={episodes?.length ?? 0}
                shouldDefaultToPageWithEpisode={progress ? progress + 1 : undefined}
                renderItem={renderEpisode}
            />
            {bottomSection}
        </div>
    )
}
