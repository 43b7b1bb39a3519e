/*
 * Places the library's toolbar on the start page and offers an empty box to stand in for it during
 * loading. Both take their margins from getMargin, so the content below keeps its place if both
 * get the same `isRaised`.
 */
import { cn } from "@/ui/foundation/class-names"
import type { LibraryCollectionViewModel } from "../collection/use-library-collection"
import { LibraryToolbar } from "../toolbar/library-toolbar"

/** The library's toolbar. If `isRaised`, it overlaps the header above. */
export function HomeToolbar({ library, isRaised }: { library: LibraryCollectionViewModel; isRaised: boolean }) {
    return (
        <LibraryToolbar
            unmatchedLocalFiles={library.unmatchedLocalFiles}
            unknownGroups={library.unknownGroups}
            hasFailed={library.hasFailed}
            hasEntries={library.hasEntries}
            isStreamingOnly={library.isStreamingOnly}
            isCovenaLibrary={library.isCovenaLibrary}
            className={getMargin(isRaised)}
        />
    )
}

/** Reserves the toolbar's height while the home screen loads. */
export function HomeToolbarPlaceholder({ isRaised }: { isRaised: boolean }) {
    return <div className={cn("h-9", getMargin(isRaised))} />
}

/**
 * The negative top margin pulls the toolbar up by 4rem, and the bottom margin halves from 2rem to
 * 1rem.
 */
function getMargin(isRaised: boolean): string {
    return isRaised ? "-mt-16 mb-4" : "mb-8"
}
