import type { ReactElement } from "react"
import type { MangaEntry } from "@/core/records/manga"
import { Modal, type ModalProps } from "@/ui/overlays/modal"
import { MangaManualMatchPanel } from "./manga-manual-match-panel"

interface MangaManualMatchModalProps extends Pick<ModalProps, "open" | "onOpenChange"> {
    entry: MangaEntry
    /** The button that opens the dialog. */
    children: ReactElement
}

export function MangaManualMatchModal({ entry, children, ...openState }: MangaManualMatchModalProps) {
    return (
        <Modal
            {...openState}
            data-manga-manual-mapping-modal
            title="Manual match"
            description="Match this manga to a search result"
            contentClass="max-w-4xl"
            trigger={children}
        >
            <MangaManualMatchPanel entry={entry} />
        </Modal>
    )
}
