import { useAtomValue, useSetAtom, useStore } from "jotai"
import { createLogger } from "@/core/browser/logger"
import { toast } from "@/core/browser/toast"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import { isAskedFromPageAtom } from "@/player/state/native-player-state"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useWatchPartySession } from "../covena/covena-state"
import { usePlaylistManager } from "../playlists/use-playlist-manager"
import { usePlayMediaFile } from "../start/use-play-media-file"
import { autoPlayTorrentAtom, autoplayInfoAtom, findAutoplayInfo } from "../streams/autoplay-info"
import { STREAM_KINDS, type StreamKind } from "../streams/stream-kinds"
import { chooseStreamStart } from "../streams/stream-start"
import { useStreamStarter } from "../streams/use-stream-starter"
import { findRequestedEpisode, isFromLibrary } from "./episode-navigation"
import {
    type EpisodeNavigationState,
    type EpisodeRequest,
    videoCorePlaylistStateAtom,
} from "./episode-navigation-state"

const log = createLogger("VIDEO CORE PLAYLIST")

/** Goes from the episode that plays to another one. Whoever follows a watch party stays with its host. */
export function useVideoCorePlaylist() {
    const playlistState = useAtomValue(videoCorePlaylistStateAtom)
    const { isPeer } = useWatchPartySession()
    const { playMediaFile } = usePlayMediaFile()
    const playlist = usePlaylistManager()
    const noteAsked = useSetAtom(isAskedFromPageAtom)
    const streamEpisode = { torrent: useEpisodeStream("torrent"), debrid: useEpisodeStream("debrid") }

    const playEpisode = useLatestCallback((request: EpisodeRequest) => {
        if (isPeer) return
        if (!playlistState) {
            toast.error("Unexpected error: No playlist state")
            return
        }
        log.info("Requesting episode", request)
        // What was asked from a page before may never have opened.
        noteAsked(false)
        if (playlist.currentPlaylist) {
            if (request === "previous" && playlist.prevPlaylistEpisode) playlist.playEpisode("previous", true)
            if (request === "next" && playlist.nextPlaylistEpisode) playlist.playEpisode("next", true)
            return
        }
        const episode = findRequestedEpisode(playlistState, request)
        if (!episode) {
            log.info("Episode not found for", request)
            return
        }

        const { type, animeEntry, onPlayEpisode } = playlistState
        if (type === "torrent" || type === "debrid") {
            streamEpisode[type](playlistState, episode)
        } else if (!isFromLibrary(type)) {
            if (onPlayEpisode) onPlayEpisode(request)
            else log.error("No onPlayEpisode function found for playback type", type)
        } else {
            const path = episode.localFile?.path
            if (!path) toast.error("Local file not found")
            else if (animeEntry.mediaId) playMediaFile({ path, mediaId: animeEntry.mediaId, episode })
        }
    })

    return {
        playlistState,
        animeEntry: playlistState?.animeEntry,
        /** The server's playlist says what comes next. */
        isGlobalPlaylistActive: !!playlist.currentPlaylist,
        hasPreviousEpisode: !isPeer && !!playlistState?.previousEpisode,
        hasNextEpisode: !isPeer && !!playlistState?.nextEpisode,
        playEpisode,
    }
}

/** Streams another episode as the one that plays: from the same torrent where that has it. */
function useEpisodeStream(kind: StreamKind) {
    const store = useStore()
    const setAutoplayInfo = useSetAtom(autoplayInfoAtom)
    const { playEpisode } = useStreamStarter(kind)

    return useLatestCallback(({ animeEntry, episodes }: EpisodeNavigationState, episode: AnimeEntryEpisode) => {
        const { episodeNumber, aniDBEpisode } = episode
        if (!aniDBEpisode || episodeNumber == null || !animeEntry.mediaId) return
        const remembered = store.get(autoPlayTorrentAtom)
        const isReusable = remembered?.torrent?.isBatch && remembered.entry?.mediaId === animeEntry.mediaId
        const start = chooseStreamStart({
            kind,
            episode: { episodeNumber, aniDBEpisode },
            isServerChoosing: store.get(STREAM_KINDS[kind].autoSelectAtom),
            previous: isReusable ? { torrent: remembered.torrent, batchEpisodeFiles: remembered.batchFiles } : null,
            file: "best",
        })
        log.info("Stream requested for", episodeNumber, start.from)
        playEpisode(start, animeEntry.mediaId, episode)
        if (kind === "torrent" && start.from !== "search") {
            setAutoplayInfo(findAutoplayInfo("torrentstream", animeEntry, episodes, episodeNumber))
        }
    })
}
