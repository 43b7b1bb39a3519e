import { useLocalSetHasLocalChanges, useLocalSyncAnilistData, useLocalSyncData } from "@/core/api/offline-sync"
import { success } from "@/core/api/success-steps"
import { toast } from "@/core/browser/toast"

export type SyncActions = ReturnType<typeof useSyncActions>

/** Returns functions that sync the saved copies with AniList, and the state of their requests. */
export function useSyncActions(onSynced: () => void) {
    const refresh = useLocalSyncData(onSynced)
    const flagClearing = useLocalSetHasLocalChanges(success("Updated Anilist data"))
    // Clear the flag for local changes only after a successful upload. While the flag is set, the server doesn't
    // automatically overwrite these changes with AniList's data.
    const upload = useLocalSyncAnilistData(() => {
        flagClearing.mutate({ updated: false })
        onSynced()
    })
    const deletion = useLocalSetHasLocalChanges(() => {
        toast.success("Local changes ignored.")
        refresh.mutate()
    })
    return {
        refreshCopies: () => refresh.mutate(),
        uploadChanges: () => upload.mutate(),
        deleteChanges: () => deletion.mutate({ updated: false }),
        isRefreshing: refresh.isPending,
        isUploading: upload.isPending,
        isClearingFlag: flagClearing.isPending || deletion.isPending,
    }
}
