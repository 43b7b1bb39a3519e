/*
 * Decides when the area above the video is visible: while the user is active, while the video is
 * paused, or while the pointer is over the control bar.
 */
import { useAtomValue } from "jotai"
import type { ReactNode } from "react"
import {
    videoCoreFullscreenAtom,
    videoCoreHoveringControlBarAtom,
    videoCoreMiniPlayerAtom,
    videoCorePausedAtom,
    videoCoreUserActiveAtom,
} from "@/core/state/video-core-ui"
import { PlayerTopSection } from "../controls/player-top-section"

interface VideoCoreTopSectionProps {
    /** The player is part of a page. */
    inline: boolean
    children: ReactNode
}

export function VideoCoreTopSection({ inline, children }: VideoCoreTopSectionProps) {
    // These three are read before they are combined. Inside the `||` expression, a true value
    // would skip the hooks after it, and React needs the same hooks in each render.
    const paused = useAtomValue(videoCorePausedAtom)
    const isUserActive = useAtomValue(videoCoreUserActiveAtom)
    const isHoveringControlBar = useAtomValue(videoCoreHoveringControlBarAtom)
    return (
        <PlayerTopSection
            inline={inline}
            fullscreen={useAtomValue(videoCoreFullscreenAtom)}
            isMiniPlayer={useAtomValue(videoCoreMiniPlayerAtom)}
            paused={paused}
            showTopSection={isUserActive || paused || isHoveringControlBar}
        >
            {children}
        </PlayerTopSection>
    )
}
