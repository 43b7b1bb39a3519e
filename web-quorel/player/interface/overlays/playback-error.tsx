/*
 * Covers the whole player with an alert while there is an error text, and renders nothing
 * otherwise. The message is built once and placed in one of two layouts: a plain heading for the
 * mini player, or LuffyError with its image for larger players. Below it is at most one button,
 * which retries or closes the player.
 */
import { Button } from "@/ui/feedback/button"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { cn } from "@/ui/foundation/class-names"

export interface PlayerPlaybackErrorProps {
    /**
     * Null and an empty string both count as no error.
     */
    playbackError: string | null
    isMiniPlayer: boolean
    onClose?: () => void
    /** If set, the error has a "Retry" button instead of the one that closes the player. */
    onRetry?: () => void
}

export function PlayerPlaybackError({ playbackError, isMiniPlayer, onClose, onRetry }: PlayerPlaybackErrorProps) {
    if (!playbackError) return null
    // Retrying wins if both callbacks are set, and the button's label follows the same rule. With
    // neither, there is no button.
    const answer = onRetry ?? onClose
    const message = (
        <p
            data-vc-element="playback-error-message"
            className={cn(
                "wrap-anywhere whitespace-pre-line text-white/50",
                isMiniPlayer ? "max-w-lg text-sm" : "max-w-xl",
            )}
        >
            {playbackError}
        </p>
    )
    // The image's max-height query measures this element, because of its container type. Such a
    // container ignores the size of its content, so inset-0 has to give it its height.
    return (
        <div
            role="alert"
            data-vc-element="playback-error-container"
            className="absolute inset-0 z-50 flex [container-type:size] items-center justify-center overflow-y-auto bg-black p-4"
        >
            <div
                data-vc-element="playback-error-content"
                className="m-auto flex flex-col items-center text-center text-white"
            >
                {isMiniPlayer ? (
                    <>
                        <h3 data-vc-element="playback-error-title" className="font-bold">
                            Playback Error
                        </h3>
                        {message}
                    </>
                ) : (
                    <LuffyError
                        title="Playback Error"
                        className="mt-0"
                        // Hide the image if the player isn't high enough for it.
                        imageContainerClass="size-14 lg:size-32 [@container(max-height:18rem)]:hidden"
                    >
                        {message}
                    </LuffyError>
                )}
                {answer && (
                    <Button
                        intent="warning-subtle"
                        size={isMiniPlayer ? "sm" : "md"}
                        className={isMiniPlayer ? "mt-6" : "mt-2"}
                        onClick={() => answer()}
                    >
                        {onRetry ? "Retry" : "Close Player"}
                    </Button>
                )}
            </div>
        </div>
    )
}
