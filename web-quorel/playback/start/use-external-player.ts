import { useAtomValue, useSetAtom } from "jotai"
import { usePlaybackStartManualTracking } from "@/core/api/playback-manager"
import { createLogger } from "@/core/browser/logger"
import { openTab } from "@/core/browser/open-tab"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import { clientIdAtom } from "@/core/socket/socket-state"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { streamRecordsAtom } from "../streams/stream-state"
import { ExternalPlayerLink } from "./external-player-link"
import { externalPlayerUrlAtom } from "./external-player-url"
import { useExternalPlayerLink } from "./use-external-player-link"

const log = createLogger("EXTERNAL PLAYER LINK")

interface OutsidePlayback {
    /** Includes any token that the player needs. */
    url: string
    title?: string | null
    episodeNumber?: number | null
    subtitleUrls?: string[]
    /** Undefined if the video doesn't count towards the list progress. */
    progress?: { mediaId: number; episodeNumber: number }
}

/** Returns a function that opens a video in the user's external player. Call it only if `externalPlayerLink` is set. */
export function useExternalPlayer() {
    const { externalPlayerLink } = useExternalPlayerLink()
    const setExternalPlayerUrl = useSetAtom(externalPlayerUrlAtom)
    const clientId = useAtomValue(clientIdAtom) ?? ""
    const follow = useSetAtom(streamRecordsAtom)
    const { mutate: startManualTracking } = usePlaybackStartManualTracking()

    const playExternally = useLatestCallback(({ progress, ...playback }: OutsidePlayback) => {
        const link = new ExternalPlayerLink(externalPlayerLink)
        link.setUrl(playback.url)
        link.setMediaTitle(playback.title)
        link.setEpisodeNumber(playback.episodeNumber)
        link.setSubtitleUrls(playback.subtitleUrls ?? [])
        const address = link.getFullUrl()
        openTab(address)
        setExternalPlayerUrl(address)
        follow({ type: "video-elsewhere" })

        if (!progress) {
            log.warning("No manual tracking, progress number is not set")
            return
        }
        // External players don't report their progress, so the user updates the list manually.
        log.info("Starting manual tracking", progress)
        startManualTracking({ ...progress, clientId })
    })
    return { externalPlayerLink, playExternally }
}

/**
 * Returns the progress to set in the user's list after the episode has been watched. Undefined if the episode doesn't
 * count towards the progress, such as a special.
 */
export function getTrackedProgress(mediaId: number, { progressNumber, type }: AnimeEntryEpisode) {
    return progressNumber && type === "main" ? { mediaId, episodeNumber: progressNumber } : undefined
}
