import { useAtomValue, useStore } from "jotai"
import { getEntryAddress } from "@/core/navigation/entry-address"
import { useRouter } from "@/core/navigation/router"
import type { AnimeEntry, AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { AnimeTorrent } from "@/core/records/torrent"
import { animeEntryPageViewAtom } from "@/entry/page/entry-page-view"
import { useLeavePagePlayer } from "@/playback/start/use-leave-page-player"
import { autoplayInfoAtom, findAutoplayInfo } from "@/playback/streams/autoplay-info"
import { STREAM_KINDS, type StreamKind } from "@/playback/streams/stream-kinds"
import { useStreamTorrent } from "@/torrents/search/use-stream-torrent"
import {
    torrentSearchDrawerTypeAtom,
    torrentSearchEpisodeNumberAtom,
    torrentSearchStreamEpisodeAtom,
} from "@/torrents/torrent-search-state"

interface StreamedMagnet {
    entry: AnimeEntry
    episodes: AnimeEntryEpisode[]
    episode: AnimeEntryEpisode
    torrent: AnimeTorrent
}

/**
 * Returns `stream`, which streams an episode from the torrent. If the user selects files manually, it opens the file
 * selection on the anime's page instead.
 */
export function useStreamMagnet(kind: StreamKind, { entry, episodes, episode, torrent }: StreamedMagnet) {
    const { search, autoSelectFileAtom, autoplayType } = STREAM_KINDS[kind]
    const isFileChosenByUser = !useAtomValue(autoSelectFileAtom)
    const type = isFileChosenByUser ? search.withFile : search.withoutFile
    const store = useStore()
    const { push } = useRouter()
    const streamTorrent = useStreamTorrent(type, entry)
    const leavePagePlayer = useLeavePagePlayer()

    const stream = () => {
        store.set(torrentSearchStreamEpisodeAtom, episode)
        store.set(torrentSearchEpisodeNumberAtom, episode.episodeNumber ?? undefined)
        store.set(autoplayInfoAtom, findAutoplayInfo(autoplayType, entry, episodes, episode.episodeNumber ?? 0))
        if (!isFileChosenByUser) leavePagePlayer(entry.mediaId ?? 0, autoplayType)
        streamTorrent(torrent)
        if (!isFileChosenByUser) return
        store.set(torrentSearchDrawerTypeAtom, type)
        // Set the view directly, because an anime's page that is already open ignores the `tab` parameter.
        store.set(animeEntryPageViewAtom, autoplayType)
        push(`${getEntryAddress("anime", entry.mediaId)}&tab=${autoplayType}`)
    }
    return { stream, isFileChosenByUser }
}
