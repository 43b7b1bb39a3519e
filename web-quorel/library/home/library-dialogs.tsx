/*
 * Mounts the start page's dialogs together and gives three of them their files or groups from the
 * library. No open flag is passed here, so opening them doesn't go through this component.
 */
import type { LibraryCollectionViewModel } from "../collection/use-library-collection"
import {
    HomeSettingsModal,
    IgnoredFilesModal,
    LibraryBulkActionsModal,
    UnknownMediaManager,
    UnmatchedFileManager,
} from "../places"

/** Dialogs that can be opened from the library's toolbar. */
export function LibraryDialogs({ library }: { library: LibraryCollectionViewModel }) {
    return (
        <>
            <HomeSettingsModal />
            <UnmatchedFileManager unmatchedGroups={library.unmatchedGroups} />
            <UnknownMediaManager unknownGroups={library.unknownGroups} />
            <IgnoredFilesModal files={library.ignoredLocalFiles} />
            <LibraryBulkActionsModal />
        </>
    )
}
