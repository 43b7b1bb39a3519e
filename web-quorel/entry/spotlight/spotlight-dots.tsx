import { cn } from "@/ui/foundation/class-names"

export interface SpotlightDotsProps {
    count: number
    currentIndex: number
    /** What one of them shows: "Go to episode 3". */
    unit: "episode" | "slide"
    onIndexChange: (index: number) => void
    className?: string
}

/** Which of several media has the spotlight. Nothing where there is no choice. */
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
