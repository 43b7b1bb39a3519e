/*
 * Renders a decorative gradient that fades in and slides right while isMoved is set. It ignores
 * the pointer and is hidden from screen readers.
 */
import { cn } from "@/ui/foundation/class-names"

export function SidebarEdgeShade({ isMoved }: { isMoved: boolean }) {
    return (
        <div
            aria-hidden="true"
            className={cn(
                "pointer-events-none absolute inset-y-0 left-2.5 w-12.5 bg-linear-to-r from-background to-transparent transition duration-300",
                isMoved ? "translate-x-62.5" : "opacity-0",
            )}
        />
    )
}
