import type { ComponentProps, ReactNode } from "react"
import { cn } from "@/ui/foundation/class-names"

export function MediaEntryCardContainer({ className, ...rest }: ComponentProps<"div">) {
    return (
        <div
            {...rest}
            data-media-entry-card-container
            className={cn(
                "group/media-entry-card relative col-span-1 flex h-full flex-col gap-2.5 [-webkit-touch-callout:none]",
                className,
            )}
        />
    )
}

export function MediaEntryCardOverlay({ overlay }: { overlay?: ReactNode }) {
    return (
        <div data-media-entry-card-overlay className="absolute top-0 left-0 z-1 w-full">
            {overlay}
        </div>
    )
}
