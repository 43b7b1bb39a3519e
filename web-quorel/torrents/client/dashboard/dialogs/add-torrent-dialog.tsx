import { useState } from "react"
import { useServerStatus } from "@/core/state/server-status"
import { TextInput } from "@/ui/fields/text-input"
import { useDashboard } from "../dashboard-context"
import { FolderField } from "./folder-field"
import { TorrentFormDialog } from "./torrent-form-dialog"

export function AddTorrentDialog({ open, close }: { open: boolean; close: () => void }) {
    const { perform } = useDashboard()
    const libraryPath = useServerStatus()?.settings?.library?.libraryPath
    const [magnet, setMagnet] = useState("")
    const [folder, setFolder] = useState(libraryPath ?? "")
    return (
        <TorrentFormDialog
            open={open}
            close={close}
            title="Add torrent"
            description="Add a magnet link to the Tovarin torrent client."
            submitText="Start download"
            isComplete={!!magnet && !!folder}
            onSubmit={() => {
                perform({ action: "add-magnet", magnet, dir: folder })
                setMagnet("")
            }}
        >
            <TextInput label="Magnet link" value={magnet} onValueChange={setMagnet} />
            <FolderField label="Save path" folder={folder} setFolder={setFolder} />
        </TorrentFormDialog>
    )
}
