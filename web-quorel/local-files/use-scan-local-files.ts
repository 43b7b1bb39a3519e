import { useSetAtom } from "jotai"
import { useRefreshLibraryExplorerFileTree } from "@/core/api/file-tree-refresh"
import { mutation } from "@/core/api/hook-factories"
import { inOrder, invalidate, success } from "@/core/api/success-steps"
import { libraryScannerModalOpenAtom } from "./library-scanner-modal-state"

export interface ScanLocalFilesRequest {
    /** Whether files are matched against all anime instead of only those in the user's lists. */
    enhanced: boolean
    /**
     * How an `enhanced` scan finds anime: in an offline database if true, otherwise with a request to AniList for each
     * title.
     */
    enhanceWithOfflineDatabase: boolean
    skipLockedFiles: boolean
    skipIgnoredFiles: boolean
}

/** Options for scans from the command palette. Except for `enhanced`, they are also the defaults in the scan dialog. */
export const INITIAL_SCAN_OPTIONS: ScanLocalFilesRequest = {
    enhanced: false,
    enhanceWithOfflineDatabase: true,
    skipLockedFiles: true,
    skipIgnoredFiles: true,
}

const useSendScan = mutation("SCAN", "ScanLocalFiles").sends<ScanLocalFilesRequest>({
    onSuccess: [invalidate("ANIME_COLLECTION", "GetLibraryCollection"), success("Library scanned")],
})

export function useScanLocalFiles() {
    const setModalOpen = useSetAtom(libraryScannerModalOpenAtom)
    const { mutate: refreshFileTree } = useRefreshLibraryExplorerFileTree()
    return useSendScan(
        inOrder(
            () => refreshFileTree(),
            invalidate("ANIME_ENTRIES", "GetMissingEpisodes"),
            invalidate("AUTO_DOWNLOADER", "GetAutoDownloaderItems"),
            invalidate("ANIME_ENTRIES", "GetAnimeEntry"),
            () => setModalOpen(false),
        ),
    )
}
