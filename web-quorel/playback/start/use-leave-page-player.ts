import { useSetAtom, useStore } from "jotai"
import { getEntryType } from "@/core/navigation/entry-address"
import { usePathname, useRouter, useSearchParams } from "@/core/navigation/router"
import { useEntryAddress } from "@/core/navigation/use-entry-address"
import { videoCoreActivePlayerIdAtom } from "@/core/state/video-core-ui"
import { type AnimeEntryPageView, animeEntryPageViewAtom } from "@/entry/page/entry-page-view"
import { BUILT_IN_PLAYER_ID, isPagePlayerActiveAtom } from "@/player/state/native-player-state"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

/**
 * Returns a function that closes the player inside a page, if there is one, and shows the anime's episodes instead.
 * Call it before another player opens.
 */
export function useLeavePagePlayer(): (mediaId: number, view: AnimeEntryPageView) => void {
    const store = useStore()
    const router = useRouter()
    const isEntryOpen = getEntryType(usePathname()) === "anime"
    const openMediaId = useSearchParams().get("id")
    const getAddress = useEntryAddress()
    const setEntryPageView = useSetAtom(animeEntryPageViewAtom)

    return useLatestCallback((mediaId, view) => {
        if (!store.get(isPagePlayerActiveAtom)) return
        // Deactivate the page's player now, because the built-in player stays hidden while a player inside a page is
        // active.
        store.set(videoCoreActivePlayerIdAtom, BUILT_IN_PLAYER_ID)
        if (isEntryOpen && openMediaId === String(mediaId)) setEntryPageView(view)
        else router.push(`${getAddress("anime", mediaId)}&tab=${view}`)
    })
}
