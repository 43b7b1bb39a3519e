import { pathUtils } from "@/core/browser/file-paths"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import { useDashboard } from "../dashboard-context"
import { FolderField } from "./folder-field"
import type { TorrentDialogProps } from "./torrent-dialog-props"
import { TorrentFormDialog } from "./torrent-form-dialog"

export function MoveTorrentDialog({ question, open, close }: TorrentDialogProps) {
    const { perform } = useDashboard()
    const { hash, contentPath } = question?.torrent ?? {}
    // Suggest the folder that contains the torrent's content, not the path of the content itself, because the content
    // is moved into the selected folder.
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
