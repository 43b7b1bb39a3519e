import type { AnimeMedia } from "@/core/records/anime-media"
import { formatRelativeTime } from "@/ui/dates/format-relative-time"

/** "Episode 10 in 3 days" */
export function AnimeEntryCardNextAiring({ nextAiring }: { nextAiring: AnimeMedia["nextAiringEpisode"] }) {
    if (!nextAiring) return null
    return (
        <div data-anime-entry-card-next-airing-container className="flex justify-center">
            <p data-anime-entry-card-next-airing className="text-[0.8125rem] text-muted-highlight">
                Episode <b className="font-semibold text-foreground">{nextAiring.episode}</b>{" "}
                {formatRelativeTime(Date.now() + (nextAiring.timeUntilAiring ?? 0) * 1000)}
            </p>
        </div>
    )
}
