import { cva, type VariantProps } from "class-variance-authority"
import { ChevronLeft, ChevronRight } from "lucide-react"
import {
    type ComponentProps,
    createContext,
    type KeyboardEvent,
    useCallback,
    useContext,
    useEffect,
    useImperativeHandle,
    useMemo,
    useRef,
} from "react"
import { isEditableTarget } from "@/core/browser/editable-target"
import { useThemeSettings } from "@/core/state/theme-settings"
import { IconButton, type IconButtonProps } from "@/ui/feedback/button"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"
import { startAutoScroll } from "@/ui/media/carousel-auto-scroll"
import {
    type CarouselApi,
    type CarouselOptions,
    type CarouselPlugin,
    useCarouselEngine,
    useEngineState,
} from "@/ui/media/carousel-engine"
import { keepFocusInView } from "@/ui/media/carousel-focus"
import { stepByWheel } from "@/ui/media/carousel-wheel"

export type { CarouselApi, CarouselOptions }

export const CAROUSEL_STYLES = defineStyles({
    root: cva("UI-Carousel__root relative"),
    // Uses `clip` instead of `hidden`, because `hidden` would let a focused slide scroll this element, and would also
    // cut off cards that extend above or below the row. The padding leaves space for the focus ring of a slide at the
    // edge.
    content: cva("UI-Carousel__content", {
        variants: { orientation: { horizontal: "-mx-1 overflow-x-clip px-1", vertical: "-my-1 overflow-y-clip py-1" } },
        defaultVariants: { orientation: "horizontal" },
    }),
    innerContent: cva("UI-Carousel__innerContent flex select-none touch-pinch-zoom", {
        variants: {
            // The slides inherit `--slide-gap` and use it as padding.
            gap: {
                none: "[--slide-gap:0rem]",
                sm: "[--slide-gap:0.5rem]",
                md: "[--slide-gap:1rem]",
                lg: "[--slide-gap:1.5rem]",
                xl: "[--slide-gap:2rem]",
            },
            orientation: {
                horizontal: "-ml-(--slide-gap) touch-pan-y",
                vertical: "-mt-(--slide-gap) flex-col touch-pan-x",
            },
        },
        defaultVariants: { gap: "md", orientation: "horizontal" },
    }),
    item: cva("UI-Carousel__item min-w-0 shrink-0 grow-0 basis-full", {
        variants: { orientation: { horizontal: "pl-(--slide-gap)", vertical: "pt-(--slide-gap)" } },
        defaultVariants: { orientation: "horizontal" },
    }),
    button: cva("UI-Carousel__button z-10 size-7 rounded-full", {
        variants: {
            placement: { previous: "", next: "" },
            orientation: { horizontal: "", vertical: "rotate-90" },
        },
        defaultVariants: { orientation: "horizontal" },
    }),
    chevronIcon: cva("UI-Carousel__chevronIcon size-6"),
})

/** Maximum number of dots. A carousel that needs more shows two buttons instead. */
const MAX_DOTS = 30

type Gap = NonNullable<VariantProps<typeof CAROUSEL_STYLES.innerContent>["gap"]>
type Orientation = "horizontal" | "vertical"

interface CarouselContextValue {
    carouselRef: (viewport: HTMLElement | null) => void
    /** Undefined until the engine has measured the slides. */
    api?: CarouselApi
    opts?: CarouselOptions
    gap: Gap
    orientation: Orientation
    scrollPrev: () => void
    scrollNext: () => void
    canScrollPrev: boolean
    canScrollNext: boolean
}

const CarouselContext = createContext<CarouselContextValue | null>(null)

export function useCarousel(): CarouselContextValue {
    const carousel = useContext(CarouselContext)
    if (!carousel) throw new Error("useCarousel must be used within a <Carousel />")
    return carousel
}

export type CarouselProps = ComponentProps<"div"> & {
    orientation?: Orientation
    opts?: CarouselOptions
    gap?: Gap
    setApi?: (api: CarouselApi) => void
    plugins?: CarouselPlugin[]
    /** Whether to scroll automatically. The theme settings or reduced motion can prevent this. */
    autoScroll?: boolean
    autoScrollDelay?: number
    carouselButtonContainerClass?: string
}

export function Carousel({
    orientation = "horizontal",
    opts,
    gap = "md",
    setApi,
    plugins,
    autoScroll = false,
    autoScrollDelay = 5000,
    carouselButtonContainerClass,
    className,
    children,
    ref,
    ...rest
}: CarouselProps) {
    const rootRef = useRef<HTMLDivElement>(null)
    useImperativeHandle(ref, () => rootRef.current as HTMLDivElement, [])

    const { disableCarouselAutoScroll } = useThemeSettings()
    const movesOn = autoScroll && !disableCarouselAutoScroll
    const [carouselRef, api] = useCarouselEngine({ orientation, opts, plugins })
    const canScrollPrev = useEngineState(api, (engine) => engine.canScrollPrev(), false)
    const canScrollNext = useEngineState(api, (engine) => engine.canScrollNext(), false)
    const scrollPrev = useCallback(() => api?.scrollPrev(), [api])
    const scrollNext = useCallback(() => api?.scrollNext(), [api])

    useEffect(() => {
        if (api) setApi?.(api)
    }, [api, setApi])

    useEffect(() => {
        if (!api) return
        // Don't listen on the whole carousel, because other parts of it, such as a list of genres, may scroll
        // themselves.
        return stepByWheel(api.rootNode(), orientation, (direction) =>
            direction === "next" ? api.scrollNext() : api.scrollPrev(),
        )
    }, [api, orientation])

    useEffect(() => {
        if (!api || !rootRef.current || !movesOn) return
        return startAutoScroll(rootRef.current, api, autoScrollDelay)
    }, [api, movesOn, autoScrollDelay])

    function stepByKey(event: KeyboardEvent<HTMLDivElement>): void {
        const step = event.key === "ArrowLeft" ? scrollPrev : event.key === "ArrowRight" ? scrollNext : undefined
        const isShortcut = event.altKey || event.ctrlKey || event.metaKey
        if (!step || isShortcut || isEditableTarget(event.target)) return
        // React also reports keys that are pressed in a dialog opened from a slide.
        if (!event.currentTarget.contains(event.target as Node)) return
        event.preventDefault()
        step()
        if (api) keepFocusInView(api)
    }

    const carousel = useMemo(
        () => ({
            carouselRef,
            api,
            opts,
            gap,
            orientation,
            scrollPrev,
            scrollNext,
            canScrollPrev,
            canScrollNext,
        }),
        [carouselRef, api, opts, gap, orientation, scrollPrev, scrollNext, canScrollPrev, canScrollNext],
    )

    return (
        <CarouselContext value={carousel}>
            {/* biome-ignore lint/a11y/useAriaPropsSupportedByRole: both roles support this property */}
            <div
                ref={rootRef}
                // Without a name, a region would only be a useless landmark for screen readers.
                role={rest["aria-label"] ? "region" : "group"}
                aria-roledescription="carousel"
                onKeyDownCapture={stepByKey}
                {...rest}
                className={cn(CAROUSEL_STYLES.root(), className)}
            >
                {children}
                <CarouselButtons className={carouselButtonContainerClass} />
            </div>
        </CarouselContext>
    )
}

export type CarouselContentProps = ComponentProps<"div"> & { contentClass?: string }

export function CarouselContent({ contentClass, className, ...rest }: CarouselContentProps) {
    const { carouselRef, gap, orientation } = useCarousel()
    return (
        <div ref={carouselRef} className={cn(CAROUSEL_STYLES.content({ orientation }), contentClass)}>
            <div {...rest} className={cn(CAROUSEL_STYLES.innerContent({ gap, orientation }), className)} />
        </div>
    )
}

export function CarouselItem({ className, ...rest }: ComponentProps<"div">) {
    const { orientation } = useCarousel()
    return (
        // biome-ignore lint/a11y/useSemanticElements: a slide isn't a group of form fields
        <div
            role="group"
            aria-roledescription="slide"
            {...rest}
            className={cn(CAROUSEL_STYLES.item({ orientation }), className)}
        />
    )
}

const NO_SNAPS: number[] = []

function useDotState(api: CarouselApi | undefined) {
    return {
        selectedIndex: useEngineState(api, (engine) => engine.selectedScrollSnap(), 0),
        scrollSnaps: useEngineState(api, (engine) => engine.scrollSnapList(), NO_SNAPS),
        onDotButtonClick: (index: number) => api?.scrollTo(index),
    }
}

export interface CarouselDotButtonsProps {
    className?: string
    /** When this value changes, the carousel returns to its start. */
    flag?: unknown
}

export function CarouselDotButtons({ className, flag }: CarouselDotButtonsProps) {
    const { api } = useCarousel()
    const { selectedIndex, scrollSnaps, onDotButtonClick } = useDotState(api)
    const dotsRef = useRef<HTMLDivElement>(null)

    // The arrow keys also change the slide while a dot has the focus. Move the focus to the new slide's dot.
    useEffect(() => {
        const dots = dotsRef.current
        const selectedDot = dots?.children[selectedIndex]
        if (dots?.contains(document.activeElement) && selectedDot instanceof HTMLElement) {
            selectedDot.focus({ preventScroll: true })
        }
    }, [selectedIndex])

    // biome-ignore lint/correctness/useExhaustiveDependencies: `flag` exists to trigger this effect
    useEffect(() => {
        if (!api) return
        const returnToStart = () => api.scrollTo(0)
        returnToStart()
        api.on("reInit", returnToStart)
        return () => {
            api.off("reInit", returnToStart)
        }
    }, [api, flag])

    if (scrollSnaps.length === 0 || scrollSnaps.length > MAX_DOTS) return null
    return (
        <div ref={dotsRef} className={cn("absolute -top-8 right-0 z-10 hidden h-8 items-center md:flex", className)}>
            {[...scrollSnaps.keys()].map((index) => (
                <button
                    key={index}
                    type="button"
                    aria-label={`Go to slide ${index + 1}`}
                    aria-current={index === selectedIndex}
                    // Tab reaches only the selected dot. From there, the arrow keys change the slide.
                    tabIndex={index === selectedIndex ? 0 : -1}
                    className="group cursor-pointer rounded-sm px-0.75 py-2 focus-ring"
                    onClick={() => onDotButtonClick(index)}
                >
                    <span className="block h-1.5 w-1.5 rounded-full bg-white/25 transition-colors group-hover:bg-white/50 group-aria-[current=true]:w-5 group-aria-[current=true]:bg-white" />
                </button>
            ))}
        </div>
    )
}

function CarouselButtons({ className }: { className?: string }) {
    const { api } = useCarousel()
    const { scrollSnaps } = useDotState(api)
    if (scrollSnaps.length <= MAX_DOTS) return null
    return (
        <div className={cn("absolute -top-8 right-0 flex gap-2", className)}>
            <CarouselPrevious />
            <CarouselNext />
        </div>
    )
}

type CarouselButtonProps = Omit<IconButtonProps, "icon"> & { chevronIconClass?: string }

function CarouselPrevious(props: CarouselButtonProps) {
    const { scrollPrev, canScrollPrev } = useCarousel()
    return (
        <CarouselButton
            placement="previous"
            Chevron={ChevronLeft}
            aria-label="Previous slide"
            disabled={!canScrollPrev}
            onClick={scrollPrev}
            {...props}
        />
    )
}

function CarouselNext(props: CarouselButtonProps) {
    const { scrollNext, canScrollNext } = useCarousel()
    return (
        <CarouselButton
            placement="next"
            Chevron={ChevronRight}
            aria-label="Next slide"
            disabled={!canScrollNext}
            onClick={scrollNext}
            {...props}
        />
    )
}

function CarouselButton({
    placement,
    Chevron,
    chevronIconClass,
    className,
    ...rest
}: CarouselButtonProps & { placement: "previous" | "next"; Chevron: typeof ChevronLeft }) {
    const { orientation } = useCarousel()
    return (
        <IconButton
            intent="gray-outline"
            {...rest}
            className={cn(CAROUSEL_STYLES.button({ placement, orientation }), className)}
            icon={<Chevron className={cn(CAROUSEL_STYLES.chevronIcon(), chevronIconClass)} />}
        />
    )
}
