import type { ReactElement } from "react"
import { Carousel, CarouselDotButtons, type CarouselOptions } from "@/ui/media/carousel"
import { SlidesNearView } from "@/ui/media/slides-near-view"

const FREE_DRAGGING: CarouselOptions = { align: "start", dragFree: true }

/** Width of a slide: a cover and the gap before it. */
export const COVER_SLIDE_CLASS = "basis-[calc(200px+var(--slide-gap))] md:basis-[calc(250px+var(--slide-gap))]"

/**
 * Classes for a carousel whose covers extend to the right edge of the page, while its controls stay in line with the
 * page's content. The margin is 4 px smaller than the page's padding, because the covers already extend 4 px beyond the
 * carousel.
 */
export const TO_PAGE_EDGE = { carousel: "-mr-3", controls: "-top-12 right-3" }

/** A row of covers that extends to the right edge of the page. Only covers in or near the visible part are rendered. */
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
