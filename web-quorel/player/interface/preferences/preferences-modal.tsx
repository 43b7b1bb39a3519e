import { useAtom, useStore } from "jotai"
import type { ReactNode } from "react"
import { Modal } from "@/ui/overlays/modal"
import { videoCorePreferencesModalOpenAtom } from "../../state/player-dialogs"
import { playerTransportAtom } from "../../state/player-transport"

/** Holds what a player keeps from one playback to the next. Edits end with the dialog. */
export function PreferencesModal({ children }: { children: ReactNode }) {
    const player = useStore()
    const [isOpen, setOpen] = useAtom(videoCorePreferencesModalOpenAtom)
    return (
        <Modal
            open={isOpen}
            onOpenChange={setOpen}
            title="Preferences"
            contentClass="max-w-5xl"
            // The menu that opened it is gone.
            onCloseAutoFocus={(event) => {
                event.preventDefault()
                player.get(playerTransportAtom)?.focus()
            }}
        >
            {children}
        </Modal>
    )
}
