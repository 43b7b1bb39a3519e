/*
 * Renders the search page and connects its filters, heading, options and results. The filters come
 * from `useAdvancedSearchFilters`; a reduced copy without hidden ones feeds the heading and the
 * list, while the options get both sets. A change in the options returns through `changeFilters`,
 * which stores the new set and brings the start of the results back into view. The next render
 * then passes it on to all parts.
 */
import { Blocks, Compass } from "lucide-react"
import { useMemo, useRef } from "react"
import { useServerStatus } from "@/core/state/server-status"
import { useHasCustomSources } from "@/local-files/matching/use-has-custom-sources"
import { BUTTON_STYLES } from "@/ui/feedback/button"
import { AppLayoutGrid } from "@/ui/layout/app-layout"
import { CustomLibraryBanner } from "@/ui/layout/custom-library-banner"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { AppLink } from "@/ui/navigation/app-link"
import { type AdvancedSearchFilters, removeHiddenFilters } from "./advanced-search-filters"
import { describeSearch } from "./advanced-search-heading"
import { AdvancedSearchList } from "./advanced-search-list"
import { AdvancedSearchOptions } from "./advanced-search-options"
import { useAdvancedSearchFilters } from "./use-advanced-search-filters"

/** Searches for anime and manga on AniList. */
export function AdvancedSearchPage() {
    const { visit, filters, setFilters } = useAdvancedSearchFilters()
    // Counts as false while there is no server status, so adult content stays hidden until the
    // setting is known.
    const showsAdultContent = !!useServerStatus()?.settings?.anilist?.enableAdultContent
    // Keeps the same object until an input changes. `AdvancedSearchList` is memoized and compares
    // its filters by identity, so a new object on each render would defeat that.
    const shownFilters = useMemo(() => removeHiddenFilters(filters, showsAdultContent), [filters, showsAdultContent])
    // Refers to the wrapper instead of the list, because the wrapper stays mounted while the list
    // switches between spinner, error and cards.
    const results = useRef<HTMLDivElement>(null)
    function changeFilters(next: AdvancedSearchFilters) {
        setFilters(next)
        // In wide windows, the options stay in view, so the page may be scrolled far down.
        const top = results.current?.getBoundingClientRect().top ?? 0
        // Scrolls only if the results start above the window. With their top at 200 the page stays
        // put; at -1000 it jumps to the start.
        if (top < 0) window.scrollTo({ top: 0, behavior: "instant" })
    }
    // The options are keyed by `visit`, because their title field reads its title only when it
    // mounts. Without the key, opening another search from this page would leave the old text in
    // the field.
    return (
        <>
            <CustomLibraryBanner discrete />
            <PageWrapper data-search-page-container className="space-y-6 px-gutter pt-4 pb-16">
                <OtherWays />
                <div data-search-page-title>
                    <div data-advanced-search-page-title-container>
                        <h1
                            data-advanced-search-page-title
                            className="wrap-anywhere line-clamp-2 text-center font-bold text-3xl xl:text-left"
                        >
                            {describeSearch(shownFilters)}
                        </h1>
                    </div>
                </div>
                <AppLayoutGrid cols={6} spacing="lg">
                    <AdvancedSearchOptions
                        key={visit}
                        filters={filters}
                        shownFilters={shownFilters}
                        showsAdultContent={showsAdultContent}
                        onChange={changeFilters}
                    />
                    <div ref={results} data-search-page-list className="min-w-0 xl:col-span-5">
                        <AdvancedSearchList filters={shownFilters} />
                    </div>
                </AppLayoutGrid>
            </PageWrapper>
        </>
    )
}

function OtherWays() {
    const look = BUTTON_STYLES.root({ intent: "gray-outline", rounded: true })
    // The hook call inside the markup runs on every render, as React requires. It must not move
    // behind a condition.
    return (
        <div className="flex flex-wrap items-center justify-center gap-2 xl:justify-start">
            <AppLink href="/discover" className={look}>
                <Compass className="mr-2 size-4" />
                Discover series
            </AppLink>
            {useHasCustomSources() && (
                <div data-discover-page-header-custom-source-container>
                    <AppLink href="/custom-sources" className={look}>
                        <Blocks className="mr-2 size-4" />
                        Custom sources
                    </AppLink>
                </div>
            )}
        </div>
    )
}
