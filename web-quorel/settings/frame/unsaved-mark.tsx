import { cn } from "@/ui/foundation/class-names"

/** Marks a tab or section with unsaved changes. */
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
