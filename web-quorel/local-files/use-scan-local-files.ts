import { useSetAtom } from "jotai"
import { useRefreshLibraryExplorerFileTree } from "@/core/api/file-tree-refresh"
import { mutation } from "@/core/api/hook-factories"
import { inOrder, invalidate, success } from "@/core/api/success-steps"
import { libraryScannerModalOpenAtom } from "./library-scanner-modal-state"

export interface ScanLocalFilesRequest {
    /** Matches against all anime, not only those of the user's lists. */
    enhanced: boolean
    /** Looks all anime up in a database on the server instead of asking AniList for each title. */
    enhanceWithOfflineDatabase: boolean
    skipLockedFiles: boolean
    skipIgnoredFiles: boolean
}

/** What a scan from the command palette does, whatever is chosen in the dialog. */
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
