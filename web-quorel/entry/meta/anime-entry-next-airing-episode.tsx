import { Radio } from "lucide-react"
import type { AnimeMedia } from "@/core/records/anime-media"
import { formatRelativeTime } from "@/ui/dates/format-relative-time"

const { format: formatWeekday } = new Intl.DateTimeFormat("en-US", { weekday: "long" })

/** "Episode 10 in 3 days Saturday" */
export function AnimeEntryNextAiringEpisode({ media }: { media: AnimeMedia }) {
    const { nextAiringEpisode } = media
    if (!nextAiringEpisode) return null
    const airingAt = Date.now() + (nextAiringEpisode.timeUntilAiring ?? 0) * 1000
    return (
        <p className="flex items-center gap-2 text-[0.9375rem]">
            <Radio aria-hidden="true" className="size-4 text-brand" />
            <span>
                Episode <b className="font-semibold">{nextAiringEpisode.episode}</b> {formatRelativeTime(airingAt)}
            </span>
            <span className="text-muted">{formatWeekday(airingAt)}</span>
        </p>
    )
}
