import { cva } from "class-variance-authority"
import type { ComponentProps } from "react"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"

export const SKELETON_STYLES = defineStyles({
    root: cva("UI-Skeleton__root h-12 w-full animate-pulse rounded-md bg-subtle"),
})

/** Placeholder for content that is loading. Set its shape with `className`. */
export function Skeleton({ className, ...rest }: ComponentProps<"div">) {
    return <div {...rest} className={cn(SKELETON_STYLES.root(), className)} />
}
