import { useSetAtom, useStore } from "jotai"
import { getEntryAddress, getEntryType } from "@/core/navigation/entry-address"
import { usePathname, useRouter, useSearchParams } from "@/core/navigation/router"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { PlaylistEpisode } from "@/core/records/playlist"
import { useServerStatus } from "@/core/state/server-status"
import { animeEntryPageViewAtom } from "@/entry/page/entry-page-view"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useLeavePagePlayer } from "../start/use-leave-page-player"
import { usePlayMediaFile } from "../start/use-play-media-file"
import { rememberedBatchAtom } from "../streams/autoplay-info"
import { STREAM_KINDS, type StreamKind } from "../streams/stream-kinds"
import { chooseStreamStart } from "../streams/stream-start"
import { useStreamStarter } from "../streams/use-stream-starter"

/** Returns a function that plays an episode with the watch type that was selected in the playlist. */
export function usePlayPlaylistEpisode() {
    const router = useRouter()
    const isEntryOpen = getEntryType(usePathname()) === "anime"
    const openMediaId = useSearchParams().get("id")
    const setEntryPageView = useSetAtom(animeEntryPageViewAtom)
    const { torrentstreamSettings, debridSettings } = useServerStatus() ?? {}
    const { playMediaFile } = usePlayMediaFile()
    const streamTorrent = useStreamPlaylistEpisode("torrent", !!torrentstreamSettings?.autoSelect)
    const streamDebrid = useStreamPlaylistEpisode("debrid", !!debridSettings?.streamAutoSelect)

    return useLatestCallback(({ episode, watchType }: PlaylistEpisode) => {
        const mediaId = episode?.baseAnime?.id
        if (!mediaId) return
        switch (watchType) {
            case "localfile":
            case "covena": {
                const path = episode.localFile?.path
                if (path) playMediaFile({ path, mediaId, episode })
                return
            }
            case "torrent":
                return streamTorrent(mediaId, episode)
            case "debrid":
                return streamDebrid(mediaId, episode)
            case "online":
                router.push(`${getEntryAddress("anime", mediaId)}&tab=onlinestream&episode=${episode.episodeNumber}`)
                // An anime's page reads the view from the URL only when it opens. If this anime's page is already open,
                // its view must be set here.
                if (!isEntryOpen || openMediaId === String(mediaId)) setEntryPageView("onlinestream")
        }
    })
}

function useStreamPlaylistEpisode(kind: StreamKind, isServerChoosing: boolean) {
    const store = useStore()
    const { playEpisode } = useStreamStarter(kind)
    const leavePagePlayer = useLeavePagePlayer()

    return useLatestCallback((mediaId: number, episode: AnimeEntryEpisode) => {
        const start = chooseStreamStart({
            kind,
            episode: { episodeNumber: episode.episodeNumber ?? 0, aniDBEpisode: episode.aniDBEpisode ?? "" },
            isServerChoosing,
            previous: store.get(STREAM_KINDS[kind].autoSelectFileAtom) ? store.get(rememberedBatchAtom(mediaId)) : null,
            file: kind === "torrent" ? "best" : "server",
        })
        leavePagePlayer(mediaId, `${kind}stream`)
        playEpisode(start, mediaId, episode)
    })
}
