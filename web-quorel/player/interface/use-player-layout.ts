import { useAtomValue } from "jotai"
import { videoCoreIsMobileAtom, videoCoreMiniPlayerAtom } from "@/core/state/video-core-ui"
import type { PlayerLayoutProps } from "../controls/player-control-button"

/** What every control of the built-in player is told about its place. */
export function usePlayerLayout(): PlayerLayoutProps {
    return { isMobile: useAtomValue(videoCoreIsMobileAtom), isMiniPlayer: useAtomValue(videoCoreMiniPlayerAtom) }
}
