/*
 * Logs the error that crashed the player and shows its text on a black layer over the whole
 * window, with a close button that resets the error boundary.
 */
import { useEffect } from "react"
import { getErrorText } from "@/core/browser/error-text"
import { createLogger } from "@/core/browser/logger"
import type { ErrorFallbackProps } from "@/ui/feedback/error-boundary"
import { PlayerPlaybackError } from "../interface/overlays/playback-error"

const log = createLogger("NATIVE PLAYER")

/** Replaces a player that crashed. The close button also ends the server's stream. */
export function BrokenPlayer({ error, resetErrorBoundary }: ErrorFallbackProps) {
    // Runs as an effect that depends on the error, so rendering again with the same error doesn't
    // log it twice.
    useEffect(() => log.error("The player crashed", error), [error])
    return (
        <div className="fixed inset-0 z-film bg-black">
            <PlayerPlaybackError
                playbackError={getErrorText(error, "An unexpected error occurred.")}
                isMiniPlayer={false}
                onClose={resetErrorBoundary}
            />
        </div>
    )
}
