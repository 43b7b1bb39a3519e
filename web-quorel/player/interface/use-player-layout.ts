import { useAtomValue } from "jotai"
import { videoCoreIsMobileAtom, videoCoreMiniPlayerAtom } from "@/core/state/video-core-ui"

/** The player's layout, which determines the size of its controls. */
export interface PlayerLayoutProps {
    isMobile: boolean
    isMiniPlayer: boolean
}

export function usePlayerLayout(): PlayerLayoutProps {
    return { isMobile: useAtomValue(videoCoreIsMobileAtom), isMiniPlayer: useAtomValue(videoCoreMiniPlayerAtom) }
}
