import { atom, useAtom, useSetAtom } from "jotai"
import { startTransition } from "react"
import { createLogger } from "@/core/browser/logger"
import { toast } from "@/core/browser/toast"
import { getEntryAddress } from "@/core/navigation/entry-address"
import { usePathname, useRouter, useSearchParams } from "@/core/navigation/router"
import type { OnlineStreamWatchPartyParams } from "@/core/records/onlinestream"
import { animeEntryPageViewAtom } from "@/entry/page/entry-page-view"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useCovenaStatus } from "../covena/covena-state"

const log = createLogger("ONLINESTREAM")

const STREAM_PARAMETERS = ["tab", "provider", "episodeNumber", "server", "quality", "dubbed"]

/** The stream that a watch party's host has started, until the anime's page has loaded it. */
export const watchPartyStreamToLoadAtom = atom<OnlineStreamWatchPartyParams | null>(null)

/** Returns the online stream that a watch party's host has started, with functions to open it on this device. */
export function useOnlineStreamWatchParty() {
    const [streamToLoad, setStreamToLoad] = useAtom(watchPartyStreamToLoadAtom)
    const setEntryPageView = useSetAtom(animeEntryPageViewAtom)
    const status = useCovenaStatus()
    const router = useRouter()
    const pathname = usePathname()
    const search = useSearchParams()

    const redirectToStream = useLatestCallback(({ mediaId }: OnlineStreamWatchPartyParams) => {
        router.push(`${getEntryAddress("anime", mediaId)}&tab=onlinestream`)
        setEntryPageView("onlinestream")
    })

    return {
        streamToLoad,
        redirectToStream,
        startOnlineStreamWatchParty: useLatestCallback((stream: OnlineStreamWatchPartyParams) => {
            if (status?.isHost) {
                log.info("Start online stream event sent to peers", stream)
                return
            }
            log.info("Starting online stream watch party", stream)
            toast.info("Starting online streaming watch party", { duration: 2000 })
            redirectToStream(stream)
            startTransition(() => setStreamToLoad(stream))
        }),
        onLoadedStream: useLatestCallback(() => setStreamToLoad(null)),
        removeParamsFromUrl: useLatestCallback(() => {
            const remaining = new URLSearchParams(search)
            for (const name of STREAM_PARAMETERS) remaining.delete(name)
            const query = remaining.size > 0 ? `?${remaining}` : ""
            router.replace(`${pathname}${query}`, { scroll: false })
        }),
    }
}
