import type { LibraryCollectionViewModel } from "../collection/use-library-collection"
import {
    HomeSettingsModal,
    IgnoredFilesModal,
    LibraryBulkActionsModal,
    UnknownMediaManager,
    UnmatchedFileManager,
} from "../places"
import { DRAWN_ITEM_TYPES } from "./drawn-item-types"

/** What the library's tools open. */
export function LibraryDialogs({ library }: { library: LibraryCollectionViewModel }) {
    return (
        <>
            <HomeSettingsModal itemTypes={DRAWN_ITEM_TYPES} />
            <UnmatchedFileManager unmatchedGroups={library.unmatchedGroups} />
            <UnknownMediaManager unknownGroups={library.unknownGroups} />
            <IgnoredFilesModal files={library.ignoredLocalFiles} />
            <LibraryBulkActionsModal />
        </>
    )
}
