/*
 * Lays out an anime's episodes as a carousel of those to stream next, followed by a paginated grid
 * of the whole collection. The outer component waits for both the entry and the collection, and
 * the inner one derives the carousel's episodes from them. The first of those episodes is also the
 * one offered for playing on mount. Clicks in the carousel and in the grid end in the same
 * callbacks.
 */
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
    /** Lets plugins identify the view. */
    contextType: "torrentstream" | "debridstream" | `episodeTab:${string}`
    onEpisodeClick: (episode: AnimeEntryEpisode) => void
    /** Called with the next episode if the page was opened to play it. */
    onPlayNextEpisodeOnMount: (episode: AnimeEntryEpisode) => void
    /** If undefined, the menus don't offer external playback. */
    onPlayExternallyEpisodeClick?: (episode: AnimeEntryEpisode) => void
    bottomSection?: ReactNode
}

/** Lists an anime's episodes, whether or not they're in the library. */
export function StreamingEpisodeList({ entry, episodeCollection, ...rest }: StreamingEpisodeListProps) {
    // Renders nothing until both values exist. The check sits outside `Episodes` so that the hooks
    // there can use them without null checks.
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
    // An anime without list data counts as not started. With a progress of 4 the grid opens on the
    // page with episode 5, and with 0 no page is requested.
    const progress = listData?.progress ?? 0
    const episodesToStream = useMemo(() => getEpisodesToStream(entry, episodes), [entry, episodes])
    const { data: watchHistory } = useGetContinuityWatchHistory()

    // Undefined if there is nothing to stream. The flag passed below is then false, and the
    // callback checks `next` again, so the parent never receives an undefined episode.
    const [next] = episodesToStream
    usePlayNextOnMount({ mediaId, onPlay: () => next && onPlayNextEpisodeOnMount(next) }, !!next)

    // The index refers to the full `episodes` array, not to the shorter list in the carousel. An
    // index without an episode, or an entry without media, gives an empty value instead of a cell.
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
    // Without episodes the note appears and the grid has length 0, but the bottom section is still
    // shown.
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
