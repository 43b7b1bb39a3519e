import { useCallback } from "react"
import { getEntryAddress, getOfflineEntryAddress } from "@/core/navigation/entry-address"
import { useRouter } from "@/core/navigation/router"
import { useServerStatus } from "@/core/state/server-status"
import { usePlayNext } from "./use-play-next"

/** Opens an anime's page, which then plays the next episode. */
export function usePlayNextEpisode(): (mediaId: number | null | undefined) => void {
    const router = useRouter()
    const { setPlayNext } = usePlayNext()
    const getAddress = useServerStatus()?.isOffline === true ? getOfflineEntryAddress : getEntryAddress

    return useCallback(
        (mediaId) => setPlayNext(mediaId, () => router.push(getAddress("anime", mediaId))),
        [router, setPlayNext, getAddress],
    )
}
