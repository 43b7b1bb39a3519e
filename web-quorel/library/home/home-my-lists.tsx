import type { HomeItem } from "@/core/records/home-item"
import { AnilistListSection } from "@/discover/lists/anilist-list-section"
import { ListsContent } from "@/discover/lists/lists-content"
import { useAnilistCollectionLists } from "@/discover/lists/use-anilist-collection-lists"
import { getAnimeListStatusLabel, getMangaListStatusLabel } from "@/entry/media/list-status-labels"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { LibraryListsSkeleton } from "../collection/library-lists-skeleton"

/** Shows the user's lists by status, or a custom list. */
export function HomeMyLists({ item }: { item: HomeItem }) {
    const { type: chosenType, statuses, layout, customListName } = item.options ?? {}
    const type = chosenType === "manga" ? "manga" : "anime"
    const { statusLists, customLists, request } = useAnilistCollectionLists("", type)
    const wantedName = customListName?.trim()
    const getStatusLabel = type === "anime" ? getAnimeListStatusLabel : getMangaListStatusLabel
    const sections = wantedName
        ? customLists.filter(({ name }) => name === wantedName).map((list) => ({ list, heading: list.name }))
        : statusLists
              .filter(({ status }) => !statuses?.length || (status && statuses.includes(status)))
              .map((list) => ({ list, heading: getStatusLabel(list.status) }))
    return (
        <ListsContent request={request} placeholder={<LibraryListsSkeleton type={layout || "grid"} />}>
            <PageWrapper className="space-y-6 px-gutter pb-5">
                {sections.map(({ list, heading }, index) => (
                    <AnilistListSection
                        // biome-ignore lint/suspicious/noArrayIndexKey: lists may have the same name
                        key={index}
                        heading={heading}
                        isCounted={!wantedName}
                        list={list}
                        type={type}
                        layout={layout || "grid"}
                    />
                ))}
            </PageWrapper>
        </ListsContent>
    )
}
