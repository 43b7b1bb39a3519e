import type { ComponentProps } from "react"
import { cn } from "@/ui/foundation/class-names"

/** Shows a message where there is no content, such as in an empty list. */
export function EmptyNote({ className, ...rest }: ComponentProps<"p">) {
    return (
        <p
            {...rest}
            className={cn("rounded-xl border border-dashed px-4 py-8 text-center text-muted text-sm", className)}
        />
    )
}
