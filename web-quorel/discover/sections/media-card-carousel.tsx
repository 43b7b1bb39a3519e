import type { ReactElement, ReactNode, Ref } from "react"
import { COVER_SLIDE_CLASS, TO_PAGE_EDGE } from "@/library/collection/library-entry-carousel"
import { EmptyNote } from "@/ui/feedback/empty-note"
import { RequestContent, type ShownRequest } from "@/ui/feedback/request-content"
import { cn } from "@/ui/foundation/class-names"
import { Carousel, CarouselContent, CarouselDotButtons, type CarouselOptions } from "@/ui/media/carousel"
import { SlidesNearView } from "@/ui/media/slides-near-view"
import { MediaEntryCardSkeleton } from "../media-entry-card-skeleton"

const FREE_DRAGGING: CarouselOptions = { align: "start", dragFree: true }
const PLACEHOLDERS = [0, 1, 2, 3, 4, 5, 6, 7, 8, 9]

/** Minimum height of the row, whether it contains covers, placeholders or a message. */
const ROW_HEIGHT_CLASS = "min-h-87.5 md:min-h-101.25"

interface MediaCardCarouselProps {
    ref?: Ref<HTMLDivElement>
    /** Shown above the covers. */
    genreSelector?: ReactNode
    request: ShownRequest<unknown>
    /** Cards for the media that the request returned. */
    cards: ReactElement[]
    emptyText?: string
}

/** A row of covers from a request. It scrolls automatically. */
export function MediaCardCarousel({
    ref,
    genreSelector,
    request,
    cards,
    emptyText = "Nothing was found",
}: MediaCardCarouselProps) {
    return (
        <Carousel
            ref={ref}
            gap="xl"
            opts={FREE_DRAGGING}
            autoScroll
            className={cn("space-y-stack", TO_PAGE_EDGE.carousel)}
            carouselButtonContainerClass={TO_PAGE_EDGE.controls}
        >
            {genreSelector}
            <RequestContent
                request={request}
                placeholder={
                    <CarouselContent className={ROW_HEIGHT_CLASS}>
                        {PLACEHOLDERS.map((placeholder) => (
                            <MediaEntryCardSkeleton key={placeholder} />
                        ))}
                    </CarouselContent>
                }
                title="This could not be loaded"
                className={cn("mt-0 justify-center", ROW_HEIGHT_CLASS)}
            >
                {() => <Cards cards={cards} emptyText={emptyText} />}
            </RequestContent>
        </Carousel>
    )
}

function Cards({ cards, emptyText }: { cards: ReactElement[]; emptyText: string }) {
    if (cards.length === 0) {
        return (
            // As tall as the row, so that the content below doesn't move when another genre is selected.
            <div className={cn("grid content-center", ROW_HEIGHT_CLASS)}>
                <EmptyNote className="mr-3">{emptyText}</EmptyNote>
            </div>
        )
    }
    return (
        <>
            <CarouselDotButtons className={TO_PAGE_EDGE.controls} />
            <SlidesNearView slideClass={COVER_SLIDE_CLASS} className={ROW_HEIGHT_CLASS}>
                {cards}
            </SlidesNearView>
        </>
    )
}
