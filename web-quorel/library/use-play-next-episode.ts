import { useCallback } from "react"
import { useRouter } from "@/core/navigation/router"
import { useServerStatus } from "@/core/state/server-status"
import { usePlayNext } from "@/playback/use-play-next"

/** Opens an anime's page, which then plays the next episode. */
export function usePlayNextEpisode(): (mediaId: number | null | undefined) => void {
    const router = useRouter()
    const { setPlayNext } = usePlayNext()
    const page = useServerStatus()?.isOffline === true ? "/offline/entry/anime" : "/entry"

    return useCallback(
        (mediaId) => setPlayNext(mediaId, () => router.push(`${page}?id=${mediaId}`)),
        [router, setPlayNext, page],
    )
}
