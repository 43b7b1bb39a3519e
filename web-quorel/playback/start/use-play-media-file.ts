import { useAtomValue, useSetAtom } from "jotai"
import { useCovenaPlayVideo } from "@/core/api/covena"
import { useDirectstreamPlayLocalFile } from "@/core/api/directstream"
import { useLibraryFileUrl } from "@/core/api/library-file-urls"
import { usePlaybackPlayVideo } from "@/core/api/playback-manager"
import { createLogger } from "@/core/browser/logger"
import { toast } from "@/core/browser/toast"
import { useRouter } from "@/core/navigation/router"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import { clientIdAtom } from "@/core/socket/socket-state"
import { useServerStatus } from "@/core/state/server-status"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { autoplayInfoAtom } from "../streams/autoplay-info"
import { streamRecordsAtom } from "../streams/stream-state"
import { useVideoStart } from "../streams/use-video-start"
import {
    useDevicePlaybackSettings,
    useMediastreamActiveOnDevice,
    useMediastreamFilePath,
} from "./device-playback-settings"
import { useForcePlaybackMethod } from "./force-playback-method"
import { choosePlaybackTarget, type PlaybackTarget } from "./playback-target"
import { getTrackedProgress, useExternalPlayer } from "./use-external-player"
import { useExternalPlayerLink } from "./use-external-player-link"
import { useLeavePagePlayer } from "./use-leave-page-player"

const log = createLogger("PLAY MEDIA")

/** Time in ms during which another click on the same file is ignored. */
const DOUBLE_CLICK_TIME = 1000

let lastChoice: { path: string; way: PlaybackTarget; time: number } | undefined

function isDoubleClick(path: string, way: PlaybackTarget): boolean {
    const time = performance.now()
    const isSame = lastChoice?.path === path && lastChoice.way === way && time - lastChoice.time < DOUBLE_CLICK_TIME
    if (!isSame) lastChoice = { path, way, time }
    return isSame
}

export interface PlayMediaFileRequest {
    path: string
    mediaId: number
    episode: AnimeEntryEpisode
}

/**
 * Returns a function that plays a library file according to this device's settings, unless another method is forced.
 */
export function usePlayMediaFile() {
    const router = useRouter()
    const { transcodeEnabled } = useServerStatus()?.mediastreamSettings ?? {}
    const { electronPlaybackMethod, downloadedMediaPlayback } = useDevicePlaybackSettings()
    const { activeOnDevice } = useMediastreamActiveOnDevice()
    const { setFilePath } = useMediastreamFilePath()
    const { getForcePlaybackMethod, resetForcePlaybackMethod } = useForcePlaybackMethod()
    const setAutoplayInfo = useSetAtom(autoplayInfoAtom)
    const openCovenaLink = useOpenCovenaLink()
    const leavePagePlayer = useLeavePagePlayer()
    const { externalPlayerLink } = useExternalPlayerLink()
    const clientId = useAtomValue(clientIdAtom) ?? ""
    const { mutateAsync: playOnCovena } = useCovenaPlayVideo()
    const { mutateAsync: playDirectly } = useDirectstreamPlayLocalFile()
    const { mutateAsync: playOnServer } = usePlaybackPlayVideo()
    const startVideo = useVideoStart()
    const follow = useSetAtom(streamRecordsAtom)

    const playMediaFile = useLatestCallback((request: PlayMediaFileRequest) => {
        const { path, mediaId, episode } = request
        const forcedMethod = getForcePlaybackMethod()
        resetForcePlaybackMethod()
        // Clear the next episode of an earlier stream, otherwise it could play after this file.
        setAutoplayInfo(null)

        const openPage = async (address: string) => {
            setFilePath(path, mediaId)
            router.push(address)
            follow({ type: "video-elsewhere" })
        }
        const ways: Record<PlaybackTarget, () => Promise<unknown>> = {
            covena: () =>
                playOnCovena({
                    path,
                    mediaId,
                    anidbEpisode: episode.localFile?.metadata?.aniDBEpisode ?? "",
                    clientId,
                    forcePlaybackMethod: forcedMethod,
                }),
            covenaLink: () => openCovenaLink(request),
            nativePlayer: () => playDirectly({ path, clientId }),
            mediaLinks: () => openPage(`/medialinks?id=${mediaId}`),
            mediastream: () => openPage(`/mediastream?id=${mediaId}`),
            playbackManager: () => playOnServer({ path }),
        }

        const way = choosePlaybackTarget({
            forcedMethod,
            electronPlaybackMethod,
            downloadedMediaPlayback,
            isOnCovenaHost: episode._isCovenaEpisode === true,
            isMediastreamActive: transcodeEnabled === true && activeOnDevice === true,
        })
        if ((way === "covenaLink" || way === "mediaLinks") && !externalPlayerLink) {
            toast.error("External player link is not set.")
            return
        }
        if (isDoubleClick(path, way)) return
        log.info("Playing media file", path, way)
        if (way !== "mediastream" && way !== "mediaLinks") leavePagePlayer(mediaId, "library")
        void startVideo("file", ways[way], { opensInOtherPlayer: way !== "nativePlayer" })
    })

    return { playMediaFile, isUsingNativePlayer: electronPlaybackMethod === "nativePlayer" }
}

/** Returns a function that streams a file from the Covena host in an external player. */
function useOpenCovenaLink() {
    const { playExternally } = useExternalPlayer()
    const getLibraryFileUrl = useLibraryFileUrl()

    return async ({ path, mediaId, episode }: PlayMediaFileRequest) => {
        playExternally({
            url: await getLibraryFileUrl({ path, isOnCovenaHost: true }),
            title: episode.baseAnime?.title?.userPreferred,
            episodeNumber: episode.progressNumber,
            progress: getTrackedProgress(mediaId, episode),
        })
    }
}
