import { cn } from "@/ui/foundation/class-names"

export interface SpotlightDotsProps {
    count: number
    currentIndex: number
    /** Used in the buttons' labels, such as "Go to episode 3". */
    unit: "episode" | "slide"
    onIndexChange: (index: number) => void
    className?: string
}

/** Dots for switching between several media or episodes. Renders nothing if there is only one. */
export function SpotlightDots({ count, currentIndex, unit, onIndexChange, className }: SpotlightDotsProps) {
    if (count < 2) return null
    return (
        <div className={cn("flex flex-wrap items-center", className)}>
            {[...Array(count).keys()].map((index) => (
                <button
                    key={index}
                    type="button"
                    aria-label={`Go to ${unit} ${index + 1}`}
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
