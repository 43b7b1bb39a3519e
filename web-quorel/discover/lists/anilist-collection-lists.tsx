import { useAtom, useAtomValue } from "jotai"
import { BookOpen, Tv } from "lucide-react"
import { useServerStatus } from "@/core/state/server-status"
import { StaticTabs, type StaticTabsItem } from "@/ui/navigation/static-tabs"
import { type AnilistListsTab, anilistListsMediaTypeAtom, anilistListsTypeAtom } from "./anilist-lists-state"
import { AnilistListsView } from "./anilist-lists-view"

/** The user's AniList lists, a tab for each type of media. */
export function AnilistCollectionLists() {
    const [tab, setTab] = useAtom(anilistListsMediaTypeAtom)
    const type = useAtomValue(anilistListsTypeAtom)
    const isMangaEnabled = useServerStatus()?.settings?.library?.enableManga === true

    const toItem = (name: string, value: AnilistListsTab, iconType: StaticTabsItem["iconType"]): StaticTabsItem => ({
        name,
        iconType,
        isCurrent: tab === value,
        onClick: () => setTab(value),
    })
    return (
        <div data-anilist-collection-lists className="space-y-6">
            <div data-anilist-collection-lists-tabs-container>
                <StaticTabs
                    data-anilist-collection-lists-tabs
                    aria-label="My lists"
                    className="justify-center-safe"
                    items={[
                        toItem("Anime", "anime", Tv),
                        ...(isMangaEnabled ? [toItem("Manga", "manga", BookOpen)] : []),
                    ]}
                />
            </div>
            <AnilistListsView key={type} type={type} />
        </div>
    )
}
