import { CustomLibraryBanner } from "@/ui/layout/custom-library-banner"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { AnilistCollectionLists } from "./anilist-collection-lists"

export function AnilistListsPage() {
    return (
        <>
            <CustomLibraryBanner discrete />
            <PageWrapper data-anilist-page className="px-gutter pt-4 pb-16">
                <AnilistCollectionLists />
            </PageWrapper>
        </>
    )
}
