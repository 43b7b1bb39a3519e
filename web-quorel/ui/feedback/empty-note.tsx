import type { ComponentProps } from "react"
import { cn } from "@/ui/foundation/class-names"

/** Says, where a list or a page's content would be, why there is none. */
export function EmptyNote({ className, ...rest }: ComponentProps<"p">) {
    return (
        <p
            {...rest}
            className={cn("rounded-xl border border-dashed px-4 py-8 text-center text-muted text-sm", className)}
        />
    )
}
