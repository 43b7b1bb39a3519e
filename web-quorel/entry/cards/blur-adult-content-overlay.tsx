import type { ComponentProps } from "react"
import { cn } from "@/ui/foundation/class-names"

/**
 * Covers the image of adult media. Opaque instead of blurred, because a blur on every card of a grid would slow down
 * the page.
 */
export function BlurAdultContentOverlay({ className, ...rest }: ComponentProps<"div">) {
    return (
        <div
            aria-hidden="true"
            {...rest}
            className={cn("pointer-events-none absolute inset-0 overflow-hidden bg-[#0b0b0d]/97", className)}
        >
            <div className="absolute inset-0 bg-[radial-gradient(60%_45%_at_25%_20%,rgb(97_82_223/0.28),transparent),radial-gradient(55%_45%_at_80%_85%,rgb(190_80_120/0.22),transparent)]" />
            <div className="absolute inset-0 bg-[linear-gradient(to_right,rgb(255_255_255/0.04)_1px,transparent_1px),linear-gradient(to_bottom,rgb(255_255_255/0.04)_1px,transparent_1px)] bg-size-[12px_10px]" />
            <div className="absolute inset-0 bg-black/45" />
        </div>
    )
}
