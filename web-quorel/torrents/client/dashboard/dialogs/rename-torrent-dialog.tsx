import { useId } from "react"
import { Button } from "@/ui/feedback/button"
import { TextInput } from "@/ui/fields/text-input"
import { useStatePer } from "@/ui/foundation/use-state-per"
import { Modal } from "@/ui/overlays/modal"
import { useDashboard } from "../dashboard-context"
import type { TorrentDialogProps } from "./torrent-dialog-props"

export function RenameTorrentDialog({ question, open, close }: TorrentDialogProps) {
    const { perform, isPending } = useDashboard()
    const hash = question?.torrent.hash
    const [name, setName] = useStatePer(question, question?.torrent.name ?? "")
    const formId = useId()
    return (
        <Modal
            open={open}
            onOpenChange={close}
            title="Rename torrent"
            footer={
                <Button type="submit" form={formId} intent="white" disabled={!hash || !name || isPending}>
                    Rename
                </Button>
            }
        >
            <form
                id={formId}
                onSubmit={(event) => {
                    event.preventDefault()
                    if (hash) perform({ action: "rename", hash, name })
                    close()
                }}
            >
                <TextInput label="Display name" value={name} onValueChange={setName} />
            </form>
        </Modal>
    )
}
