import { useEffect } from "react"
import { createLogger } from "@/core/browser/logger"
import { toast } from "@/core/browser/toast"
import type { Extension } from "@/core/records/extension"
import type { OnlineStreamWatchPartyParams } from "@/core/records/onlinestream"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useOnlineStreamWatchParty } from "../use-online-stream-watch-party"

const log = createLogger("ONLINESTREAM")

interface WatchPartyPage {
    mediaId: number
    /** Undefined until the list has loaded. */
    extensions: Extension[] | undefined
    load: (stream: OnlineStreamWatchPartyParams) => void
}

/** Loads the stream that a watch party's host has started. */
export function useWatchPartyStream({ mediaId, extensions, ...page }: WatchPartyPage): void {
    const { streamToLoad, onLoadedStream, removeParamsFromUrl } = useOnlineStreamWatchParty()
    const load = useLatestCallback(page.load)

    useEffect(() => {
        if (!streamToLoad || !extensions) return
        log.info("Watch party stream to load", streamToLoad)
        if (streamToLoad.mediaId !== mediaId) return
        if (!extensions.some(({ id }) => id === streamToLoad.provider)) {
            log.warning("Provider not found in options", streamToLoad.provider)
            toast.error("Watch Party: The provider used by the host is not installed.")
            return
        }
        removeParamsFromUrl()
        load(streamToLoad)
        onLoadedStream()
    }, [streamToLoad, extensions, mediaId, load, onLoadedStream, removeParamsFromUrl])
}
