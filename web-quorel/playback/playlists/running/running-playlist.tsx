import { useAtomValue } from "jotai"
import { useGetAnimeEntry } from "@/core/api/anime-entries"
import { TorrentSearchDrawer } from "@/entry/places"
import { torrentSearchStreamEpisodeAtom } from "@/torrents/torrent-search-state"
import { isServerPlayerOpenAtom } from "../../streams/stream-state"
import { PlaylistManagerPanel } from "./playlist-manager-panel"
import { PlaylistManagerPopup } from "./playlist-manager-popup"
import { PlaylistProgressPrompt } from "./playlist-progress-prompt"

export function RunningPlaylist() {
    const isPlayerOpen = useAtomValue(isServerPlayerOpenAtom)
    return (
        <>
            <EpisodeTorrentSearch />
            <PlaylistProgressPrompt />
            {!isPlayerOpen && (
                <PlaylistManagerPopup>
                    <PlaylistManagerPanel />
                </PlaylistManagerPopup>
            )}
        </>
    )
}

/** For an episode of which the user chooses the torrent. */
function EpisodeTorrentSearch() {
    const episode = useAtomValue(torrentSearchStreamEpisodeAtom)
    const { data: entry } = useGetAnimeEntry(episode?.baseAnime?.id)
    return episode && entry && <TorrentSearchDrawer entry={entry} isPlaylistDrawer />
}
