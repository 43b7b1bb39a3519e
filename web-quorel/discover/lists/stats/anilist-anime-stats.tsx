/*
 * Maps the anime part of the AniList statistics to the figures and rows that MediaStats draws. The
 * row builders prepare the charts, and the text helpers format the numbers.
 */
import { Clock, Play, Star, Tv } from "lucide-react"
import type { AnilistStats } from "@/core/records/anilist-stats"
import { MediaStats } from "./media-stats"
import { buildFormatRows, buildGenreRows, buildStudioRows } from "./stats-rows"
import { formatCount, formatMeanScore, toHours } from "./stats-texts"

export function AnilistAnimeStats({ stats }: { stats: AnilistStats | null | undefined }) {
    // Stays undefined while there are no statistics, so the fields below are read with optional
    // chaining and the title count falls back to 0.
    const anime = stats?.animeStats
    // 14,400 minutes give 240 hours, shown as "10.0d" above "240 hours". Without hours the value
    // is "0d", not "0.0d".
    const hours = toHours(anime?.minutesWatched)
    return (
        <MediaStats
            type="anime"
            stats={anime}
            figures={[
                { label: "Total Anime", icon: Tv, value: anime?.count ?? 0 },
                { label: "Episodes", icon: Play, value: formatCount(anime?.episodesWatched) },
                {
                    label: "Watch Time",
                    icon: Clock,
                    value: hours ? `${(hours / 24).toFixed(1)}d` : "0d",
                    sub: `${formatCount(hours)} hours`,
                },
                { label: "Mean Score", icon: Star, value: formatMeanScore(anime?.meanScore), accent: true },
            ]}
            currentLabel="Watching"
            formats={buildFormatRows(anime?.formats)}
            genres={buildGenreRows(anime?.genres)}
            genresDescription="Most watched genres"
            studios={buildStudioRows(anime?.studios)}
        />
    )
}
