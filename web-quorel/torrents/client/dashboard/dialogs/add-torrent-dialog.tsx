import { useId, useState } from "react"
import { useServerStatus } from "@/core/state/server-status"
import { useDestinationLibraryPath } from "@/torrents/download/use-destination-library-path"
import { Button } from "@/ui/feedback/button"
import { TextInput } from "@/ui/fields/text-input"
import { DirectorySelector } from "@/ui/form/directory-selector"
import { Modal } from "@/ui/overlays/modal"
import { useDashboard } from "../dashboard-context"
import { readTypedFolder } from "./typed-folder"

export function AddTorrentDialog({ open, close }: { open: boolean; close: () => void }) {
    const { perform, isPending } = useDashboard()
    const libraryPath = useServerStatus()?.settings?.library?.libraryPath
    const [magnet, setMagnet] = useState("")
    const [folder, setFolder] = useState(libraryPath ?? "")
    const libraries = useDestinationLibraryPath({ destination: folder, setDestination: setFolder })
    const formId = useId()
    return (
        <Modal
            open={open}
            onOpenChange={close}
            title="Add torrent"
            description="Add a magnet link to the Tovarin torrent client."
            footer={
                <Button type="submit" form={formId} intent="white" disabled={!magnet || !folder || isPending}>
                    Start download
                </Button>
            }
        >
            <form
                id={formId}
                className="space-y-5"
                onSubmit={(event) => {
                    event.preventDefault()
                    perform({ action: "add-magnet", magnet, dir: readTypedFolder(event.currentTarget) })
                    setMagnet("")
                    close()
                }}
            >
                <TextInput label="Magnet link" value={magnet} onValueChange={setMagnet} />
                <DirectorySelector
                    name="destination"
                    label="Save path"
                    value={folder}
                    onSelect={setFolder}
                    libraryPathSelectionProps={libraries}
                />
            </form>
        </Modal>
    )
}
