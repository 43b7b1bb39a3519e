import { cn } from "@/ui/foundation/class-names"

/** Stands beside the name of what holds something unsaved. */
export function UnsavedMark({ className }: { className?: string }) {
    return (
        <span
            role="img"
            aria-label="Unsaved changes"
            title="Unsaved changes"
            className={cn("size-2 shrink-0 rounded-full bg-blue-400", className)}
        />
    )
}
