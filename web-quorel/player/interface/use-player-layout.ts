import { useAtomValue } from "jotai"
import { videoCoreIsMobileAtom, videoCoreMiniPlayerAtom } from "@/core/state/video-core-ui"

/** The player's layout, which determines the size of its controls. */
export interface PlayerLayoutProps {
    isMobile: boolean
    isMiniPlayer: boolean
}

/** Returns the layout of the player that contains the component. */
export function usePlayerLayout(): PlayerLayoutProps {
    return { isMobile: useAtomValue(videoCoreIsMobileAtom), isMiniPlayer: useAtomValue(videoCoreMiniPlayerAtom) }
}
