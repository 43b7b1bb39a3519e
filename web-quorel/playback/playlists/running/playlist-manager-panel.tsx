/*
 * Shows the running playlist's name and episodes above the buttons that control it. The state is
 * read from atoms and `usePlaylistManager`, and the buttons call that hook's functions. The
 * highlighted row depends on the current episode in the atom, so a click alone doesn't move it.
 */
import { useAtomValue } from "jotai"
import { RotateCcw, SkipBack, SkipForward, Square } from "lucide-react"
import { isSamePlaylistEpisode } from "@/core/state/playlist-episode"
import { ScrollArea } from "@/ui/fields/scroll-area"
import { languageOf } from "@/ui/media/media-text"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { getPlaylistEpisodeKey } from "../playlist-episode"
import { currentPlaylistEpisodeAtom } from "../playlist-state"
import { usePlaylistManager } from "../use-playlist-manager"
import { PlaylistManagerEpisodeRow } from "./playlist-manager-episode-row"

/**
 * Returns a fragment, so the parent must be a flex column with a limited height: the heading keeps
 * its size, and `min-h-0` lets the list shrink and scroll.
 */
export function PlaylistManagerPanel() {
    const currentEpisode = useAtomValue(currentPlaylistEpisodeAtom)
    // While a request is pending, three buttons are disabled so that a second one can't be sent
    // from here, but the playlist can still be stopped. Previous and next also need an episode on
    // their side.
    const {
        currentPlaylist,
        prevPlaylistEpisode,
        nextPlaylistEpisode,
        playEpisodeRequestPending: isPending,
        playEpisode,
        reopenEpisode,
        stopPlaylist,
    } = usePlaylistManager()
    // The previous and next buttons don't send a request right away: the user is first asked
    // whether the current episode counts as watched.
    return (
        <>
            <h4
                lang={languageOf(currentPlaylist?.name)}
                className="shrink-0 truncate border-b px-4 py-3.5 font-semibold text-lg max-sm:pr-14"
            >
                Playlist: {currentPlaylist?.name}
            </h4>
            <ScrollArea className="min-h-0 grow">
                <ul className="space-y-1 p-2">
                    {currentPlaylist?.episodes?.map((episode) => (
                        <PlaylistManagerEpisodeRow
                            key={getPlaylistEpisodeKey(episode)}
                            episode={episode}
                            isCurrent={isSamePlaylistEpisode(episode, currentEpisode)}
                        />
                    ))}
                </ul>
            </ScrollArea>
            <div className="flex items-center justify-center gap-2 border-t p-3">
                <NamedIconButton
                    label="Previous episode"
                    intent="gray-basic"
                    icon={<SkipBack />}
                    disabled={!prevPlaylistEpisode || isPending}
                    onClick={() => playEpisode("previous", false)}
                />
                <NamedIconButton
                    label="Reopen episode"
                    intent="gray-basic"
                    icon={<RotateCcw />}
                    disabled={isPending}
                    onClick={reopenEpisode}
                />
                <NamedIconButton label="Stop playlist" intent="alert-basic" icon={<Square />} onClick={stopPlaylist} />
                <NamedIconButton
                    label="Next episode"
                    intent="gray-basic"
                    icon={<SkipForward />}
                    disabled={!nextPlaylistEpisode || isPending}
                    onClick={() => playEpisode("next", false)}
                />
            </div>
        </>
    )
}
