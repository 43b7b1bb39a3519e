import { useRef } from "react"
import { useAnilistListMissedSequels } from "@/core/api/anilist"
import { MediaEntryCard } from "@/entry/cards/media-entry-card"
import { useHasBeenInView } from "@/ui/foundation/use-has-been-in-view"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { MediaCardCarousel } from "./media-card-carousel"

/** Sequels that the server suggests. The section is hidden if there are none. */
export function DiscoverMissedSequels({ title = "You Might Have Missed" }: { title?: string }) {
    const spot = useRef<HTMLDivElement>(null)
    const request = useAnilistListMissedSequels({ enabled: useHasBeenInView(spot) })
    const sequels = request.data?.filter((anime) => anime !== null) ?? []
    return (
        // While this element is empty, remove its margin. Otherwise the gap between the neighboring rows would be
        // larger.
        <div ref={spot} className="empty:mb-0">
            {(request.isLoadingError || sequels.length > 0) && (
                <PageWrapper data-discover-missed-sequels-container className="space-y-stack">
                    <h2 className="font-semibold text-2xl">{title}</h2>
                    <MediaCardCarousel
                        request={request}
                        cards={sequels.map((anime) => (
                            <MediaEntryCard key={anime.id} type="anime" media={anime} showLibraryBadge showTrailer />
                        ))}
                    />
                </PageWrapper>
            )}
        </div>
    )
}
