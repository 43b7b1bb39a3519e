import { pathUtils } from "@/core/browser/file-paths"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import { useDashboard } from "../dashboard-context"
import { FolderField } from "./folder-field"
import type { TorrentDialogProps } from "./torrent-dialog-props"
import { TorrentFormDialog } from "./torrent-form-dialog"

export function MoveTorrentDialog({ question, open, close }: TorrentDialogProps) {
    const { perform } = useDashboard()
    const { hash, contentPath } = question?.torrent ?? {}
    // Start with the parent folder of the torrent's content, because the content keeps its name in the new folder.
    const [folder, setFolder] = useResettingState(question, contentPath ? pathUtils.dirname(contentPath) : "")
    return (
        <TorrentFormDialog
            open={open}
            close={close}
            title="Change save path"
            description="Tovarin will pause the torrent, move its files, and verify the data."
            submitText="Move files"
            isComplete={!!hash && !!folder}
            onSubmit={() => {
                if (hash) perform({ action: "move-storage", hash, dir: folder })
            }}
        >
            <FolderField label="New save path" folder={folder} setFolder={setFolder} />
        </TorrentFormDialog>
    )
}
