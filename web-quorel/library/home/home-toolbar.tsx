import type { LibraryCollectionViewModel } from "../collection/use-library-collection"
import { LibraryToolbar } from "../toolbar/library-toolbar"

/** The library's tools, pulled up onto a header when there is one. */
export function HomeToolbar({ library, isRaised }: { library: LibraryCollectionViewModel; isRaised: boolean }) {
    return (
        <LibraryToolbar
            unmatchedLocalFiles={library.unmatchedLocalFiles}
            unknownGroups={library.unknownGroups}
            hasEntries={library.hasEntries}
            isStreamingOnly={library.isStreamingOnly}
            isCovenaLibrary={library.isCovenaLibrary}
            className={isRaised ? "-mt-16 mb-4" : "mb-8"}
        />
    )
}
