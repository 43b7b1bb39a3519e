import { Check } from "lucide-react"
import { memo, useEffect, useMemo } from "react"
import { useGetPlaylistEpisodes } from "@/core/api/playlist"
import { toast } from "@/core/browser/toast"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { LibraryCollectionEntry } from "@/core/records/library-collection"
import type { PlaylistEpisode } from "@/core/records/playlist"
import { VirtualGrid } from "@/entry/cards/virtual-grid"
import { Button } from "@/ui/feedback/button"
import { EmptyNote } from "@/ui/feedback/empty-note"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { ScrollArea } from "@/ui/fields/scroll-area"
import { cn } from "@/ui/foundation/class-names"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { getPlaylistEpisodeKey } from "../playlist-episode"
import { PlaylistEpisodePicture } from "../playlist-episode-picture"
import { describeEpisodeNumber } from "../playlist-episode-texts"
import { usePlaylistEditorManager } from "../use-playlist-editor-manager"
import type { ChosenEpisodesProps } from "./playlist-episodes-editor"
import { addEpisodes, isChosen, MAX_EPISODES, withoutAnime, withoutEpisode } from "./playlist-selection"

interface PlaylistMediaEpisodeSelectorProps extends ChosenEpisodesProps {
    entry: LibraryCollectionEntry
}

export function PlaylistMediaEpisodeSelector({ entry, episodes, setEpisodes }: PlaylistMediaEpisodeSelectorProps) {
    const { data, isLoading, isLoadingError, isFetching, refetch } = useGetPlaylistEpisodes(entry.mediaId)
    const candidates = useMemo(() => data && sortCandidates(data), [data])

    const add = useLatestCallback((added: PlaylistEpisode[]): boolean => {
        const { episodes: all, isFull } = addEpisodes(episodes, added)
        if (isFull) toast.error(`You can't add more than ${MAX_EPISODES} episodes to a playlist`)
        if (all.length === episodes.length) return false
        setEpisodes(all)
        return true
    })
    const toggle = useLatestCallback((episode: PlaylistEpisode) => {
        if (isChosen(episodes, episode)) setEpisodes(withoutEpisode(episodes, episode))
        else add([episode])
    })
    useAddPendingEpisode(entry.mediaId, episodes, candidates, add)

    if (isLoading) return <LoadingSpinner />
    if (isLoadingError) {
        return <LuffyError title="The episodes could not be loaded" reset={refetch} isResetting={isFetching} />
    }
    if (!candidates?.length) {
        return <EmptyNote>No episodes found</EmptyNote>
    }
    const isAllChosen = candidates.every((candidate) => isChosen(episodes, candidate))
    return (
        <div className="space-y-2">
            <Button
                intent="white-link"
                size="sm"
                className="px-0"
                onClick={() => (isAllChosen ? setEpisodes(withoutAnime(episodes, entry.mediaId)) : add(candidates))}
            >
                {isAllChosen ? "Deselect all" : "Select all"}
            </Button>
            <ScrollArea className="-mx-3" viewportClass="max-h-[60dvh] px-3">
                <VirtualGrid items={candidates} className="grid-cols-1 gap-1">
                    {(episode) => (
                        <CandidateRow
                            key={getPlaylistEpisodeKey(episode)}
                            episode={episode}
                            anime={entry.media}
                            isChosen={isChosen(episodes, episode)}
                            onClick={toggle}
                        />
                    )}
                </VirtualGrid>
            </ScrollArea>
        </div>
    )
}

function sortCandidates(candidates: PlaylistEpisode[]): PlaylistEpisode[] {
    const progress = ({ episode }: PlaylistEpisode) => episode?.progressNumber ?? 0
    return candidates.filter(({ episode }) => episode).sort((one, other) => progress(one) - progress(other))
}

/** Time in ms before the episode is added, so that the user sees where it's added. */
const ADDING_DELAY = 400

/** Adds the episode that the editor was opened for. */
function useAddPendingEpisode(
    mediaId: number | null | undefined,
    episodes: PlaylistEpisode[],
    candidates: PlaylistEpisode[] | null | undefined,
    add: (episodes: PlaylistEpisode[]) => boolean,
): void {
    const { selectedMedia, episodeToAdd, setEpisodeToAdd } = usePlaylistEditorManager()
    const isWaiting = !!candidates && !!episodeToAdd && selectedMedia === mediaId

    const addWaiting = useLatestCallback(() => {
        setEpisodeToAdd(null)
        const isWanted = ({ episode }: PlaylistEpisode) => episode?.aniDBEpisode === episodeToAdd
        const wanted = candidates?.find(isWanted)
        if (episodes.some((chosen) => isWanted(chosen) && chosen.episode?.baseAnime?.id === mediaId)) {
            toast.info("Episode already added")
        } else if (wanted && add([wanted])) {
            toast.info("Episode added to playlist. Not saved yet.")
        }
    })
    useEffect(() => {
        if (!isWaiting) return
        const timer = setTimeout(addWaiting, ADDING_DELAY)
        return () => clearTimeout(timer)
    }, [isWaiting, addWaiting])
}

interface CandidateRowProps {
    episode: PlaylistEpisode
    anime: AnimeMedia | null | undefined
    isChosen: boolean
    onClick: (episode: PlaylistEpisode) => void
}

const CandidateRow = memo(function CandidateRow({ episode, anime, isChosen, onClick }: CandidateRowProps) {
    return (
        <button
            type="button"
            aria-pressed={isChosen}
            onClick={() => onClick(episode)}
            className={cn(
                "flex h-18 w-full cursor-pointer items-center gap-3 rounded-xl px-2 text-left transition-colors inset-focus-ring hover:bg-subtle",
                isChosen && "bg-subtle-highlight hover:bg-subtle-highlight",
            )}
        >
            <PlaylistEpisodePicture episode={episode} className="h-14 w-28" />
            <span className="min-w-0 grow">
                <span className="block font-semibold text-[0.9375rem] tabular-nums">
                    {describeEpisodeNumber(episode, anime)}
                </span>
                <span className="block truncate text-muted text-xs">{episode.episode?.localFile?.name}</span>
            </span>
            {isChosen && <Check aria-hidden="true" className="mr-1 size-5 shrink-0 text-brand" />}
        </button>
    )
})
