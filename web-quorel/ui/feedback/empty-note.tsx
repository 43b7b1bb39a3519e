import type { ComponentProps } from "react"
import { cn } from "@/ui/foundation/class-names"

/** Shows a message in place of an empty list or page. */
export function EmptyNote({ className, ...rest }: ComponentProps<"p">) {
    return (
        <p
            {...rest}
            className={cn("rounded-xl border border-dashed px-4 py-8 text-center text-muted text-sm", className)}
        />
    )
}
