/*
 * Centers a spinner over the player while it is buffering; the layer ignores the pointer, so
 * clicks still reach what lies below it.
 */
import { LoadingSpinnerIcon } from "@/ui/feedback/loading-spinner"

export function PlayerBufferingIndicator({ buffering }: { buffering: boolean }) {
    if (!buffering) return null
    return (
        <div
            data-vc-element="buffering-indicator"
            className="pointer-events-none absolute inset-0 z-20 grid place-items-center"
        >
            <div className="rounded-full bg-black/20 p-4 backdrop-blur-sm">
                <LoadingSpinnerIcon className="mr-0 block size-12 text-white" />
            </div>
        </div>
    )
}
