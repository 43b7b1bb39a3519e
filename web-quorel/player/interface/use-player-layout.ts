import { useAtomValue } from "jotai"
import { videoCoreIsMobileAtom, videoCoreMiniPlayerAtom } from "@/core/state/video-core-ui"

/** Where a control stands, for its size. */
export interface PlayerLayoutProps {
    isMobile: boolean
    isMiniPlayer: boolean
}

/** What every control of the built-in player is told about its place. */
export function usePlayerLayout(): PlayerLayoutProps {
    return { isMobile: useAtomValue(videoCoreIsMobileAtom), isMiniPlayer: useAtomValue(videoCoreMiniPlayerAtom) }
}
