import { TriangleAlert } from "lucide-react"
import { type ReactNode, useMemo } from "react"
import { getEpisodePercentWatched, useGetContinuityWatchHistory } from "@/core/api/continuity"
import { toast } from "@/core/browser/toast"
import type { AnimeEntry, AnimeEntryEpisode } from "@/core/records/anime-entry"
import { useServerStatus } from "@/core/state/server-status"
import { EntryEpisodeCarousel } from "@/entry/episodes/entry-episode-carousel"
import { getWatchHistoryNumber } from "@/entry/episodes/episode-card-values"
import { getEpisodeKey } from "@/entry/episodes/episode-key"
import { EpisodeListGrid } from "@/entry/episodes/episode-list-grid"
import { EpisodeListPaginatedGrid } from "@/entry/episodes/episode-list-paginated-grid"
import { isEpisodeWatched } from "@/entry/episodes/watched-episode"
import { findMissingNextEpisode } from "@/entry/page/first-view"
import { usePlayNextOnMount } from "@/playback/start/use-play-next-on-mount"
import { Alert } from "@/ui/feedback/alert"
import { LibraryEpisodeItem } from "./library-episode-item"
import { getLibraryEpisodeLists } from "./library-episode-lists"
import { UndownloadedEpisodeList } from "./undownloaded-episode-list"
import { useLibraryEpisodeCommands } from "./use-library-episode-commands"
import { usePlayEpisode } from "./use-play-episode"

export interface LibraryEpisodeSectionProps {
    entry: AnimeEntry
    /** Displayed below the episodes. */
    bottomSection?: ReactNode
    hideCarousel?: boolean
    maxCol?: number
}

/** Lists an anime's episodes in the library, and the missing episodes. */
export function LibraryEpisodeSection(props: LibraryEpisodeSectionProps) {
    const isOffline = useServerStatus()?.isOffline === true
    const { media, libraryData, listData, _isCovenaEntry: isOnCovenaHost } = props.entry
    if (!media) return null
    const isInLibrary = !!libraryData && (!!listData || !!isOnCovenaHost)
    return isInLibrary || isOffline ? <LibraryEpisodes {...props} isOffline={isOffline} /> : <NotInLibrary {...props} />
}

/** Shows a toast if the next episode can't play because it isn't in the library. */
function tellMissingEpisode(entry: AnimeEntry): void {
    const missing = findMissingNextEpisode(entry)
    if (missing !== undefined) toast.info(`Episode ${missing} is not in your library`)
}

function NotInLibrary({ entry, bottomSection, maxCol }: LibraryEpisodeSectionProps) {
    const { media, _isCovenaEntry: isOnCovenaHost } = entry
    const isReleased = media?.status !== "NOT_YET_RELEASED"
    usePlayNextOnMount({ mediaId: entry.mediaId, onPlay: () => tellMissingEpisode(entry) })
    return (
        <div className="space-y-10">
            <h2 className="flex items-center gap-2 font-semibold text-xl">
                {isReleased && <TriangleAlert aria-hidden="true" className="size-5 text-orange-300" />}
                {isReleased ? `Not in ${isOnCovenaHost ? "the Covena's" : "your"} library` : "Not yet released"}
            </h2>
            {!isOnCovenaHost && <UndownloadedEpisodeList entry={entry} maxCol={maxCol} />}
            {bottomSection}
        </div>
    )
}

function LibraryEpisodes({
    entry,
    bottomSection,
    hideCarousel = false,
    maxCol = 4,
    isOffline,
}: LibraryEpisodeSectionProps & { isOffline: boolean }) {
    const { media, nextEpisode, _isCovenaEntry: isOnCovenaHost } = entry
    const mediaId = entry.mediaId ?? 0
    const progress = entry.listData?.progress ?? 0
    const lists = useMemo(() => getLibraryEpisodeLists(entry), [entry])
    const { data: watchHistory } = useGetContinuityWatchHistory()
    const { play, playExternally } = usePlayEpisode(mediaId)

    useLibraryEpisodeCommands(entry, lists, play)
    usePlayNextOnMount({ mediaId, onPlay: () => (nextEpisode ? play(nextEpisode) : tellMissingEpisode(entry)) })

    if (!media) return null
    const item = (episode: AnimeEntryEpisode) => ({
        episode,
        media,
        watchedProgress: progress,
        onPlay: play,
        onPlayExternally: playExternally,
    })
    const renderMainEpisode = (index: number) => {
        const episode = lists.mainEpisodes[index]
        if (!episode) return null
        return (
            <LibraryEpisodeItem
                key={getEpisodeKey(episode)}
                {...item(episode)}
                isWatched={isEpisodeWatched(episode.progressNumber, progress)}
                percentageComplete={getEpisodePercentWatched(watchHistory, mediaId, getWatchHistoryNumber(episode))}
            />
        )
    }
    return (
        <div className="space-y-10">
            {lists.hasInvalidEpisodes && (
                <Alert intent="alert" description="Some episodes are invalid. Update the metadata to fix this." />
            )}
            {!hideCarousel && lists.episodesToWatch.length > 0 && (
                <EntryEpisodeCarousel
                    entry={entry}
                    contextType="library"
                    episodes={lists.episodesToWatch}
                    watchHistory={watchHistory}
                    onPlay={play}
                    onPlayExternally={playExternally}
                />
            )}
            <EpisodeListPaginatedGrid
                maxCol={maxCol}
                length={lists.mainEpisodes.length}
                renderItem={renderMainEpisode}
            />
            {!isOffline && !isOnCovenaHost && <UndownloadedEpisodeList entry={entry} maxCol={maxCol} />}
            {lists.specialEpisodes.length > 0 && (
                <section className="space-y-stack">
                    <h2 className="font-semibold text-2xl">Specials</h2>
                    <EpisodeListGrid data-episode-list-specials maxCol={maxCol}>
                        {lists.specialEpisodes.map((episode) => (
                            <LibraryEpisodeItem key={getEpisodeKey(episode)} {...item(episode)} />
                        ))}
                    </EpisodeListGrid>
                </section>
            )}
            {lists.ncEpisodes.length > 0 && (
                <section className="space-y-stack">
                    <h2 className="font-semibold text-2xl">Others</h2>
                    <EpisodeListGrid data-episode-list-others maxCol={maxCol}>
                        {lists.ncEpisodes.map((episode) => (
                            <LibraryEpisodeItem key={getEpisodeKey(episode)} {...item(episode)} />
                        ))}
                    </EpisodeListGrid>
                </section>
            )}
            {bottomSection}
        </div>
    )
}
