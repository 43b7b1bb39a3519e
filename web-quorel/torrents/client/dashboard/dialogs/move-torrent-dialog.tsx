import { useStatePer } from "@/ui/foundation/use-state-per"
import { useDashboard } from "../dashboard-context"
import { FolderField, readTypedFolder } from "./folder-field"
import type { TorrentDialogProps } from "./torrent-dialog-props"
import { TorrentFormDialog } from "./torrent-form-dialog"

export function MoveTorrentDialog({ question, open, close }: TorrentDialogProps) {
    const { perform } = useDashboard()
    const { hash, contentPath } = question?.torrent ?? {}
    const [folder, setFolder] = useStatePer(question, contentPath ?? "")
    return (
        <TorrentFormDialog
            open={open}
            close={close}
            title="Change save path"
            description="Tovarin will pause the torrent, move its files, and verify the data."
            submitText="Move files"
            isComplete={!!hash && !!folder}
            onSubmit={(form) => {
                if (hash) perform({ action: "move-storage", hash, dir: readTypedFolder(form) })
            }}
        >
            <FolderField label="New save path" folder={folder} setFolder={setFolder} />
        </TorrentFormDialog>
    )
}
