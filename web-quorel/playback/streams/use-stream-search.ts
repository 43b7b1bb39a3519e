import { useSetAtom, useStore } from "jotai"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import {
    torrentSearchDrawerTypeAtom,
    torrentSearchEpisodeNumberAtom,
    torrentSearchStreamEpisodeAtom,
} from "@/torrents/torrent-search-state"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useForcePlaybackMethod } from "../start/force-playback-method"
import { STREAM_KINDS, type StreamKind } from "./stream-kinds"

/** Returns a function that opens the torrent search for an episode to stream. */
export function useStreamSearch(kind: StreamKind) {
    const store = useStore()
    const setStreamEpisode = useSetAtom(torrentSearchStreamEpisodeAtom)
    const { keepForcePlaybackMethod } = useForcePlaybackMethod()

    return useLatestCallback((episode: AnimeEntryEpisode) => {
        const { search, autoSelectFileAtom } = STREAM_KINDS[kind]
        keepForcePlaybackMethod()
        setStreamEpisode(episode)
        store.set(torrentSearchEpisodeNumberAtom, episode.episodeNumber ?? undefined)
        store.set(torrentSearchDrawerTypeAtom, store.get(autoSelectFileAtom) ? search.withoutFile : search.withFile)
    })
}
