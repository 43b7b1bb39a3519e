import { cva } from "class-variance-authority"
import { ScrollArea as ScrollAreaPrimitive } from "radix-ui"
import type { ComponentProps, Ref } from "react"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"

const SCROLL_AREA_STYLES = defineStyles({
    root: cva("UI-ScrollArea__root relative overflow-hidden"),
    // `block!` overrides the `display: table` that Radix sets on the content, because a table would grow with its
    // widest child. The focus ring is on the inside, because the root clips everything outside.
    viewport: cva("UI-ScrollArea__viewport size-full rounded-[inherit] inset-focus-ring [&>div]:block!"),
    scrollbar: cva("UI-ScrollArea__scrollbar flex touch-none select-none p-px transition-colors", {
        variants: {
            orientation: {
                vertical: "h-full w-2.5 border-l border-l-transparent py-1.5",
                horizontal: "h-2.5 flex-col border-t border-t-transparent px-1.5",
            },
        },
        defaultVariants: { orientation: "vertical" },
    }),
    thumb: cva("UI-ScrollArea__thumb relative flex-1 rounded-full bg-border"),
})

export type ScrollAreaProps = Omit<ComponentProps<typeof ScrollAreaPrimitive.Root>, "asChild"> & {
    orientation?: "vertical" | "horizontal"
    /** The element that scrolls. */
    viewportRef?: Ref<HTMLDivElement>
    viewportClass?: string
    scrollbarClass?: string
    thumbClass?: string
}

/** Scrolls its content with a thin scrollbar. Requires a limited height. */
export function ScrollArea({
    orientation = "vertical",
    viewportRef,
    viewportClass,
    scrollbarClass,
    thumbClass,
    className,
    children,
    ...rest
}: ScrollAreaProps) {
    return (
        <ScrollAreaPrimitive.Root {...rest} className={cn(SCROLL_AREA_STYLES.root(), className)}>
            <ScrollAreaPrimitive.Viewport
                ref={viewportRef}
                className={cn(SCROLL_AREA_STYLES.viewport(), viewportClass)}
            >
                {children}
            </ScrollAreaPrimitive.Viewport>
            <ScrollBar orientation={orientation} className={scrollbarClass} thumbClass={thumbClass} />
            <ScrollAreaPrimitive.Corner />
        </ScrollAreaPrimitive.Root>
    )
}

export type ScrollBarProps = Omit<ComponentProps<typeof ScrollAreaPrimitive.Scrollbar>, "asChild"> & {
    thumbClass?: string
}

export function ScrollBar({ orientation = "vertical", className, thumbClass, ...rest }: ScrollBarProps) {
    return (
        <ScrollAreaPrimitive.Scrollbar
            orientation={orientation}
            {...rest}
            className={cn(SCROLL_AREA_STYLES.scrollbar({ orientation }), className)}
        >
            <ScrollAreaPrimitive.Thumb className={cn(SCROLL_AREA_STYLES.thumb(), thumbClass)} />
        </ScrollAreaPrimitive.Scrollbar>
    )
}
