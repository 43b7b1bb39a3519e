import { type RefObject, useState } from "react"
import { isSourceRefreshActive } from "@/core/api/manga"
import type { MangaSourceRefreshJob, MangaSourceRefreshMode } from "@/core/records/manga"
import { Modal } from "@/ui/overlays/modal"
import { SourceRefreshChoice } from "./source-refresh-choice"
import { isSourceRefreshOver } from "./source-refresh-job"
import { SourceRefreshProgress } from "./source-refresh-progress"
import { SourceRefreshResult } from "./source-refresh-result"

export interface MangaSourceRefreshModalProps {
    open: boolean
    onOpenChange: (isOpen: boolean) => void
    job?: MangaSourceRefreshJob | null
    /** Receives focus when the dialog closes. */
    returnFocusRef: RefObject<HTMLElement | null>
}

/** Lets the user start a refresh of the manga sources on the server, and shows its progress and result. */
export function MangaSourceRefreshModal({ open, onOpenChange, job, returnFocusRef }: MangaSourceRefreshModalProps) {
    const [mode, setMode] = useState<MangaSourceRefreshMode>("refresh_selected")
    const close = () => onOpenChange(false)
    return (
        <Modal
            title="Refresh manga sources"
            open={open}
            onOpenChange={onOpenChange}
            onCloseAutoFocus={(event) => {
                if (!returnFocusRef.current) return
                event.preventDefault()
                returnFocusRef.current.focus({ preventScroll: true })
            }}
        >
            {job && isSourceRefreshActive(job) ? (
                <SourceRefreshProgress job={job} onClose={close} />
            ) : job && isSourceRefreshOver(job) ? (
                <SourceRefreshResult job={job} onRunAgain={setMode} onClose={close} />
            ) : (
                <SourceRefreshChoice mode={mode} onChoose={setMode} onClose={close} />
            )}
        </Modal>
    )
}
