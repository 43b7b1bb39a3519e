import { useAtom, useStore } from "jotai"
import type { ReactNode } from "react"
import { Modal } from "@/ui/overlays/modal"
import { videoCorePreferencesModalOpenAtom } from "../../state/player-dialogs"
import { playerTransportAtom } from "../../state/player-transport"

/** Dialog for a player's preferences. Unsaved edits are discarded when it closes. */
export function PreferencesModal({ children }: { children: ReactNode }) {
    const player = useStore()
    const [isOpen, setOpen] = useAtom(videoCorePreferencesModalOpenAtom)
    return (
        <Modal
            open={isOpen}
            onOpenChange={setOpen}
            title="Preferences"
            contentClass="max-w-5xl"
            // Focus the player, because the menu that opened the dialog is gone.
            onCloseAutoFocus={(event) => {
                event.preventDefault()
                player.get(playerTransportAtom)?.focus()
            }}
        >
            {children}
        </Modal>
    )
}
