import { useCallback } from "react"
import { useRouter } from "@/core/navigation/router"
import { useEntryAddress } from "@/core/navigation/use-entry-address"
import { usePlayNext } from "./use-play-next"

/** Returns a function that opens an anime's page, which then plays the next episode. */
export function usePlayNextEpisode(): (mediaId: number | null | undefined) => void {
    const router = useRouter()
    const { setPlayNext } = usePlayNext()
    const getAddress = useEntryAddress()

    return useCallback(
        (mediaId) => setPlayNext(mediaId, () => router.push(getAddress("anime", mediaId))),
        [router, setPlayNext, getAddress],
    )
}
