/*
 * Waits for a server message that names an episode, and opens that episode through the link
 * template from the user's settings. The finished address is opened in a tab and also kept in an
 * atom for other components. If the episode has a media ID, the server is then asked to start
 * manual tracking for this client. Without a template, the user sees an error and nothing else
 * happens.
 */
import { useAtomValue, useSetAtom } from "jotai"
import { usePlaybackStartManualTracking } from "@/core/api/playback-manager"
import { createLogger } from "@/core/browser/logger"
import { openTab } from "@/core/browser/open-tab"
import { toast } from "@/core/browser/toast"
import type { ExternalPlayerEpisode } from "@/core/records/external-player-episode"
import { clientIdAtom } from "@/core/socket/socket-state"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { ExternalPlayerLink } from "@/playback/start/external-player-link"
import { externalPlayerUrlAtom } from "@/playback/start/external-player-url"
import { useExternalPlayerLink } from "@/playback/start/use-external-player-link"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

const log = createLogger("EXTERNAL PLAYER LINK")

/** Opens episodes in the user's own player, which tells the server nothing: the user's progress is tracked by hand. */
export function useExternalPlayerListener(): void {
    const { externalPlayerLink } = useExternalPlayerLink()
    const setExternalPlayerUrl = useSetAtom(externalPlayerUrlAtom)
    const clientId = useAtomValue(clientIdAtom)
    const { mutate: startManualTracking } = usePlaybackStartManualTracking()

    const openEpisode = useLatestCallback((episode: ExternalPlayerEpisode | null | undefined) => {
        if (!episode) return
        if (!externalPlayerLink) {
            toast.error("External player link is not set.")
            return
        }
        toast.info("Opening media file in external player.")

        const playerUrl = buildPlayerUrl(externalPlayerLink, episode)
        openTab(playerUrl)
        setExternalPlayerUrl(playerUrl)

        const { mediaId, episodeNumber } = episode
        // The player has been opened by now, so a missing media ID skips only the tracking. An ID
        // of 0 counts as missing too.
        if (!mediaId) {
            log.info("No manual tracking, media ID is not set")
            return
        }
        log.info("Starting manual tracking", { mediaId, episodeNumber })
        // A missing episode number is sent as 0, and a missing client ID as an empty string, so
        // neither keeps the tracking from starting.
        startManualTracking({ mediaId, episodeNumber: episodeNumber ?? 0, clientId: clientId ?? "" })
    })
    useWebsocketMessageListener({ type: "external-player-open-url", onMessage: openEpisode })
}

function buildPlayerUrl(
    template: string,
    { url, episodeNumber, mediaTitle, subtitleUrls }: ExternalPlayerEpisode,
): string {
    // The link starts from the template and takes the episode's values one by one. Read the full
    // address last, because a value set afterwards wouldn't be in the returned string.
    const link = new ExternalPlayerLink(template)
    link.setEpisodeNumber(episodeNumber)
    link.setMediaTitle(mediaTitle)
    link.setUrl(url ?? "")
    link.setSubtitleUrls(subtitleUrls ?? [])
    return link.getFullUrl()
}
