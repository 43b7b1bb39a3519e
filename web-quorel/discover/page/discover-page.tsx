import { useAtom } from "jotai"
import { useTabOfAddress } from "@/core/navigation/history-entry"
import { useSearchParams } from "@/core/navigation/router"
import { useServerStatus } from "@/core/state/server-status"
import { PluginWebviewSlot } from "@/extensions/places"
import { ContentSwap } from "@/ui/layout/content-swap"
import { PageWrapper, type PageWrapperProps } from "@/ui/layout/page-wrapper"
import { StaticTabs } from "@/ui/navigation/static-tabs"
import { DiscoverPageHeader } from "../header/discover-page-header"
import { type DiscoverPageType, discoverPageTypeAtom } from "../header/header-state"
import { DiscoverAiringSchedule } from "./discover-airing-schedule"
import { DiscoverAnimeTab } from "./discover-anime-tab"
import { DiscoverMangaTab } from "./discover-manga-tab"

const TABS: { type: DiscoverPageType; name: string }[] = [
    { type: "anime", name: "Anime" },
    { type: "schedule", name: "Schedule" },
    { type: "manga", name: "Manga" },
]

const TAB_MOTION: PageWrapperProps = {
    initial: { opacity: 0, y: 60 },
    exit: { opacity: 0, scale: 0.99 },
    transition: { duration: 0.35 },
}

/** Shows trending, top-rated and upcoming media, and an airing schedule. */
export function DiscoverPage() {
    const type = useSearchParams().get("type")
    const named = TABS.find((known) => known.type === type)?.type
    return useTabOfAddress(named, useAtom(discoverPageTypeAtom)) && <ShownPage />
}

function ShownPage() {
    const [pageType, setPageType] = useAtom(discoverPageTypeAtom)
    const hasManga = useServerStatus()?.settings?.library?.enableManga === true
    return (
        <>
            <h1 className="sr-only">Discover</h1>
            <DiscoverPageHeader feed={pageType === "schedule" ? undefined : pageType} />
            <div
                data-discover-page-container
                className="fade-in relative animate-in fill-mode-backwards delay-600 duration-500"
            >
                <div
                    data-discover-page-header-tabs-container
                    className="relative z-10 flex justify-center px-gutter pb-section lg:-mt-14"
                >
                    <div data-discover-page-header-tabs-inner-container className="on-picture rounded-full border p-1">
                        <StaticTabs
                            triggerClass="rounded-full px-5"
                            items={TABS.filter(({ type }) => type !== "manga" || hasManga).map(({ type, name }) => ({
                                name,
                                isCurrent: type === pageType,
                                onClick: () => setPageType(type),
                            }))}
                        />
                    </div>
                </div>
                <div className="px-gutter has-[iframe]:pb-section">
                    <PluginWebviewSlot slot="after-discover-screen-header" />
                </div>
                <ContentSwap current={pageType}>
                    {(shownType) => (
                        <PageWrapper
                            {...{ [`data-discover-page-${shownType}-container`]: true }}
                            className="space-y-section px-gutter pb-section"
                            {...TAB_MOTION}
                        >
                            {shownType === "anime" && <DiscoverAnimeTab />}
                            {shownType === "schedule" && <DiscoverAiringSchedule />}
                            {shownType === "manga" && <DiscoverMangaTab />}
                        </PageWrapper>
                    )}
                </ContentSwap>
            </div>
        </>
    )
}
