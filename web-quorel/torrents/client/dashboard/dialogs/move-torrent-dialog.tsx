import { useId } from "react"
import { useDestinationLibraryPath } from "@/torrents/download/use-destination-library-path"
import { Button } from "@/ui/feedback/button"
import { DirectorySelector } from "@/ui/form/directory-selector"
import { useStatePer } from "@/ui/foundation/use-state-per"
import { Modal } from "@/ui/overlays/modal"
import { useDashboard } from "../dashboard-context"
import type { TorrentDialogProps } from "./torrent-dialog-props"
import { readTypedFolder } from "./typed-folder"

export function MoveTorrentDialog({ question, open, close }: TorrentDialogProps) {
    const { perform, isPending } = useDashboard()
    const { hash, contentPath } = question?.torrent ?? {}
    const [folder, setFolder] = useStatePer(question, contentPath ?? "")
    const libraries = useDestinationLibraryPath({ destination: folder, setDestination: setFolder })
    const formId = useId()
    return (
        <Modal
            open={open}
            onOpenChange={close}
            title="Change save path"
            description="Tovarin will pause the torrent, move its files, and verify the data."
            footer={
                <Button type="submit" form={formId} intent="white" disabled={!hash || !folder || isPending}>
                    Move files
                </Button>
            }
        >
            <form
                id={formId}
                onSubmit={(event) => {
                    event.preventDefault()
                    if (hash) perform({ action: "move-storage", hash, dir: readTypedFolder(event.currentTarget) })
                    close()
                }}
            >
                <DirectorySelector
                    name="destination"
                    label="New save path"
                    value={folder}
                    onSelect={setFolder}
                    libraryPathSelectionProps={libraries}
                />
            </form>
        </Modal>
    )
}
