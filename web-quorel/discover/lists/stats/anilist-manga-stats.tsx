/*
 * Picks the manga part out of a user's AniList statistics and hands it to `MediaStats` with three
 * figures and genre rows that mention chapters. Without a record, both counts read 0 and the mean
 * score "-". No formats or studios are passed, so those two cards stay hidden.
 */
import { Bookmark, BookOpen, Star } from "lucide-react"
import type { AnilistStats } from "@/core/records/anilist-stats"
import { MediaStats } from "./media-stats"
import { buildGenreRows } from "./stats-rows"
import { formatCount, formatMeanScore } from "./stats-texts"

export function AnilistMangaStats({ stats }: { stats: AnilistStats | null | undefined }) {
    const manga = stats?.mangaStats
    return (
        <MediaStats
            type="manga"
            stats={manga}
            figures={[
                { label: "Total Manga", icon: BookOpen, value: manga?.count ?? 0 },
                { label: "Chapters", icon: Bookmark, value: formatCount(manga?.chaptersRead) },
                { label: "Mean Score", icon: Star, value: formatMeanScore(manga?.meanScore), accent: true },
            ]}
            currentLabel="Reading"
            genres={buildGenreRows(manga?.genres, { withChapters: true })}
            genresDescription="Most read genres"
        />
    )
}
