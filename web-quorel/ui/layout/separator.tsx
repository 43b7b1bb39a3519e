/*
 * Draws a line one pixel thick with Radix's separator, horizontal unless told otherwise.
 */
import { cva } from "class-variance-authority"
import { Separator as SeparatorPrimitive } from "radix-ui"
import type { ComponentProps } from "react"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"

export const SEPARATOR_STYLES = defineStyles({
    root: cva("UI-Separator__root shrink-0 bg-border", {
        variants: { orientation: { horizontal: "h-px w-full", vertical: "h-full w-px" } },
        defaultVariants: { orientation: "horizontal" },
    }),
})

export type SeparatorProps = ComponentProps<typeof SeparatorPrimitive.Root>

/**
 * By default the line is decorative, so assistive technology ignores it. Pass `decorative={false}`
 * where the division carries meaning.
 */
export function Separator({ orientation = "horizontal", decorative = true, className, ...rest }: SeparatorProps) {
    // The orientation goes both to Radix, for the element's attributes, and to the styles, for its
    // size.
    return (
        <SeparatorPrimitive.Root
            {...rest}
            orientation={orientation}
            decorative={decorative}
            className={cn(SEPARATOR_STYLES.root({ orientation }), className)}
        />
    )
}
