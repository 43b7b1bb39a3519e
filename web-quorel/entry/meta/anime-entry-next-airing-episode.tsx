import { Radio } from "lucide-react"
import type { AnimeMedia } from "@/core/records/anime-media"
import { getAiringDate } from "@/entry/media/airing-date"
import { formatRelativeTime } from "@/ui/dates/format-relative-time"
import { useTimedRerender } from "@/ui/dates/use-today"

const { format: formatWeekday } = new Intl.DateTimeFormat("en-US", { weekday: "long" })

/** Shows when the next episode airs, such as "Episode 10 in 3 days", and the weekday. */
export function AnimeEntryNextAiringEpisode({ media }: { media: AnimeMedia }) {
    useTimedRerender()
    const { nextAiringEpisode } = media
    const date = getAiringDate(nextAiringEpisode)
    if (!nextAiringEpisode || !date) return null
    return (
        <p className="flex items-center gap-2 text-[0.9375rem]">
            <Radio aria-hidden="true" className="size-4 text-brand" />
            <span>
                Episode <b className="font-semibold">{nextAiringEpisode.episode}</b> {formatRelativeTime(date)}
            </span>
            <span className="text-muted">{formatWeekday(date)}</span>
        </p>
    )
}
