import type { AnimeMedia } from "@/core/records/anime-media"
import { getPlayableTrailerId } from "@/entry/media/trailer-embed"
import { TrailerModal } from "@/entry/media/trailer-modal"
import { Button } from "@/ui/feedback/button"
import { EntryLinks } from "./entry-links"

export function AnimeEntryLinks({ media }: { media: AnimeMedia }) {
    const trailerId = getPlayableTrailerId(media.trailer)
    return (
        <EntryLinks media={media} type="anime">
            {trailerId && (
                <TrailerModal
                    trailerId={trailerId}
                    trigger={
                        <Button intent="gray-link" size="sm" className="px-2">
                            Trailer
                        </Button>
                    }
                />
            )}
        </EntryLinks>
    )
}
