import { cn } from "@/ui/foundation/class-names"

/** Makes the text at the bottom of an image readable. */
export function EpisodeItemBottomGradient({
    isSingleContainer = false,
    className,
}: {
    /** Makes the gradient stronger, for cards with text over the image. */
    isSingleContainer?: boolean
    className?: string
}) {
    return (
        <div
            data-episode-item-bottom-gradient
            className={cn(
                "pointer-events-none absolute inset-x-0 bottom-0 z-1 h-full bg-linear-to-t from-[#0c0c0c] to-transparent",
                isSingleContainer ? "opacity-90 md:h-4/5" : "opacity-50 md:h-[70%]",
                className,
            )}
        />
    )
}
