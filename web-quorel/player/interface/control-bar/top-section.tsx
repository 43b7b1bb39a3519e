import { useAtomValue } from "jotai"
import type { ReactNode } from "react"
import { videoCoreMiniPlayerAtom, videoCorePausedAtom } from "@/core/state/video-core-ui"
import { cn } from "@/ui/foundation/class-names"
import { controlsInViewAtom } from "../../state/controls-in-view"
import { ControlBarGradient } from "./control-bar-gradient"

export interface PlayerTopSectionProps {
    children: ReactNode
    isMiniPlayer: boolean
    showTopSection: boolean
    paused: boolean
}

export function PlayerTopSection({ children, isMiniPlayer, showTopSection, paused }: PlayerTopSectionProps) {
    return (
        <>
            <div
                inert={!showTopSection}
                data-vc-element="control-bar-top-section"
                className={cn(
                    // Lets clicks between the children reach the video.
                    "pointer-events-none absolute inset-x-0 top-(--title-bar-height) z-40 px-5 py-4 text-white transition duration-200 *:pointer-events-auto",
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

export function VideoCoreTopSection({ children }: { children: ReactNode }) {
    return (
        <PlayerTopSection
            isMiniPlayer={useAtomValue(videoCoreMiniPlayerAtom)}
            paused={useAtomValue(videoCorePausedAtom)}
            showTopSection={useAtomValue(controlsInViewAtom) !== "none"}
        >
            {children}
        </PlayerTopSection>
    )
}
