/*
 * Draws one button per episode and reports the index of a clicked one. It keeps no state, so the
 * parent must pass the new `currentIndex` back for the highlight to move.
 */
import { cn } from "@/ui/foundation/class-names"

/**
 * With 150 episodes, the buttons cover the indexes 0 to 98. A current index of 99 or more
 * highlights none of them.
 */
const MOST_DOTS = 99

export interface ContinueWatchingHeaderDotsProps {
    totalEpisodes: number
    /**
     * Counts from zero, unlike the button labels: index 0 is "Go to episode 1".
     */
    currentIndex: number
    onIndexChange: (index: number) => void
    className?: string
}

export function ContinueWatchingHeaderDots({
    totalEpisodes,
    currentIndex,
    onIndexChange,
    className,
}: ContinueWatchingHeaderDotsProps) {
    // With fewer than two episodes there is nothing to switch to.
    if (totalEpisodes < 2) return null
    return (
        <div className={cn("flex flex-wrap items-center", className)}>
            {[...Array(Math.min(totalEpisodes, MOST_DOTS)).keys()].map((index) => (
                <button
                    key={index}
                    type="button"
                    aria-label={`Go to episode ${index + 1}`}
                    aria-current={index === currentIndex}
                    className="group cursor-pointer rounded-sm px-0.75 py-1.5 focus-ring first:pl-0"
                    onClick={() => onIndexChange(index)}
                >
                    <span className="block h-1.5 w-1.5 rounded-full bg-white/25 transition-[width,background-color] duration-300 group-hover:bg-white/50 group-aria-[current=true]:w-6 group-aria-[current=true]:bg-white/60" />
                </button>
            ))}
        </div>
    )
}
