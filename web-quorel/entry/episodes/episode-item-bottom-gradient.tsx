import { cn } from "@/ui/foundation/class-names"

/** Keeps the texts at the bottom of an episode's picture readable. */
export function EpisodeItemBottomGradient({
    isSingleContainer = false,
    className,
}: {
    /** Stronger, for a card whose texts lie over the picture. */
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
