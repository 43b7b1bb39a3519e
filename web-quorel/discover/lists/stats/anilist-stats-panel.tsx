import { BookOpen, Tv } from "lucide-react"
import { useState } from "react"
import type { AnilistStats } from "@/core/records/anilist-stats"
import type { EntryType } from "@/core/records/list-entry"
import { StaticTabs, type StaticTabsItem } from "@/ui/navigation/static-tabs"
import { AnilistAnimeStats } from "./anilist-anime-stats"
import { AnilistMangaStats } from "./anilist-manga-stats"
import { AnilistStatsSkeleton } from "./anilist-stats-skeleton"

interface AnilistStatsPanelProps {
    stats: AnilistStats | null | undefined
    isLoading: boolean
}

/** What the user's AniList account tells about their watching and reading. */
export function AnilistStatsPanel({ stats, isLoading }: AnilistStatsPanelProps) {
    const [type, setType] = useState<EntryType>("anime")
    if (isLoading) return <AnilistStatsSkeleton />

    const toItem = (name: string, value: EntryType, iconType: StaticTabsItem["iconType"]): StaticTabsItem => ({
        name,
        iconType,
        isCurrent: type === value,
        onClick: () => setType(value),
    })
    return (
        <div data-anilist-stats className="space-y-6">
            <StaticTabs
                data-anilist-stats-tabs
                aria-label="Statistics"
                className="justify-center-safe"
                items={[toItem("Anime", "anime", Tv), toItem("Manga", "manga", BookOpen)]}
            />
            {type === "anime" ? <AnilistAnimeStats stats={stats} /> : <AnilistMangaStats stats={stats} />}
        </div>
    )
}
