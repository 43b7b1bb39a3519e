import type { ReactElement } from "react"
import { Carousel, CarouselDotButtons, type CarouselOptions } from "@/ui/media/carousel"
import { SlidesNearView } from "@/ui/media/slides-near-view"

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
            <SlidesNearView slideClass={COVER_SLIDE_CLASS}>{children}</SlidesNearView>
        </Carousel>
    )
}
