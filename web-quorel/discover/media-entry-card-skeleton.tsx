import { Skeleton } from "@/ui/feedback/skeleton"

/** Holds a card's place among the slides of a carousel that is still loading; it needs no `CarouselItem`. */
export function MediaEntryCardSkeleton() {
    return (
        <Skeleton
            data-media-entry-card-skeleton
            className="ml-(--slide-gap) h-87.5 w-62.5 shrink-0 rounded-xl"
            aria-hidden
        />
    )
}
