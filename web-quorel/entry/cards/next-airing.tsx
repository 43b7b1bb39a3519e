import type { AnimeMedia } from "@/core/records/anime-media"
import { getAiringDate } from "@/entry/media/airing-date"
import { formatRelativeTime } from "@/ui/dates/format-relative-time"
import { useTimedRerender } from "@/ui/dates/use-today"

/** Renders text such as "Episode 10 in 3 days". */
export function AnimeEntryCardNextAiring({ nextAiring }: { nextAiring: AnimeMedia["nextAiringEpisode"] }) {
    useTimedRerender()
    const date = getAiringDate(nextAiring)
    if (!nextAiring || !date) return null
    return (
        <div data-anime-entry-card-next-airing-container className="flex justify-center">
            <p data-anime-entry-card-next-airing className="text-[0.8125rem] text-muted-highlight">
                Episode <b className="font-semibold text-foreground">{nextAiring.episode}</b> {formatRelativeTime(date)}
            </p>
        </div>
    )
}
