/*
 * Turns a click on an episode into a stream start and prepares the episode that follows it. The
 * start is chosen from the auto-select state, the file choice and the previous torrent, then
 * passed to the stream starter. Afterwards the next episode is stored for autoplay, unless its
 * file couldn't be determined. External playback runs through the same function with another
 * playback method forced.
 */
import { useAtomValue, useSetAtom, useStore } from "jotai"
import { createLogger } from "@/core/browser/logger"
import type { AnimeEntry, AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { TorrentstreamBatchHistory } from "@/core/records/torrent-stream"
import { useSelectedDebridService } from "@/core/state/server-status"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useForcePlaybackMethod } from "../../start/force-playback-method"
import { autoplayInfoAtom, findAutoplayInfo, useAutoPlayTorrent } from "../autoplay-info"
import { STREAM_KINDS, type StreamKind } from "../stream-kinds"
import { chooseStreamStart } from "../stream-start"
import { ownPendingVideoAtom } from "../stream-state"
import { useStreamStarter } from "../use-stream-starter"

const log = createLogger("TORRENTSTREAM")

interface StreamedAnime {
    kind: StreamKind
    entry: AnimeEntry
    /**
     * Needed only to find the next episode. Without it the clicked episode still plays, but
     * nothing is stored for autoplay.
     */
    episodes: AnimeEntryEpisode[] | null | undefined
    isServerChoosing: boolean
    previous: TorrentstreamBatchHistory | null
}

/**
 * Returns functions that stream an episode. `playExternally` uses the media player on the server's machine instead of
 * the built-in player. It's undefined if the built-in player is turned off.
 */
export function usePlayStreamedEpisode({ kind, entry, episodes, isServerChoosing, previous }: StreamedAnime) {
    const { autoSelectFileAtom, autoplayType } = STREAM_KINDS[kind]
    const mediaId = entry.mediaId ?? 0
    const isFileChosenByServer = useAtomValue(autoSelectFileAtom)
    // Gives `play` the pending video as it is at the moment of the click, without rendering again
    // on each change.
    const store = useStore()
    const setAutoplayInfo = useSetAtom(autoplayInfoAtom)
    const { setAutoPlayTorrent } = useAutoPlayTorrent()
    const { playEpisode, isPending, isUsingNativePlayer } = useStreamStarter(kind)
    const { forcePlaybackMethodFn } = useForcePlaybackMethod()
    // TorBox numbers a torrent's files differently, so the stored file numbers can't be used.
    const isTorbox = useSelectedDebridService().selectedDebridService === "torbox" && kind === "debrid"

    // The previous torrent is passed on only for an episode with an AniDB ID. On TorBox the server
    // must also be choosing the file, because a start from the previous torrent would otherwise
    // rely on its stored file numbers.
    const chooseStart = ({ episodeNumber, aniDBEpisode }: AnimeEntryEpisode) =>
        chooseStreamStart({
            kind,
            episode: { episodeNumber: episodeNumber ?? 0, aniDBEpisode: aniDBEpisode ?? "" },
            isServerChoosing,
            previous: aniDBEpisode && (isFileChosenByServer || !isTorbox) ? previous : null,
            file: isFileChosenByServer ? "server" : "known",
        })

    const play = useLatestCallback((episode: AnimeEntryEpisode) => {
        const { aniDBEpisode, episodeNumber } = episode
        // Ignore clicks while a torrent is starting. `isPending` alone isn't enough, because it can still be true after
        // the user has stopped the stream.
        if (kind === "torrent" && isPending && store.get(ownPendingVideoAtom)) return
        // Without an AniDB ID only a torrent stream with manual selection can go on. Other cases
        // end here without starting anything.
        if (!aniDBEpisode && (kind === "debrid" || isServerChoosing)) return

        const start = chooseStart(episode)
        // A torrent is remembered for autoplay only when the start already contains one. Starts
        // from the server or from a search have none to store yet.
        if (kind === "torrent" && start.from === "torrent") {
            setAutoPlayTorrent(start.torrent, entry, previous?.batchEpisodeFiles)
        }
        playEpisode(start, mediaId, episode)

        // True if the server picks the file after the start, so no stored file number is involved.
        // Only then can TorBox continue to the next episode.
        const isFileKnownLater = start.from === "server" || (start.from === "search" && isFileChosenByServer)
        if (!aniDBEpisode || !episodes?.length || (isTorbox && !isFileKnownLater)) return
        const next = findAutoplayInfo(autoplayType, entry, episodes, episodeNumber ?? 0)
        log.info("Auto select, Next episode", next?.episodeNumber)
        // Also runs when no next episode was found, so the information from an earlier episode is
        // replaced.
        setAutoplayInfo(next)
    })
    const playExternally = useLatestCallback((episode: AnimeEntryEpisode) =>
        forcePlaybackMethodFn("playbackmanager", () => play(episode)),
    )
    // The undefined value is passed down to the episode cells, which then leave out the external
    // playback item.
    return { play, playExternally: isUsingNativePlayer ? playExternally : undefined }
}
