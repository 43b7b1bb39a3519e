import { useAtomValue, useSetAtom, useStore } from "jotai"
import { createLogger } from "@/core/browser/logger"
import { toast } from "@/core/browser/toast"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import { isSamePlaylistEpisode } from "@/core/state/playlist-episode"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useWatchPartySession } from "../covena/covena-state"
import { playedPlaylistEpisodeAtom, playlistEpisodeWithoutTorrentAtom } from "../playlists/playlist-state"
import { usePlaylistManager } from "../playlists/use-playlist-manager"
import { usePlayMediaFile } from "../start/use-play-media-file"
import { autoplayInfoAtom, findAutoplayInfo, rememberedBatchAtom } from "../streams/autoplay-info"
import { STREAM_KINDS, type StreamKind } from "../streams/stream-kinds"
import { chooseStreamStart } from "../streams/stream-start"
import { ownPendingVideoAtom } from "../streams/stream-state"
import { useStreamStarter } from "../streams/use-stream-starter"
import { findRequestedEpisode, isFromLibrary } from "./episode-navigation"
import {
    type EndedVideo,
    type EpisodeNavigationState,
    type EpisodeRequest,
    playingEpisodeAtom,
    videoCorePlaylistStateAtom,
} from "./episode-navigation-state"

const log = createLogger("VIDEO CORE PLAYLIST")

/**
 * Returns the previous and next episodes, with functions to play them. If the server's playlist started the current
 * episode, both come from the playlist, otherwise from the anime. Guests of a watch party get neither, because they
 * follow the host.
 */
export function useVideoCorePlaylist() {
    const store = useStore()
    const playlistState = useAtomValue(videoCorePlaylistStateAtom)
    const soughtEpisode = useAtomValue(playlistEpisodeWithoutTorrentAtom)
    const { isPeer, isParticipant } = useWatchPartySession()
    const playlist = usePlaylistManager()
    const playAnimeEpisode = usePlayAnimeEpisode()
    const playedPlaylistEpisode = useAtomValue(playedPlaylistEpisodeAtom)
    const playingEpisode = useAtomValue(playingEpisodeAtom)
    const isGlobalPlaylistActive =
        playlist.currentPlaylist !== null && isSamePlaylistEpisode(playedPlaylistEpisode, { episode: playingEpisode })

    const neighbours = isGlobalPlaylistActive
        ? {
              previousEpisode: playlist.prevPlaylistEpisode?.episode,
              // If the user still has to select a torrent for an episode, offer that episode as the next one, because
              // it hasn't been played yet.
              nextEpisode: (soughtEpisode ?? playlist.nextPlaylistEpisode)?.episode,
          }
        : playlistState
    const previousEpisode = isPeer ? null : neighbours?.previousEpisode
    const nextEpisode = isPeer ? null : neighbours?.nextEpisode

    const playEpisode = useLatestCallback((request: EpisodeRequest) => {
        if (isPeer) return
        log.info("Requesting episode", request)
        if (!isGlobalPlaylistActive) playAnimeEpisode(playlistState, request)
        else if (request === "previous" && previousEpisode) playlist.playEpisode("previous", true)
        else if (request === "next" && soughtEpisode) playlist.reopenEpisode()
        else if (request === "next" && nextEpisode) playlist.playEpisode("next", true)
    })

    return {
        playlistState,
        animeEntry: playlistState?.animeEntry,
        /** Whether the previous and next episodes come from the server's playlist. */
        isGlobalPlaylistActive,
        previousEpisode,
        nextEpisode,
        hasPreviousEpisode: !!previousEpisode,
        hasNextEpisode: !!nextEpisode,
        playEpisode,
        /**
         * Call this when a video ends. If auto-next is on, plays the next episode, except in a watch party. Outside a
         * playlist, a video that was already requested takes precedence.
         */
        handleVideoEnd: useLatestCallback(({ isAutoNext, isOpenedByServer, isCovenaWatchParty }: EndedVideo) => {
            if (!isAutoNext || isParticipant || isCovenaWatchParty) return
            // If the server opened the player, the server also plays the playlist's next episode.
            if (isGlobalPlaylistActive && isOpenedByServer) {
                log.info("Skipping frontend auto next for native global playlist")
            } else if (nextEpisode && (isGlobalPlaylistActive || !store.get(ownPendingVideoAtom))) {
                playEpisode("next")
            }
        }),
    }
}

export type EpisodeNavigation = ReturnType<typeof useVideoCorePlaylist>

function usePlayAnimeEpisode() {
    const { playMediaFile } = usePlayMediaFile()
    const streamEpisode = { torrent: useEpisodeStream("torrent"), debrid: useEpisodeStream("debrid") }

    return (state: EpisodeNavigationState | null, request: EpisodeRequest) => {
        if (!state) {
            toast.error("Unexpected error: No playlist state")
            return
        }
        const episode = findRequestedEpisode(state, request)
        if (!episode) {
            log.info("Episode not found for", request)
            return
        }
        const { type, animeEntry, onPlayEpisode } = state
        if (type === "torrent" || type === "debrid") {
            streamEpisode[type](state, episode)
        } else if (!isFromLibrary(type)) {
            if (onPlayEpisode) onPlayEpisode(request)
            else log.error("No onPlayEpisode function found for playback type", type)
        } else {
            const path = episode.localFile?.path
            if (!path) toast.error("Local file not found")
            else if (animeEntry.mediaId) playMediaFile({ path, mediaId: animeEntry.mediaId, episode })
        }
    }
}

/**
 * Returns a function that streams another episode. If auto-select is off, it reuses the anime's stored batch torrent
 * or, without one, opens the torrent search.
 */
function useEpisodeStream(kind: StreamKind) {
    const store = useStore()
    const setAutoplayInfo = useSetAtom(autoplayInfoAtom)
    const { playEpisode } = useStreamStarter(kind)

    return useLatestCallback(({ animeEntry, episodes }: EpisodeNavigationState, episode: AnimeEntryEpisode) => {
        const { episodeNumber, aniDBEpisode } = episode
        if (!aniDBEpisode || episodeNumber == null || !animeEntry.mediaId) return
        const start = chooseStreamStart({
            kind,
            episode: { episodeNumber, aniDBEpisode },
            isServerChoosing: store.get(STREAM_KINDS[kind].autoSelectAtom),
            previous: store.get(rememberedBatchAtom(animeEntry.mediaId)),
            file: "best",
        })
        log.info("Stream requested for", episodeNumber, start.from)
        playEpisode(start, animeEntry.mediaId, episode)
        if (kind === "torrent" && start.from !== "search") {
            setAutoplayInfo(findAutoplayInfo("torrentstream", animeEntry, episodes, episodeNumber))
        }
    })
}
