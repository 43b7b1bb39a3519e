import { Skeleton } from "@/ui/feedback/skeleton"

/**
 * Placeholder for a card in a carousel. It already includes the gap between slides, so don't wrap it in a
 * `CarouselItem`.
 */
export function MediaEntryCardSkeleton() {
    return (
        <Skeleton
            data-media-entry-card-skeleton
            className="ml-(--slide-gap) h-87.5 w-62.5 shrink-0 rounded-xl"
            aria-hidden
        />
    )
}
