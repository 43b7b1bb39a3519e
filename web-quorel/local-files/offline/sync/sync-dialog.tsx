import { ChevronRight, CloudDownload, CloudUpload, RefreshCw } from "lucide-react"
import { Fragment } from "react"
import { Alert } from "@/ui/feedback/alert"
import { Button } from "@/ui/feedback/button"
import { Separator } from "@/ui/layout/separator"
import { Modal } from "@/ui/overlays/modal"
import type { SyncActions } from "./use-sync-actions"

const AUTOMATION_SETTING = ["Settings", "App", "Offline mode"]

interface SyncDialogProps {
    isOpen: boolean
    setOpen: (isOpen: boolean) => void
    actions: SyncActions
}

export function SyncDialog({ isOpen, setOpen, actions }: SyncDialogProps) {
    const { isRefreshing, isUploading } = actions
    return (
        <Modal
            title="Sync"
            open={isOpen}
            onOpenChange={(open) => {
                if (!isRefreshing) setOpen(open)
            }}
            hideCloseButton={isRefreshing}
            trigger={
                <Button intent="gray-subtle" leftIcon={<RefreshCw />} loading={isRefreshing}>
                    Sync now
                </Button>
            }
        >
            <div className="space-y-3">
                <Button
                    intent="white"
                    className="w-full"
                    leftIcon={<CloudDownload />}
                    loading={isRefreshing}
                    disabled={isUploading}
                    onClick={actions.refreshCopies}
                >
                    Update local data
                </Button>
                <p className="text-muted-highlight text-sm">
                    Update your local snapshots with the data from AniList. This will overwrite your offline changes.
                    You can automate this in <SettingPath />.
                </p>
            </div>
            <Separator />
            <div className="space-y-3">
                <Button
                    intent="gray-subtle"
                    className="w-full"
                    leftIcon={<CloudUpload />}
                    loading={isUploading}
                    disabled={isRefreshing}
                    onClick={actions.uploadChanges}
                >
                    Upload local changes to AniList
                </Button>
                <p className="text-muted-highlight text-sm">
                    Update your AniList lists with the data from your local snapshots. This should be done after you've
                    made changes offline.
                </p>
            </div>
            <Alert intent="warning-basic">Changes are irreversible.</Alert>
        </Modal>
    )
}

function SettingPath() {
    return (
        <span className="whitespace-nowrap">
            {AUTOMATION_SETTING.map((step, index) => (
                <Fragment key={step}>
                    {index > 0 && <ChevronRight aria-label=">" className="mx-0.5 inline size-3 text-muted" />}
                    <kbd className="rounded-md border bg-subtle px-1.5 py-0.5 font-sans text-xs">{step}</kbd>
                </Fragment>
            ))}
        </span>
    )
}
