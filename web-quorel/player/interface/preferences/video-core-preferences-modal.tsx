import { useAtom, useStore } from "jotai"
import { useState } from "react"
import { videoCoreIsMobileAtom, videoCoreVideoElementAtom } from "@/core/state/video-core-ui"
import { Modal } from "@/ui/overlays/modal"
import { videoCorePreferencesModalOpenAtom } from "../../state/player-dialogs"
import { PreferenceTabs } from "./preference-tabs"

interface VideoCorePreferencesModalProps {
    /** False for the player that the server opens: there the rendering is not the user's choice. */
    isWebPlayer: boolean
}

/** What the player keeps from one playback to the next. Edits end with the dialog. */
export function VideoCorePreferencesModal({ isWebPlayer }: VideoCorePreferencesModalProps) {
    const player = useStore()
    const [isOpen, setOpen] = useAtom(videoCorePreferencesModalOpenAtom)
    // Narrow windows have no keyboard shortcuts to show.
    const [tab, setTab] = useState(() => (player.get(videoCoreIsMobileAtom) ? "subtitles" : "keybinds"))
    return (
        <Modal
            open={isOpen}
            onOpenChange={setOpen}
            title="Preferences"
            contentClass="max-w-5xl"
            // The menu that opened it is gone.
            onCloseAutoFocus={(event) => {
                event.preventDefault()
                player.get(videoCoreVideoElementAtom)?.focus()
            }}
        >
            <PreferenceTabs tab={tab} onTabChange={setTab} isWebPlayer={isWebPlayer} onClose={() => setOpen(false)} />
        </Modal>
    )
}
