import { Children, type ComponentProps, type CSSProperties } from "react"
import { useMediaCardColumns } from "@/entry/cards/media-card-columns"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { cn } from "@/ui/foundation/class-names"

export type MediaCardGridProps = ComponentProps<"div"> & {
    /** Maximum number of columns, from 4 to 7. Other values have no effect. */
    maxCol?: number
}

export function MediaCardGrid({ maxCol, children, ...rest }: MediaCardGridProps) {
    if (Children.toArray(children).length === 0) return <NothingToSee />
    return (
        <MediaCardColumns {...rest} data-media-card-grid maxCol={maxCol}>
            {children}
        </MediaCardColumns>
    )
}

export function NothingToSee() {
    return <LuffyError title="">Nothing to see</LuffyError>
}

export function MediaCardColumns({ maxCol, className, style, ...rest }: MediaCardGridProps) {
    const columns = useMediaCardColumns(maxCol)
    return (
        <div
            {...rest}
            className={cn("grid grid-cols-[repeat(var(--card-columns),minmax(0,1fr))] gap-4", className)}
            style={{ "--card-columns": columns, ...style } as CSSProperties}
        />
    )
}
