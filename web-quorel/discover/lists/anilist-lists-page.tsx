/*
 * Lays out the lists page: a heading for screen readers only, the library banner, and a padded
 * wrapper around the lists and their controls.
 */
import { CustomLibraryBanner } from "@/ui/layout/custom-library-banner"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { AnilistCollectionLists } from "./anilist-collection-lists"

export function AnilistListsPage() {
    return (
        <>
            <h1 className="sr-only">My lists</h1>
            <CustomLibraryBanner discrete />
            <PageWrapper data-anilist-page className="px-gutter pt-4 pb-16">
                <AnilistCollectionLists />
            </PageWrapper>
        </>
    )
}
