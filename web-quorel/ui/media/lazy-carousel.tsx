import {
    Children,
    type ComponentProps,
    cloneElement,
    isValidElement,
    type ReactNode,
    useEffect,
    useImperativeHandle,
    useRef,
    useState,
} from "react"
import { Skeleton } from "@/ui/feedback/skeleton"
import { cn } from "@/ui/foundation/class-names"
import { useIsomorphicLayoutEffect } from "@/ui/foundation/use-isomorphic-layout-effect"
import {
    CAROUSEL_STYLES,
    Carousel,
    CarouselContent,
    CarouselItem,
    type CarouselProps,
    useCarousel,
} from "@/ui/media/carousel"

const USUAL_SLIDE_WIDTH = 250
const TRACK_PADDING = "px-6"

export type LazyCarouselProps = CarouselProps & {
    itemCount: number
    /** Number of items up to which all slides are mounted. */
    threshold?: number
}

/**
 * A carousel for long lists. If there are more than `threshold` items, it replaces most slides that are out of view
 * with placeholders.
 */
export function LazyCarousel({ itemCount, threshold = 10, children, ...rest }: LazyCarouselProps) {
    return (
        <Carousel {...rest}>
            {itemCount <= threshold ? (
                <CarouselContent className={TRACK_PADDING}>{children}</CarouselContent>
            ) : (
                <LazyCarouselContent itemCount={itemCount}>{children}</LazyCarouselContent>
            )}
        </Carousel>
    )
}

export type LazyCarouselContentProps = Pick<ComponentProps<"div">, "ref" | "className" | "children"> & {
    itemCount: number
}

export function LazyCarouselContent({ itemCount, className = TRACK_PADDING, children, ref }: LazyCarouselContentProps) {
    const { carouselRef, api, gap, orientation } = useCarousel()
    const trackRef = useRef<HTMLDivElement>(null)
    useImperativeHandle(ref, () => trackRef.current as HTMLDivElement, [])

    const initialCount = countInitialSlides(itemCount)
    const [mounted, setMounted] = useState<ReadonlySet<number>>(new Set())
    const [widths, setWidths] = useState<ReadonlyMap<number, number>>(new Map())

    // biome-ignore lint/correctness/useExhaustiveDependencies: with another number of items, the slides are different ones
    useEffect(() => {
        setMounted(new Set(Array(initialCount).keys()))
        setWidths(new Map())
    }, [initialCount, itemCount])

    // biome-ignore lint/correctness/useExhaustiveDependencies: with another number of items, the slides are different ones
    useEffect(() => {
        if (!api || !trackRef.current) return
        const observer = new IntersectionObserver(
            (entries) => setMounted((before) => mountByView(before, entries, initialCount)),
            { root: api.rootNode(), rootMargin: "100% 0px", threshold: 0 },
        )
        for (const slide of trackRef.current.children) observer.observe(slide)
        return () => observer.disconnect()
    }, [api, initialCount, itemCount])

    useIsomorphicLayoutEffect(() => {
        const slides = trackRef.current?.children
        const measured = [...mounted]
            .filter((index) => !widths.has(index))
            .map((index) => [index, contentWidth(slides?.[index])] as const)
            .filter(([, width]) => width > 0)
        if (measured.length > 0) setWidths(new Map([...widths, ...measured]))
    }, [mounted, widths])

    return (
        <div ref={carouselRef} className={CAROUSEL_STYLES.content({ orientation })}>
            <div ref={trackRef} className={cn(CAROUSEL_STYLES.innerContent({ gap, orientation }), className)}>
                {Children.toArray(children).map((child, index) => {
                    const key = isValidElement(child) ? child.key : index
                    if (!mounted.has(index)) {
                        return (
                            <CarouselItem key={key} data-index={index} className="basis-auto">
                                <SlidePlaceholder width={widths.get(index) ?? meanWidth(widths)} />
                            </CarouselItem>
                        )
                    }
                    const { slideClass, content } = takeSlideClasses(child)
                    return (
                        <CarouselItem key={key} data-index={index} className={slideClass}>
                            {content}
                        </CarouselItem>
                    )
                })}
            </div>
        </div>
    )
}

function SlidePlaceholder({ width }: { width: number }) {
    return (
        <div className="animate-pulse" style={{ width }}>
            <Skeleton className="aspect-2/3 h-auto w-full" />
        </div>
    )
}

/** Returns the estimated number of slides that fill the window, plus two. */
function countInitialSlides(itemCount: number): number {
    if (typeof window === "undefined") return 5
    return Math.min(Math.ceil(window.innerWidth / USUAL_SLIDE_WIDTH) + 2, itemCount)
}

/**
 * Returns the indexes of the slides to mount. The first slides stay mounted, so that users who return to the start
 * don't see placeholders.
 */
function mountByView(
    before: ReadonlySet<number>,
    entries: IntersectionObserverEntry[],
    initialCount: number,
): ReadonlySet<number> {
    const mounted = new Set(before)
    for (const { target, isIntersecting } of entries) {
        const index = Number((target as HTMLElement).dataset.index)
        if (isIntersecting) mounted.add(index)
        else if (index >= initialCount) mounted.delete(index)
    }
    return mounted
}

/** Returns a slide's width without its gap, because the gap stays when a placeholder replaces the content. */
function contentWidth(slide: Element | undefined): number {
    if (!slide) return 0
    return slide.clientWidth - (Number.parseFloat(getComputedStyle(slide).paddingLeft) || 0)
}

function meanWidth(widths: ReadonlyMap<number, number>): number {
    if (widths.size === 0) return USUAL_SLIDE_WIDTH
    return [...widths.values()].reduce((sum, width) => sum + width, 0) / widths.size
}

/**
 * Separates the width classes (`basis-…`) from a card's `containerClassName`, because the width applies to the slide.
 */
function takeSlideClasses(child: ReactNode): { slideClass?: string; content: ReactNode } {
    if (!isValidElement<{ containerClassName?: string }>(child)) return { content: child }
    const { containerClassName } = child.props
    if (!containerClassName) return { content: child }
    const classes = containerClassName.split(/\s+/)
    const isWidth = (name: string) => name.includes("basis-")
    return {
        slideClass: classes.filter(isWidth).join(" "),
        content: cloneElement(child, {
            containerClassName: classes.filter((name) => !isWidth(name)).join(" "),
        }),
    }
}
