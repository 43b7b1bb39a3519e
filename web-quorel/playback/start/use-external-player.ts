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
    /** Complete with what the player needs to read it. */
    url: string
    title?: string | null
    episodeNumber?: number | null
    subtitleUrls?: string[]
    /** Absent when watching it doesn't count for the user's list. */
    progress?: { mediaId: number; episodeNumber: number }
}

/**
 * Opens episodes in the user's own player, which tells the server nothing: their progress is tracked by hand. Needs the
 * user's link template.
 */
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
        follow({ type: "film-elsewhere" })

        if (!progress) {
            log.warning("No manual tracking, progress number is not set")
            return
        }
        log.info("Starting manual tracking", progress)
        startManualTracking({ ...progress, clientId })
    })
    return { externalPlayerLink, playExternally }
}

/** What watching an episode of the library counts for: only main episodes do. */
export function getTrackedProgress(mediaId: number, { progressNumber, type }: AnimeEntryEpisode) {
    return progressNumber && type === "main" ? { mediaId, episodeNumber: progressNumber } : undefined
}
