import { useAtomValue, useSetAtom } from "jotai"
import { useDebridStartStream } from "@/core/api/debrid"
import { API_ENDPOINTS } from "@/core/api/endpoints"
import { useTorrentstreamStartStream } from "@/core/api/torrentstream"
import { createLogger, type Logger } from "@/core/browser/logger"
import type { AnimeEntry } from "@/core/records/anime-entry"
import type { AnimeTorrent, BatchEpisodeFiles } from "@/core/records/torrent"
import type { StreamPlaybackType } from "@/core/records/torrent-stream"
import { clientIdAtom } from "@/core/socket/socket-state"
import { queryClient } from "@/core/state/query-client"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useDevicePlaybackSettings } from "../start/device-playback-settings"
import { useForcePlaybackMethod } from "../start/force-playback-method"
import { useExternalPlayerLink } from "../start/use-external-player-link"
import { nameEpisode } from "./remembered-stream"
import { STREAM_KINDS, type StreamKind } from "./stream-kinds"
import { chooseStreamPlaybackType } from "./stream-playback-type"
import { useVideoStart } from "./use-video-start"

export interface StreamedEpisode {
    mediaId: number
    episodeNumber: number
    aniDBEpisode: string
}

interface ChosenTorrent extends StreamedEpisode {
    torrent: AnimeTorrent
    batchEpisodeFiles?: BatchEpisodeFiles
}

/** If `preload` is true, the stream is prepared but not played. */
interface Preload {
    preload?: boolean
}

const torrentLog = createLogger("TORRENT STREAM SELECTION")
const debridLog = createLogger("DEBRID STREAM SELECTION")

/** Returns functions that start torrent streams. Server events report their progress. */
export function useTorrentstreamSelection() {
    const { mutateAsync, isPending } = useTorrentstreamStartStream()
    const { isUsingNativePlayer, start } = useStreamStart({
        kind: "torrent",
        log: torrentLog,
        text: "Starting torrent stream",
        send: mutateAsync,
    })
    return {
        isUsingNativePlayer,
        isPending,
        /** If `chosenFileIndex` is undefined, the server selects the file. */
        handleStreamSelection: useLatestCallback(
            ({ chosenFileIndex, ...choice }: ChosenTorrent & Preload & { chosenFileIndex?: number }) =>
                start({ ...choice, fileIndex: chosenFileIndex, autoSelect: false }),
        ),
        handleAutoSelectStream: useLatestCallback((episode: StreamedEpisode & Preload) =>
            start({ ...episode, autoSelect: true }),
        ),
    }
}

/** Like `useTorrentstreamSelection`, for streams from the user's debrid service. */
export function useDebridstreamSelection() {
    const { mutateAsync, isPending } = useDebridStartStream()
    const { isUsingNativePlayer, start } = useStreamStart({
        kind: "debrid",
        log: debridLog,
        text: "Starting debrid stream",
        send: mutateAsync,
    })
    return {
        isUsingNativePlayer,
        isPending,
        /** If `chosenFileId` is empty, the server selects the file. */
        handleStreamSelection: useLatestCallback(
            ({ chosenFileId, ...choice }: ChosenTorrent & { chosenFileId: string }) =>
                start({ ...choice, fileId: chosenFileId, autoSelect: false }),
        ),
        handleAutoSelectStream: useLatestCallback((episode: StreamedEpisode) =>
            start({ ...episode, fileId: "", autoSelect: true }),
        ),
    }
}

interface StreamStartRequest extends StreamedEpisode {
    autoSelect: boolean
    torrent?: AnimeTorrent
    preload?: boolean
    playbackType: StreamPlaybackType
    clientId: string
}

interface StreamStartOptions<Request> {
    kind: StreamKind
    log: Logger
    text: string
    send: (request: Request) => Promise<unknown>
}

function useStreamStart<Request extends StreamStartRequest>({ kind, log, text, send }: StreamStartOptions<Request>) {
    const { electronPlaybackMethod, torrentStreamingPlayback } = useDevicePlaybackSettings()
    const { externalPlayerLink } = useExternalPlayerLink()
    const { getForcePlaybackMethod, resetForcePlaybackMethod } = useForcePlaybackMethod()
    const clientId = useAtomValue(clientIdAtom) ?? ""
    const setServerChoosing = useSetAtom(STREAM_KINDS[kind].autoSelectAtom)
    const startVideo = useVideoStart()

    const start = (request: Omit<Request, "playbackType" | "clientId">) => {
        const playbackType = chooseStreamPlaybackType({
            forcedMethod: getForcePlaybackMethod(),
            electronPlaybackMethod,
            torrentStreamingPlayback,
            externalPlayerLink,
        })
        resetForcePlaybackMethod()
        log.info(request.autoSelect ? `${text} (auto select)` : text, request, playbackType)
        const sendRequest = () => {
            const response = send({ ...request, playbackType, clientId } as Request)
            // If the request fails, turn auto-select off, so that the user selects the next torrent. The page for
            // debrid streams ignores this, see `useAutoSelect`.
            if (request.autoSelect) response.catch(() => setServerChoosing(false))
            return response
        }
        // Don't track a preloaded stream, because no player will open for it yet.
        if (request.preload) sendRequest().catch(() => {})
        else
            void startVideo(kind, sendRequest, {
                names: getNames(request),
                opensInOtherPlayer: playbackType !== "nativeplayer",
            })
    }
    return { isUsingNativePlayer: electronPlaybackMethod === "nativePlayer", start }
}

/**
 * Returns the names that the server may use for the stream: the torrent's name or, if the server selects the torrent,
 * the anime's titles with the episode number.
 */
function getNames({ torrent, mediaId, episodeNumber }: Omit<StreamStartRequest, "playbackType" | "clientId">) {
    if (torrent?.name) return [torrent.name]
    const { key } = API_ENDPOINTS.ANIME_ENTRIES.GetAnimeEntry
    const { title } = queryClient.getQueryData<AnimeEntry>([key, String(mediaId)])?.media ?? {}
    return Object.values(title ?? {}).flatMap((text) => (text ? nameEpisode(text, episodeNumber) : []))
}
