/*
 * Lets the user switch between their anime lists, manga lists and statistics. The selected tab
 * lives in an atom, and the server status decides which tabs are offered. Anime and manga share
 * one lists view, while the statistics have a panel of their own that receives its request from
 * here.
 */
import { useAtom, useAtomValue } from "jotai"
import { BookOpen, ChartColumn, Tv } from "lucide-react"
import { useGetAniListStats } from "@/core/api/anilist"
import { useServerStatus } from "@/core/state/server-status"
import { ContentSwap } from "@/ui/layout/content-swap"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { place } from "@/ui/layout/place"
import { StaticTabs, type StaticTabsItem } from "@/ui/navigation/static-tabs"
import { type AnilistListsTab, anilistListsMediaTypeAtom, anilistListsTypeAtom } from "./anilist-lists-state"
import { AnilistListsView } from "./anilist-lists-view"
import { AnilistStatsSkeleton } from "./stats/anilist-stats-skeleton"

/** Loaded lazily, because the chart library is large. */
const AnilistStatsPanel = place(
    () => import("./stats/anilist-stats-panel").then((module) => module.AnilistStatsPanel),
    <AnilistStatsSkeleton />,
)

/**
 * Shared by both ends of the lists' transition, so they fade without moving.
 */
const FADE = { opacity: 0 }

/** The user's AniList lists and statistics. */
export function AnilistCollectionLists() {
    const [tab, setTab] = useAtom(anilistListsMediaTypeAtom)
    // Also the key of the lists view, so a change of type mounts a new view instead of carrying
    // over local state.
    const type = useAtomValue(anilistListsTypeAtom)
    // While there is no server status, both values are undefined, which leaves only the Anime tab.
    const { user, settings } = useServerStatus() ?? {}
    // A simulated user counts as having no account, so there is no Stats tab and no request for
    // statistics.
    const hasAccount = !!user && !user.isSimulated
    // Depends on the account but not on the tab, so the statistics can load before their tab is
    // opened.
    const stats = useGetAniListStats({ enabled: hasAccount })

    // Builds a tab whose `value` is both compared with the current tab and stored on a click, so
    // the highlight and the action can't disagree.
    const toItem = (name: string, value: AnilistListsTab, iconType: StaticTabsItem["iconType"]): StaticTabsItem => ({
        name,
        iconType,
        isCurrent: tab === value,
        onClick: () => setTab(value),
    })
    // `ContentSwap` receives a boolean, so it sees a change only when the user enters or leaves
    // the statistics. Between anime and manga the value stays false.
    return (
        <div data-anilist-collection-lists className="space-y-6">
            <div data-anilist-collection-lists-tabs-container>
                <StaticTabs
                    data-anilist-collection-lists-tabs
                    aria-label="My lists"
                    className="justify-center-safe"
                    items={[
                        toItem("Anime", "anime", Tv),
                        ...(settings?.library?.enableManga ? [toItem("Manga", "manga", BookOpen)] : []),
                        ...(hasAccount ? [toItem("Stats", "stats", ChartColumn)] : []),
                    ]}
                />
            </div>
            <div data-anilist-collection-lists-content>
                <ContentSwap current={tab === "stats"}>
                    {(showsStats) =>
                        showsStats ? (
                            <PageWrapper
                                data-anilist-collection-lists-stats-wrapper
                                initial={{ opacity: 0, y: 60 }}
                                exit={{ opacity: 0, scale: 0.99 }}
                            >
                                <AnilistStatsPanel request={stats} />
                            </PageWrapper>
                        ) : (
                            <PageWrapper initial={FADE} exit={FADE}>
                                <AnilistListsView key={type} type={type} />
                            </PageWrapper>
                        )
                    }
                </ContentSwap>
            </div>
        </div>
    )
}
