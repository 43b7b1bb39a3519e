import { useStore } from "jotai"
import { createLogger } from "@/core/browser/logger"
import type { TorrentstreamStateMessage } from "@/core/records/torrent-stream"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { isSamePlaylistEpisode } from "@/core/state/playlist-episode"
import { useServerStatus } from "@/core/state/server-status"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { playedPlaylistEpisodeAtom } from "../playlists/playlist-state"
import { usePlaylistManager } from "../playlists/use-playlist-manager"
import { rememberedBatchAtom } from "./autoplay-info"
import { torrentstreamAutoSelectFileAtom } from "./stream-kinds"
import { chooseStreamStart } from "./stream-start"
import { builtInPlayerAtom, streamRecordsAtom } from "./stream-state"
import { useTorrentstreamAutoplay } from "./use-stream-autoplay"
import { useStreamStarter } from "./use-stream-starter"

const log = createLogger("TORRENT STREAM LISTENER")

export function TorrentstreamPreloadNextListener(): null {
    useTorrentstreamPreloadNextListener()
    return null
}

/** Prepares the next episode's torrent stream when the server sends "preload-next-stream". */
export function useTorrentstreamPreloadNextListener(): void {
    const store = useStore()
    const { autoSelect } = useServerStatus()?.torrentstreamSettings ?? {}
    const { nextPlaylistEpisode } = usePlaylistManager()
    const { torrentstreamAutoplayInfo, autoplayNextTorrentstreamEpisode } = useTorrentstreamAutoplay()
    const { startStream } = useStreamStarter("torrent")

    const preparePlaylistEpisode = () => {
        const { episode, watchType } = nextPlaylistEpisode ?? {}
        const mediaId = episode?.baseAnime?.id
        if (watchType !== "torrent" || !mediaId || !episode?.aniDBEpisode || episode.episodeNumber == null) return
        const wanted = { mediaId, episodeNumber: episode.episodeNumber, aniDBEpisode: episode.aniDBEpisode }
        const start = chooseStreamStart({
            kind: "torrent",
            episode: wanted,
            isServerChoosing: !!autoSelect,
            previous: store.get(torrentstreamAutoSelectFileAtom) ? store.get(rememberedBatchAtom(mediaId)) : null,
            file: "best",
        })
        log.info("Preparing next stream of the playlist", wanted, start.from)
        if (start.from !== "search") startStream({ start, episode: wanted, preload: true })
    }

    const onMessage = useLatestCallback((message: TorrentstreamStateMessage | null | undefined) => {
        // The server sends this event to all devices, but only the one that requested the current torrent must handle
        // it.
        if (message?.state !== "preload-next-stream" || !store.get(streamRecordsAtom).playing?.isOwn) return
        // The current episode is unknown if it plays outside the built-in player. In that case, assume that it belongs
        // to the playlist.
        const episode = store.get(builtInPlayerAtom)?.episode
        const isPlaylists = !episode || isSamePlaylistEpisode(store.get(playedPlaylistEpisodeAtom), { episode })
        if (nextPlaylistEpisode && isPlaylists) {
            preparePlaylistEpisode()
        } else if (torrentstreamAutoplayInfo) {
            log.info("Preparing next stream for episode", torrentstreamAutoplayInfo.episodeNumber)
            autoplayNextTorrentstreamEpisode(true)
        }
    })
    useWebsocketMessageListener({ type: "torrentstream-state", onMessage })
}
