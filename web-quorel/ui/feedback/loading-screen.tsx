/*
 * Fills its container with a loading overlay that shows a pulsing logo above an animated title, on
 * a gradient background. The overlay's own spinner is turned off because the logo takes its place.
 * The content has `relative z-1` to stack it above the background.
 */
import { AnimatedGradientBackground } from "@/ui/feedback/animated-gradient-background"
import { Button } from "@/ui/feedback/button"
import { LoadingOverlay } from "@/ui/feedback/loading-overlay"
import { WordRevealText } from "@/ui/feedback/word-reveal-text"
import { TovImage } from "@/ui/media/tov-image"

export type LoadingScreenProps = {
    /**
     * Split at spaces and revealed piece by piece. The default therefore appears letter by letter:
     * it has seven pieces 0.2 seconds apart, so the last starts after 1.2 seconds.
     */
    title?: string
    /** If set to any value, a button that reloads the page is shown. */
    refetch?: unknown
}

/**
 * `refetch` is only compared with undefined and never called, so even null brings up the button.
 */
export function LoadingScreen({ title = "T o v a r i n", refetch }: LoadingScreenProps) {
    return (
        <LoadingOverlay role="status" showSpinner={false}>
            <TovImage
                src="/tovarin-logo.png"
                alt="Loading..."
                width={100}
                height={100}
                priority
                className="relative z-1 animate-pulse"
            />
            <AnimatedGradientBackground />
            <div className="relative z-1 mt-2 animate-pulse text-lg text-muted">
                <WordRevealText words={title} />
            </div>
            {refetch !== undefined && (
                <Button
                    intent="gray-outline"
                    size="sm"
                    className="relative z-1 mt-4"
                    onClick={() => window.location.reload()}
                >
                    Reload
                </Button>
            )}
        </LoadingOverlay>
    )
}
