import { toast } from "@/core/browser/toast"
import type { ExternalPlayerEpisode } from "@/core/records/external-player-episode"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { useExternalPlayer } from "@/playback/start/use-external-player"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

/** Opens episodes in the external player when the server requests it. */
export function useExternalPlayerListener(): void {
    const { externalPlayerLink, playExternally } = useExternalPlayer()

    const openEpisode = useLatestCallback((episode: ExternalPlayerEpisode | null | undefined) => {
        if (!episode) return
        if (!externalPlayerLink) {
            toast.error("External player link is not set.")
            return
        }
        toast.info("Opening media file in external player.")
        const { url, mediaTitle, episodeNumber, subtitleUrls, mediaId } = episode
        playExternally({
            url: url ?? "",
            title: mediaTitle,
            episodeNumber,
            subtitleUrls: subtitleUrls ?? [],
            progress: mediaId ? { mediaId, episodeNumber: episodeNumber ?? 0 } : undefined,
        })
    })
    useWebsocketMessageListener({ type: "external-player-open-url", onMessage: openEpisode })
}
