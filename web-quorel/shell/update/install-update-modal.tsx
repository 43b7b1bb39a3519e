/*
 * Asks for confirmation before the server is told to install the latest update. The modal gets a
 * trigger instead of an open state, so this dialog needs no atom, unlike the one for downloads.
 * Only the button inside the dialog sends the request, and it's disabled while that is pending, so
 * a second click can't start another installation.
 */
import { useInstallLatestUpdate } from "@/core/api/releases"
import { Button } from "@/ui/feedback/button"
import { Modal } from "@/ui/overlays/modal"

/** A button that opens a dialog, where the user confirms that the server may update itself. */
export function InstallUpdateModal() {
    const { mutate: install, isPending } = useInstallLatestUpdate()
    return (
        <Modal
            title="Update Tovarin"
            trigger={
                <Button intent="white" className="max-sm:basis-full!">
                    Update now
                </Button>
            }
        >
            <p className="text-muted-highlight text-sm">
                Tovarin will perform an update by downloading and replacing existing files. Refer to the documentation
                for more information.
            </p>
            <Button
                intent="white"
                className="w-full"
                disabled={isPending}
                onClick={() => install({ fallback_destination: "" })}
            >
                Download and Install
            </Button>
        </Modal>
    )
}
