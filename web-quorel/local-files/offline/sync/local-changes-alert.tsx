import { CloudUpload, Trash2 } from "lucide-react"
import { useServerStatus } from "@/core/state/server-status"
import { Alert } from "@/ui/feedback/alert"
import { Button } from "@/ui/feedback/button"
import { ConfirmationDialog, useConfirmationDialog } from "@/ui/overlays/confirmation-dialog"
import type { SyncActions } from "./use-sync-actions"

export function LocalChangesAlert({ actions }: { actions: SyncActions }) {
    const isAutomatic = useServerStatus()?.settings?.library?.autoSyncOfflineLocalData
    const deletion = useConfirmationDialog({
        title: "Delete local changes",
        description: "What you have changed offline and not uploaded will be lost. This action cannot be undone.",
        actionText: "Delete",
        actionIntent: "alert",
        onConfirm: actions.deleteChanges,
    })
    return (
        <Alert intent="warning">
            <p>
                You have local changes that have not been synced to AniList.
                {isAutomatic && " Automatic refreshing of offline data will be paused."}
            </p>
            <div className="mt-3 flex flex-wrap gap-2">
                <Button
                    intent="white-subtle"
                    size="sm"
                    leftIcon={<CloudUpload />}
                    loading={actions.isUploading}
                    disabled={actions.isClearingFlag}
                    onClick={actions.uploadChanges}
                >
                    Upload local changes
                </Button>
                <Button
                    intent="alert-subtle"
                    size="sm"
                    leftIcon={<Trash2 />}
                    loading={actions.isClearingFlag}
                    disabled={actions.isUploading}
                    onClick={deletion.open}
                >
                    Delete local changes
                </Button>
            </div>
            <ConfirmationDialog {...deletion} />
        </Alert>
    )
}
