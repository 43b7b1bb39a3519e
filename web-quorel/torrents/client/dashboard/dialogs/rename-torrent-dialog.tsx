import { TextInput } from "@/ui/fields/text-input"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import { useDashboard } from "../dashboard-context"
import type { TorrentDialogProps } from "./torrent-dialog-props"
import { TorrentFormDialog } from "./torrent-form-dialog"

export function RenameTorrentDialog({ question, open, close }: TorrentDialogProps) {
    const { perform } = useDashboard()
    const hash = question?.torrent.hash
    const [name, setName] = useResettingState(question, question?.torrent.name ?? "")
    return (
        <TorrentFormDialog
            open={open}
            close={close}
            title="Rename torrent"
            submitText="Rename"
            isComplete={!!hash && !!name}
            onSubmit={() => {
                if (hash) perform({ action: "rename", hash, name })
            }}
        >
            <TextInput label="Display name" value={name} onValueChange={setName} />
        </TorrentFormDialog>
    )
}
