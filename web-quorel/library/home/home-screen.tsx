/*
 * Turns the arranged list of home items and the library's state into the start page. HomeScreen
 * loads both and picks one of three results: a placeholder while either is loading, an empty
 * state, or the arranged screen. The arranged screen lets the first item decide what appears at
 * the top, then swaps between the rows and the detailed library view. The same layout and library
 * objects are passed down through all of these, so the parts agree on what is loaded, empty or
 * failed.
 */
import { useAtomValue } from "jotai"
import { Fragment, useDeferredValue, useMemo } from "react"
import { useGetHomeItems } from "@/core/api/status"
import { useIsMobile } from "@/core/browser/window-width"
import type { HomeItem } from "@/core/records/home-item"
import { useThemeSettings } from "@/core/state/theme-settings"
import { PluginWebviewSlot } from "@/extensions/places"
import { RequestContent } from "@/ui/feedback/request-content"
import { cn } from "@/ui/foundation/class-names"
import { ContentSwap } from "@/ui/layout/content-swap"
import { CustomLibraryBanner } from "@/ui/layout/custom-library-banner"
import { PageWrapper, type PageWrapperProps } from "@/ui/layout/page-wrapper"
import { place } from "@/ui/layout/place"
import { libraryViewModeAtom } from "../collection/library-view-mode"
import { type LibraryCollectionViewModel, useLibraryCollection } from "../collection/use-library-collection"
import { ContinueWatchingHeader } from "../header/continue-watching-header"
import { LibraryHeader } from "../header/library-header"
import { DetailedLibraryView, DiscoverPageHeader, MangaLibraryHeader } from "../places"
import { homeDiscoverHeaderTypeAtom } from "./home-discover-header-type"
import { getEffectiveLayout, getHomeRows, isHeaderItem, isLibraryItem, isLibraryOnlyLayout } from "./home-layout"
import { HomePlaceholder } from "./home-placeholder"
import { HomeScreenItem } from "./home-screen-item"
import { HomeToolbar } from "./home-toolbar"
import { HomeTop } from "./home-top"
import { LibraryDialogs } from "./library-dialogs"

/** Loaded on demand, because it is rarely needed. */
const HomeEmptyState = place<ArrangedHomeScreenProps>(() =>
    import("./home-empty-state").then((module) => module.HomeEmptyState),
)

/** The start page, with the items that the user has arranged. */
export function HomeScreen() {
    // These hooks must all run before the early returns below, since React needs the same hooks in
    // the same order on every render.
    const { data: storedLayout, isLoading } = useGetHomeItems()
    const library = useLibraryCollection()
    const { isMobile } = useIsMobile()
    // The stored layout can still be undefined here, so getEffectiveLayout has to cope with that.
    // The result is also what the placeholder draws while loading.
    const layout = useMemo(() => getEffectiveLayout(storedLayout, isMobile), [storedLayout, isMobile])

    // Loading is checked first, because a library that is still on its way would otherwise pass
    // for an empty one.
    if (library.isLoading || isLoading) return <HomePlaceholder layout={layout} />
    // A failed library also has no entries, so it is excluded here and goes on to the arranged
    // screen, where HomeRows can report the error. A layout that isn't library-only skips the
    // empty state too, as its other items can be shown without a library.
    if (!library.hasEntries && !library.hasFailed && isLibraryOnlyLayout(layout)) {
        return <HomeEmptyState layout={layout} library={library} />
    }
    return <ArrangedHomeScreen layout={layout} library={library} />
}

/**
 * Shared with the empty state, which is loaded on demand, so a change here affects that component
 * too.
 */
interface ArrangedHomeScreenProps {
    /**
     * The order matters: the first item controls the header, the toolbar's position and the
     * banners.
     */
    layout: HomeItem[]
    library: LibraryCollectionViewModel
}

/**
 * A component of its own, so that its hooks can run after the early returns in HomeScreen.
 */
function ArrangedHomeScreen({ layout, library }: ArrangedHomeScreenProps) {
    const { libraryScreenBannerType } = useThemeSettings()
    const { hasEntries, continueWatchingList } = library
    // Show the home items if the library is empty, because the buttons that leave the detailed view are hidden then.
    const chosenViewMode = useAtomValue(libraryViewModeAtom)
    // The atom keeps the user's choice, so the detailed view comes back as soon as the library has
    // entries.
    const viewMode = hasEntries ? chosenViewMode : "base"

    // Read even if no discover header is shown, because a hook can't be called conditionally.
    const discoverHeaderType = useAtomValue(homeDiscoverHeaderTypeAtom)
    // An empty layout leaves this undefined. Then startsWith returns false for every type and
    // hasHeader is false.
    const [first] = layout
    const startsWith = (type: HomeItem["type"]) => first?.type === type
    const hasHeader = !!first && isHeaderItem(first)
    const isDynamic = libraryScreenBannerType === "dynamic"
    // A header item at the top takes the place of the custom banner. HomeTop tests the same
    // setting and the same first item to reserve space, so change both together.
    const isCustom = libraryScreenBannerType === "custom" && !hasHeader
    // The toolbar is raised over a continue watching header only if that has episodes; with none,
    // there is nothing to overlap. With the dynamic banner, LibraryHeader is mounted wherever
    // "anime-continue-watching" stands in the layout, but it is invisible unless that item comes
    // first.
    return (
        <div data-home-screen>
            <h1 className="sr-only">Home</h1>
            <HomeTop
                layout={layout}
                hasEntries={hasEntries}
                header={
                    <>
                        {startsWith("discover-header") && <DiscoverPageHeader feed={discoverHeaderType} />}
                        {startsWith("anime-continue-watching-header") && (
                            <ContinueWatchingHeader episodes={continueWatchingList} />
                        )}
                        {isDynamic && startsWith("manga-library") && <MangaLibraryHeader />}
                    </>
                }
                toolbar={
                    <HomeToolbar
                        library={library}
                        isRaised={
                            startsWith("discover-header") ||
                            (startsWith("anime-continue-watching-header") && continueWatchingList.length > 0)
                        }
                    />
                }
            />
            <div className="px-gutter">
                <PluginWebviewSlot slot="after-home-screen-toolbar" />
            </div>

            {isCustom && hasEntries && <CustomLibraryBanner isLibraryScreen isHomeScreen />}
            {isDynamic && hasEntries && layout.some(({ type }) => type === "anime-continue-watching") && (
                <LibraryHeader
                    list={continueWatchingList}
                    className={cn(!startsWith("anime-continue-watching") && "invisible")}
                />
            )}

            <ContentSwap current={viewMode}>
                {(shownMode) =>
                    shownMode === "base" ? (
                        <HomeRows layout={layout} library={library} />
                    ) : (
                        <PageWrapper className="px-gutter" {...VIEW_MOTION}>
                            <DetailedLibraryView
                                isLoading={library.isLoading}
                                hasEntries={hasEntries}
                                isCovenaLibrary={library.isCovenaLibrary}
                            />
                        </PageWrapper>
                    )
                }
            </ContentSwap>
            <LibraryDialogs library={library} />
        </div>
    )
}

/**
 * Used by both views, so that they enter and leave alike when ContentSwap changes between them. It
 * is read only during rendering, which is why it can be defined below its first use.
 */
const VIEW_MOTION: PageWrapperProps = {
    initial: { opacity: 0, y: 20 },
    exit: { opacity: 0, scale: 0.99 },
    transition: { duration: 0.25 },
}

/** The home screen adds no space above items of these types. */
const ROWS_WITHOUT_DIVIDER: HomeItem["type"][] = [
    "manga-library",
    "anime-library",
    "anime-continue-watching",
    "local-anime-library-stats",
]

/**
 * Positions exist in two forms here: `row` counts the visible rows and decides on dividers, while
 * the index given to HomeScreenItem is the item's place in the full layout. They differ as soon as
 * an item is filtered out.
 */
function HomeRows({ layout, library }: ArrangedHomeScreenProps) {
    // If the library failed to load, hide its items. Otherwise the library would look empty.
    const rows = getHomeRows(layout).filter((item) => !library.hasFailed || !isLibraryItem(item))
    // Render the items below the library later, because the library initially renders only its first list. The other
    // lists would push these items down.
    const libraryRow = rows.findIndex(({ type }) => type === "anime-library")
    // The second argument applies to the first render only. With five rows and the library at
    // index 1, two rows are drawn first and all five in the deferred render that follows. Without
    // a library row, all are drawn at once. If rows disappear later, the count may briefly be too
    // high, which slice tolerates.
    const drawnCount = useDeferredValue(rows.length, libraryRow < 0 ? rows.length : libraryRow + 1)
    // RequestContent only reports on the request here: its child renders nothing, and the rows
    // follow outside it, so items that don't need the library stay visible after a failure.
    return (
        <PageWrapper {...VIEW_MOTION}>
            <RequestContent
                request={library.request}
                title="Your library could not be loaded"
                explanation="Nothing is lost: the server did not send it this time."
            >
                {() => null}
            </RequestContent>
            {rows.slice(0, drawnCount).map((item, row) => (
                <Fragment key={item.id}>
                    {row > 0 && !ROWS_WITHOUT_DIVIDER.includes(item.type) && (
                        <div data-home-screen-item-divider={row} className="h-8" />
                    )}
                    <HomeScreenItem item={item} index={layout.indexOf(item)} libraryCollectionProps={library} />
                </Fragment>
            ))}
            <div data-home-screen-item-divider className="h-8" />
            <div className="px-gutter has-[iframe]:pb-8">
                <PluginWebviewSlot slot="home-screen-bottom" />
            </div>
        </PageWrapper>
    )
}
