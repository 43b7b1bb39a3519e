import type { ReactElement } from "react"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { Modal } from "@/ui/overlays/modal"
import { OnlineStreamManualMatchPanel } from "./online-stream-manual-match-panel"

interface OnlineStreamManualMatchModalProps {
    entry: AnimeEntry
    provider: string
    /** The button that opens the dialog. */
    children: ReactElement
}

export function OnlineStreamManualMatchModal({ entry, provider, children }: OnlineStreamManualMatchModalProps) {
    return (
        <Modal
            title="Manual match"
            description="Match this anime to a search result from the provider."
            contentClass="max-w-2xl"
            trigger={children}
        >
            <OnlineStreamManualMatchPanel entry={entry} provider={provider} />
        </Modal>
    )
}
