/*
 * Renders the library as filter controls above either one merged list or separate status lists.
 * The outer component settles loading and emptiness from its props, and only then mounts the inner
 * one, which reads the filtered data. The controls get no callbacks from here: the selected list
 * comes from a shared atom, and the hook applies the filters and title query before the entries
 * arrive. On the home screen the same view leaves out its header, and with it the back button and
 * the search input.
 */
import { useAtomValue, useSetAtom } from "jotai"
import { ArrowLeft } from "lucide-react"
import { useCovenaStatus } from "@/playback/covena/covena-state"
import { IconButton } from "@/ui/feedback/button"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import type { LibraryEntriesOptions } from "../collection/library-entries"
import { libraryViewModeAtom } from "../collection/library-view-mode"
import { LibraryStatistics } from "../collection/local-anime-library-stats"
import type { LibraryCollectionViewModel } from "../collection/use-library-collection"
import { DetailedLibraryFilters } from "./detailed-library-filters"
import { DetailedLibraryGenreTabs } from "./detailed-library-genre-tabs"
import { DetailedLibraryAllEntries, DetailedLibraryLists } from "./detailed-library-lists"
import { DetailedLibrarySearchInput } from "./detailed-library-search-input"
import { detailedLibrarySelectedListAtom } from "./detailed-library-state"
import { useDetailedLibraryCollection } from "./use-detailed-library-collection"

export interface DetailedLibraryViewProps
    extends Pick<LibraryCollectionViewModel, "isLoading" | "hasEntries" | "isCovenaLibrary"> {
    /** If true, the view is an item of the home screen and has no header or statistics. */
    isHomeItem?: boolean
    /**
     * The layout of the entries. If left out, the filled view uses "grid".
     */
    type?: LibraryEntriesOptions["type"]
}

/** Shows the library with controls to filter and sort it. */
export function DetailedLibraryView({ isLoading, hasEntries, ...rest }: DetailedLibraryViewProps) {
    // Loading is checked first, so `hasEntries` has no effect until it ends. After that, a library
    // without entries renders nothing, which lets a parent hide its own empty wrapper.
    if (isLoading) return <LoadingSpinner />
    return hasEntries && <FilledLibraryView {...rest} />
}

/**
 * Kept apart from `DetailedLibraryView` so that the hooks below run only once loading has ended
 * and there are entries. Calling them up there after the early return would change the hook order
 * between renders, which React forbids.
 */
function FilledLibraryView({
    isCovenaLibrary,
    isHomeItem = false,
    type = "grid",
}: Omit<DetailedLibraryViewProps, "isLoading" | "hasEntries">) {
    // `libraryEntries` is filled only while the selected list is "all", so the other branch must
    // use `libraryCollectionList`. The genres cover all filtered lists, not just the selected one.
    const { libraryCollectionList, libraryEntries, libraryGenres } = useDetailedLibraryCollection()
    // "all" shows one merged list, "-" shows every status list separately, and another value keeps
    // the list whose type equals it. With "CURRENT", for example, the COMPLETED list is dropped
    // before rendering.
    const selectedList = useAtomValue(detailedLibrarySelectedListAtom)
    return (
        <PageWrapper data-detailed-library-view-container className="space-y-8">
            {!isHomeItem && (
                <>
                    <Header isCovenaLibrary={isCovenaLibrary} />
                    <LibraryStatistics isCovenaLibrary={isCovenaLibrary} />
                </>
            )}
            <DetailedLibraryFilters />
            <DetailedLibraryGenreTabs genres={libraryGenres} />
            {selectedList === "all" ? (
                <DetailedLibraryAllEntries entries={libraryEntries} type={type} />
            ) : (
                <DetailedLibraryLists
                    // Remount when another list is selected. Otherwise the previous lists stay visible until deferred
                    // rendering finishes.
                    key={selectedList}
                    lists={libraryCollectionList.filter((list) => selectedList === "-" || list.type === selectedList)}
                    type={type}
                />
            )}
        </PageWrapper>
    )
}

/**
 * The title names the host only for a Covena library. A missing status, connection or username, or
 * an empty username, gives "Host's Library".
 */
function Header({ isCovenaLibrary }: { isCovenaLibrary: boolean }) {
    // Going back only sets the shared view mode to "base". There is no page navigation, so
    // whatever reads that atom has to swap the view.
    const setViewMode = useSetAtom(libraryViewModeAtom)
    const host = useCovenaStatus()?.hostConnectionStatus?.username || "Host"
    return (
        <header
            data-detailed-library-view-header-container
            className="flex flex-col justify-between gap-4 md:flex-row md:items-center"
        >
            <div className="flex min-w-0 items-center gap-3">
                <IconButton
                    aria-label="Back to home"
                    intent="gray-outline"
                    size="sm"
                    rounded
                    icon={<ArrowLeft />}
                    onClick={() => setViewMode("base")}
                />
                <h2 className="min-w-0 truncate font-semibold text-2xl">
                    {isCovenaLibrary ? `${host}'s Library` : "Home"}
                </h2>
            </div>
            <DetailedLibrarySearchInput />
        </header>
    )
}
