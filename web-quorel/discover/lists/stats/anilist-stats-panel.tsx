/*
 * Shows the AniList statistics behind two tabs, one for anime and one for manga. `RequestContent`
 * gets the request and a skeleton, and its child function passes the data on to `LoadedStats`,
 * which holds the chosen tab. Both tabs read the same record, so switching between them needs no
 * other request here.
 */
import { BookOpen, Tv } from "lucide-react"
import { useState } from "react"
import type { AnilistStats } from "@/core/records/anilist-stats"
import type { EntryType } from "@/core/records/list-entry"
import { RequestContent, type ShownRequest } from "@/ui/feedback/request-content"
import { StaticTabs, type StaticTabsItem } from "@/ui/navigation/static-tabs"
import { AnilistAnimeStats } from "./anilist-anime-stats"
import { AnilistMangaStats } from "./anilist-manga-stats"
import { AnilistStatsSkeleton } from "./anilist-stats-skeleton"

export function AnilistStatsPanel({ request }: { request: ShownRequest<AnilistStats | null> }) {
    return (
        <RequestContent
            request={request}
            placeholder={<AnilistStatsSkeleton />}
            title="Your statistics could not be loaded"
        >
            {(stats) => <LoadedStats stats={stats} />}
        </RequestContent>
    )
}

function LoadedStats({ stats }: { stats: AnilistStats | null }) {
    // This state lives below `RequestContent`, so the choice falls back to anime whenever this
    // component is mounted anew.
    const [type, setType] = useState<EntryType>("anime")
    // Builds a controlled tab: `isCurrent` is derived from the state on each render.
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
