import { Skeleton } from "@/ui/feedback/skeleton"
import { cn } from "@/ui/foundation/class-names"

/** The class of each card in a row. Cards that don't fit are hidden. */
const CARDS = ["", "", "hidden md:block", "hidden lg:block", "hidden xl:block", "hidden 2xl:block", "hidden 2xl:block"]
const GRID_CARDS = [...CARDS, "hidden 3xl:block"]

interface LibraryListsSkeletonProps {
    type?: "grid" | "carousel"
    className?: string
}

/** Placeholder for lists of media. Appears after a short delay, so that it doesn't flash if the lists load quickly. */
export function LibraryListsSkeleton({ type = "grid", className }: LibraryListsSkeletonProps) {
    return (
        <div
            aria-busy="true"
            className={cn(
                "fade-in animate-in space-y-stack fill-mode-backwards px-gutter py-5 delay-200 duration-300",
                className,
            )}
        >
            <Skeleton className="h-12 max-w-lg" />
            <div className="grid grid-cols-2 gap-4 md:grid-cols-3 lg:grid-cols-4 xl:grid-cols-5 2xl:grid-cols-7 3xl:grid-cols-8">
                {(type === "grid" ? GRID_CARDS : [""]).map((visibility, index) => (
                    <Skeleton
                        // biome-ignore lint/suspicious/noArrayIndexKey: the order never changes
                        key={index}
                        className={cn("aspect-6/7 h-88 w-full rounded-xl 3xl:h-96", visibility)}
                    />
                ))}
            </div>
        </div>
    )
}
