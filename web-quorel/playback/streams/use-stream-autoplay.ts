import { useAtom, useStore } from "jotai"
import { createLogger } from "@/core/browser/logger"
import { toast } from "@/core/browser/toast"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { type AutoplayInfo, autoplayInfoAtom, findAutoplayInfo, rememberedBatchAtom } from "./autoplay-info"
import { STREAM_KINDS, type StreamKind } from "./stream-kinds"
import { chooseStreamStart } from "./stream-start"
import { useStreamStarter } from "./use-stream-starter"

const log = createLogger("TORRENT STREAM AUTOPLAY")

/** Returns the next episode of a torrent stream, with functions to play and change it. */
export function useTorrentstreamAutoplay() {
    const { info, setInfo, playNext } = useStreamAutoplay("torrent")
    return {
        torrentstreamAutoplayInfo: info,
        hasNextTorrentstreamEpisode: !!info,
        setTorrentstreamAutoplayInfo: setInfo,
        /** Streams the next episode, or only prepares its stream if `preload` is true. */
        autoplayNextTorrentstreamEpisode: playNext,
        resetTorrentstreamAutoplayInfo: useLatestCallback(() => setInfo(null)),
    }
}

/** Like `useTorrentstreamAutoplay`, for streams from the user's debrid service. */
export function useDebridstreamAutoplay() {
    const { info, setInfo, playNext } = useStreamAutoplay("debrid")
    return {
        debridstreamAutoplayInfo: info,
        hasNextDebridstreamEpisode: !!info,
        setDebridstreamAutoplayInfo: setInfo,
        autoplayNextDebridstreamEpisode: useLatestCallback(() => playNext()),
        resetDebridstreamAutoplayInfo: useLatestCallback(() => setInfo(null)),
    }
}

function useStreamAutoplay(kind: StreamKind) {
    const { autoplayType } = STREAM_KINDS[kind]
    const [stored, setInfo] = useAtom(autoplayInfoAtom)
    const store = useStore()
    const { startStream } = useStreamStarter(kind)
    const info = stored?.type === autoplayType ? stored : null

    const playNext = useLatestCallback((preload: boolean = false) => {
        const { entry, episodeNumber, aniDBEpisode, allEpisodes } = info ?? {}
        if (!entry?.mediaId || episodeNumber == null || !aniDBEpisode) return
        const previous = store.get(rememberedBatchAtom(entry.mediaId))
        const start = chooseStreamStart({
            kind,
            episode: { episodeNumber, aniDBEpisode },
            isServerChoosing: !previous,
            previous,
            file: "best",
        })
        if (start.from === "search") return
        log.info("Auto playing next episode", { episodeNumber, preload, start })
        startStream({ start, episode: { mediaId: entry.mediaId, episodeNumber, aniDBEpisode }, preload })
        if (preload) return
        setInfo(findAutoplayInfo(autoplayType, entry, allEpisodes, episodeNumber))
        toast.info("Requesting next episode")
    })

    return { info, setInfo: setInfo as (info: AutoplayInfo | null) => void, playNext }
}
