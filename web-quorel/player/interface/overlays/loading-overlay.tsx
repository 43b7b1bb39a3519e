/*
 * Covers the player with a black layer, a spinner and the current step while something is loading.
 * The layer rounds its corners like its parent and takes pointer input, so the controls below it
 * can't be clicked.
 */
import type { ReactNode } from "react"
import { AnimatedGradientBackground } from "@/ui/feedback/animated-gradient-background"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"

export interface PlayerLoadingOverlayProps {
    /** Describes the current step. If null, the overlay is hidden. */
    loadingState: string | null
    /**
     * Only removes the animated background; the spinner and its text stay.
     */
    isMiniPlayer: boolean
    /** True if the player is part of a page. */
    inline?: boolean
    fullscreen: boolean
    /**
     * Shown if the player isn't part of a page, or if it is but fills the screen. An inline player
     * of normal size leaves it out.
     */
    terminateButton?: ReactNode
}

export function PlayerLoadingOverlay({
    loadingState,
    isMiniPlayer,
    inline = false,
    fullscreen,
    terminateButton,
}: PlayerLoadingOverlayProps) {
    // An empty text hides the overlay just as null does.
    if (!loadingState) return null
    return (
        <div
            data-vc-element="loading-overlay"
            className="absolute inset-0 z-40 flex flex-col items-center justify-center overflow-hidden rounded-[inherit] bg-black text-white"
        >
            {(!inline || fullscreen) && terminateButton}
            <LoadingSpinner
                title={loadingState}
                iconClass="mr-0 size-20 text-white/70"
                containerClass="relative z-1 h-auto gap-2 px-4 text-center"
            />
            {!isMiniPlayer && !inline && (
                <div data-vc-element="loading-overlay-gradient" className="pointer-events-none absolute inset-0">
                    <AnimatedGradientBackground duration={10} breathingRange={5} containerClassName="opacity-50" />
                </div>
            )}
        </div>
    )
}
