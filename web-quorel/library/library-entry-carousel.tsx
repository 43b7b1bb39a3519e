import { type ReactElement, startTransition, useEffect, useState } from "react"
import {
    Carousel,
    CarouselContent,
    CarouselDotButtons,
    CarouselItem,
    type CarouselOptions,
    useCarousel,
} from "@/ui/media/carousel"

const FREE_DRAGGING: CarouselOptions = { align: "start", dragFree: true }

/** Wide enough for a cover and the gap before it. */
export const COVER_SLIDE_CLASS = "basis-[calc(200px+var(--slide-gap))] md:basis-[calc(250px+var(--slide-gap))]"

/**
 * Covers run off the page, while the controls stay in line with its text, beside the heading. A carousel shows 4 px beyond
 * its own edge.
 */
export const TO_PAGE_EDGE = { carousel: "-mr-3", controls: "-top-12 right-3" }

/** A row of covers, of any length, that runs off the page's right edge. */
export function LibraryEntryCarousel({ children }: { children: ReactElement[] }) {
    return (
        <Carousel
            gap="xl"
            opts={FREE_DRAGGING}
            className={TO_PAGE_EDGE.carousel}
            carouselButtonContainerClass={TO_PAGE_EDGE.controls}
        >
            <CarouselDotButtons className={TO_PAGE_EDGE.controls} />
            <CoverSlides>{children}</CoverSlides>
        </Carousel>
    )
}

/** Every slide is there, but only those near the view hold their cover. All covers are of one size. */
function CoverSlides({ children: covers }: { children: ReactElement[] }) {
    const { first, end } = useSlidesNearView()
    return (
        <CarouselContent>
            {covers.map((cover, index) => (
                <CarouselItem key={cover.key} className={COVER_SLIDE_CLASS}>
                    {index >= first && index < end && cover}
                </CarouselItem>
            ))}
        </CarouselContent>
    )
}

/** Covers come and go by so many. */
const STEP = 8

function useSlidesNearView() {
    const { api } = useCarousel()
    const [near, setNear] = useState({ first: 0, end: STEP })

    useEffect(() => {
        if (!api) return
        const follow = () => {
            const inView = api.slidesInView()
            const first = (Math.floor((inView[0] ?? 0) / STEP) - 1) * STEP
            const end = (Math.floor((inView.at(-1) ?? 0) / STEP) + 2) * STEP
            startTransition(() =>
                setNear((before) => (before.first === first && before.end === end ? before : { first, end })),
            )
        }
        api.on("slidesInView", follow)
        return () => {
            api.off("slidesInView", follow)
        }
    }, [api])

    return near
}
