import { Plus } from "lucide-react"
import { useEffect } from "react"
import type { LibraryCollection } from "@/core/records/library-collection"
import type { PlaylistEpisode } from "@/core/records/playlist"
import { isSamePlaylistEpisode } from "@/core/state/playlist-episode"
import { Button } from "@/ui/feedback/button"
import { SortableList } from "@/ui/form/sortable-list"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { getPlaylistEpisodeKey } from "../playlist-episode"
import { PlaylistAnimePicker } from "./playlist-anime-picker"
import { PlaylistEpisodeEditorRow } from "./playlist-episode-editor-row"
import { MAX_EPISODES, withoutEpisode, withWatchTypes } from "./playlist-selection"
import { usePlaylistStreams } from "./use-playlist-streams"

export interface ChosenEpisodesProps {
    episodes: PlaylistEpisode[]
    setEpisodes: (episodes: PlaylistEpisode[]) => void
}

interface PlaylistEpisodesEditorProps extends ChosenEpisodesProps {
    libraryCollection: LibraryCollection | undefined
}

/** Lets the user edit a playlist's episodes, their order and how each one is played. */
export function PlaylistEpisodesEditor({ episodes, setEpisodes, libraryCollection }: PlaylistEpisodesEditorProps) {
    const streams = usePlaylistStreams()
    useDefaultWatchTypes(episodes, setEpisodes)
    const remove = useLatestCallback((episode: PlaylistEpisode) => setEpisodes(withoutEpisode(episodes, episode)))
    const change = useLatestCallback((changed: PlaylistEpisode) =>
        setEpisodes(episodes.map((episode) => (isSamePlaylistEpisode(episode, changed) ? changed : episode))),
    )
    return (
        <section className="min-w-0 space-y-3">
            <div className="flex items-center justify-between gap-4">
                <h4 className="font-semibold text-sm">
                    Episodes <span className="ml-1 font-normal text-muted tabular-nums">{episodes.length || ""}</span>
                </h4>
                <PlaylistAnimePicker
                    episodes={episodes}
                    libraryCollection={libraryCollection}
                    trigger={
                        <Button
                            intent="gray-subtle"
                            size="sm"
                            leftIcon={<Plus />}
                            disabled={episodes.length >= MAX_EPISODES}
                        >
                            Add episodes
                        </Button>
                    }
                />
            </div>
            {episodes.length ? (
                <SortableList
                    items={episodes}
                    getKey={getPlaylistEpisodeKey}
                    onSort={setEpisodes}
                    isDraggedByRow
                    className="space-y-2"
                    rowClass="rounded-xl border bg-paper-lighter transition-colors hover:border-border-strong data-dragging:border-border-strong data-dragging:shadow-float"
                >
                    {(episode) => (
                        <PlaylistEpisodeEditorRow
                            episode={episode}
                            streams={streams}
                            onChange={change}
                            onRemove={remove}
                        />
                    )}
                </SortableList>
            ) : (
                <div className="space-y-1 rounded-xl border border-dashed px-4 py-8 text-center text-sm">
                    <p>No episodes yet</p>
                    <p className="text-muted">Add some, then drag them into order</p>
                </div>
            )}
        </section>
    )
}

/**
 * Delay in ms before an episode without a watch type gets the default one. It lets the user see that clicking the
 * selected type has deselected it.
 */
const DEFAULT_DELAY = 300

function useDefaultWatchTypes(episodes: PlaylistEpisode[], setEpisodes: ChosenEpisodesProps["setEpisodes"]): void {
    const streams = usePlaylistStreams()
    const fill = useLatestCallback(() => setEpisodes(withWatchTypes(episodes, streams)))
    const isUnfinished = withWatchTypes(episodes, streams).some((episode, index) => episode !== episodes[index])
    useEffect(() => {
        if (!isUnfinished) return
        const timer = setTimeout(fill, DEFAULT_DELAY)
        return () => clearTimeout(timer)
    }, [isUnfinished, fill])
}
