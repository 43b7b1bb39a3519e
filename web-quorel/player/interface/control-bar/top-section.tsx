import { useAtomValue } from "jotai"
import type { ReactNode } from "react"
import { videoCoreFullscreenAtom, videoCoreMiniPlayerAtom, videoCorePausedAtom } from "@/core/state/video-core-ui"
import { cn } from "@/ui/foundation/class-names"
import { controlsInViewAtom } from "../../state/controls-in-view"
import { ControlBarGradient } from "./control-bar-gradient"

export interface PlayerTopSectionProps {
    children: ReactNode
    /** The player is part of a page. */
    inline?: boolean
    fullscreen: boolean
    isMiniPlayer: boolean
    showTopSection: boolean
    paused: boolean
}

export function PlayerTopSection({
    children,
    inline = false,
    fullscreen,
    isMiniPlayer,
    showTopSection,
    paused,
}: PlayerTopSectionProps) {
    // The desktop's title bar lies over the top of the window.
    const isBelowTitleBar = !isMiniPlayer && (!inline || fullscreen)
    return (
        <>
            <div
                inert={!showTopSection}
                data-vc-element="control-bar-top-section"
                className={cn(
                    // Between its parts the picture can be pressed.
                    "pointer-events-none absolute inset-x-0 z-40 px-5 py-4 text-white transition duration-200 *:pointer-events-auto",
                    isBelowTitleBar ? "top-8" : "top-0",
                    !showTopSection && "-translate-y-5 opacity-0",
                )}
            >
                {children}
            </div>
            {isMiniPlayer && (
                <ControlBarGradient
                    name="control-bar-top-gradient"
                    isShown={paused}
                    className="top-0 h-20 bg-linear-to-b from-black/60 via-black/30"
                />
            )}
        </>
    )
}

interface VideoCoreTopSectionProps {
    /** The player is part of a page. */
    inline: boolean
    children: ReactNode
}

export function VideoCoreTopSection({ inline, children }: VideoCoreTopSectionProps) {
    return (
        <PlayerTopSection
            inline={inline}
            fullscreen={useAtomValue(videoCoreFullscreenAtom)}
            isMiniPlayer={useAtomValue(videoCoreMiniPlayerAtom)}
            paused={useAtomValue(videoCorePausedAtom)}
            showTopSection={useAtomValue(controlsInViewAtom) !== "none"}
        >
            {children}
        </PlayerTopSection>
    )
}
