import { cva } from "class-variance-authority"
import { ChevronLeft, ChevronRight } from "lucide-react"
import { type ComponentProps, type MouseEvent, useEffect, useRef, useState } from "react"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"
import { prefersReducedMotion } from "@/ui/foundation/reduced-motion"
import { useUpdateEffect } from "@/ui/foundation/use-update-effect"
import { type DragToScrollSettings, dragToScroll } from "@/ui/media/drag-to-scroll"

export const HORIZONTAL_DRAGGABLE_SCROLL_STYLES = defineStyles({
    root: cva("UI-HorizontalDraggableScroll__root relative flex items-center lg:gap-2"),
    container: cva(
        "UI-HorizontalDraggableScroll__container flex w-full max-w-full select-none gap-3 overflow-x-scroll [scrollbar-width:none] *:shrink-0 md:scroll-px-16 data-[dragging=true]:cursor-grabbing data-[dragging=true]:**:cursor-grabbing",
    ),
    chevronOverlay: cva(
        "absolute inset-y-0 z-40 hidden w-16 cursor-pointer items-center justify-center from-50% from-background opacity-90 transition-opacity duration-300 hover:opacity-100 data-[state=hidden]:pointer-events-none data-[state=hidden]:opacity-0 md:flex",
        {
            variants: {
                side: {
                    left: "left-0 rounded-l-xl bg-linear-to-r",
                    right: "right-0 rounded-r-xl bg-linear-to-l",
                },
            },
        },
    ),
    chevronIcon: cva("size-7"),
})

/** Delay in ms before the row scrolls to the items that `onSlideEnd` may have added. */
const NUDGE_DELAY = 1000

export interface HorizontalDraggableScrollProps extends ComponentProps<"div">, Partial<DragToScrollSettings> {
    onSlideEnd?: () => void
    containerClass?: string
    chevronIconClass?: string
    chevronOverlayClass?: string
    /** Distance in pixels that a click on a chevron scrolls. */
    scrollAmount?: number
}

/** A row that scrolls by dragging, with the wheel, by touch or with the chevrons at its ends. */
export function HorizontalDraggableScroll({
    children,
    onSlideEnd,
    className,
    containerClass,
    chevronIconClass,
    chevronOverlayClass,
    scrollAmount = 500,
    decayRate = 0.95,
    safeDisplacement = 20,
    applyRubberBandEffect = true,
    ...rest
}: HorizontalDraggableScrollProps) {
    const rowRef = useRef<HTMLDivElement>(null)
    const endDragRef = useRef<() => void>(undefined)
    const [isAtStart, setAtStart] = useState(true)
    const [isAtEnd, setAtEnd] = useState(false)
    const [hasOverflow, setOverflow] = useState(false)

    // Runs after every render, because the children's widths may have changed. Reading the widths here would force a
    // layout, so an observer reads them after the browser's next regular layout.
    useEffect(() => {
        const row = rowRef.current
        if (!row) return
        const observer = new ResizeObserver(() => setOverflow(row.clientWidth < row.scrollWidth))
        for (const element of [row, ...row.children]) observer.observe(element)
        return () => observer.disconnect()
    })

    useEffect(() => () => endDragRef.current?.(), [])

    useUpdateEffect(() => {
        if (isAtStart || !isAtEnd) return
        onSlideEnd?.()
        const nudge = setTimeout(() => slide(scrollAmount), NUDGE_DELAY)
        return () => clearTimeout(nudge)
    }, [isAtStart, isAtEnd])

    function slide(distance: number): void {
        const row = rowRef.current
        row?.scrollTo({ left: row.scrollLeft + distance, behavior: prefersReducedMotion() ? "instant" : "smooth" })
    }

    function startDrag({ nativeEvent: press, currentTarget: row }: MouseEvent<HTMLDivElement>): void {
        const isLeftButtonAlone = press.buttons === 1
        if (!isLeftButtonAlone) return
        endDragRef.current?.()
        endDragRef.current = dragToScroll(row, press, { decayRate, safeDisplacement, applyRubberBandEffect })
    }

    const overlay = (side: "left" | "right", isVisible: boolean) => {
        const Chevron = side === "left" ? ChevronLeft : ChevronRight
        return (
            // Keyboard users don't need the chevrons, because focusing an item scrolls it into view.
            <button
                type="button"
                tabIndex={-1}
                aria-label={side === "left" ? "Scroll left" : "Scroll right"}
                aria-hidden={!isVisible}
                data-state={isVisible ? "visible" : "hidden"}
                className={cn(HORIZONTAL_DRAGGABLE_SCROLL_STYLES.chevronOverlay({ side }), chevronOverlayClass)}
                onClick={() => slide(side === "left" ? -scrollAmount : scrollAmount)}
            >
                <Chevron className={cn(HORIZONTAL_DRAGGABLE_SCROLL_STYLES.chevronIcon(), chevronIconClass)} />
            </button>
        )
    }

    return (
        <div {...rest} className={cn(HORIZONTAL_DRAGGABLE_SCROLL_STYLES.root(), className)}>
            {overlay("left", !isAtStart)}
            {/* biome-ignore lint/a11y/noStaticElementInteractions: dragging is only an additional way to scroll */}
            <div
                ref={rowRef}
                className={cn(HORIZONTAL_DRAGGABLE_SCROLL_STYLES.container(), containerClass)}
                onMouseDown={startDrag}
                onScroll={({ currentTarget: row }) => {
                    setAtStart(row.scrollLeft === 0)
                    // On scaled displays, `scrollLeft` can be fractional while the widths are rounded.
                    setAtEnd(row.scrollLeft + row.clientWidth > row.scrollWidth - 1)
                }}
            >
                {children}
            </div>
            {overlay("right", hasOverflow && !isAtEnd)}
        </div>
    )
}
