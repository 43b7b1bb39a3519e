import type { ComponentProps } from "react"
import { cn } from "@/ui/foundation/class-names"

/** Classes for each maximum number of columns. Narrow windows have fewer columns. */
const COLUMNS: { [most: number]: string } = {
    1: "",
    2: "lg:grid-cols-2",
    3: "lg:grid-cols-2 xl:grid-cols-3",
}

export type EpisodeListGridProps = ComponentProps<"div"> & { maxCol?: number }

export function EpisodeListGrid({ maxCol = 4, className, ...rest }: EpisodeListGridProps) {
    return (
        <div
            data-episode-list-grid
            {...rest}
            className={cn(
                "grid grid-cols-1 gap-4",
                COLUMNS[maxCol] ?? "lg:grid-cols-2 xl:grid-cols-3 3xl:grid-cols-4",
                className,
            )}
        />
    )
}
