import type { ReactElement } from "react"
import { TrailerEmbed } from "@/entry/media/trailer-embed"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { Modal } from "@/ui/overlays/modal"

export interface TrailerModalProps {
    trigger?: ReactElement
    trailerId?: string | null
    /** Used together with `setIsOpen`. If both are undefined, the dialog manages its own state. */
    isOpen?: boolean
    setIsOpen?: (isOpen: boolean) => void
}

export function TrailerModal({ trigger, trailerId, isOpen, setIsOpen }: TrailerModalProps) {
    return (
        <Modal trigger={trigger} open={isOpen} onOpenChange={setIsOpen} title="Trailer" contentClass="max-w-5xl">
            {trailerId ? (
                <div className="relative mx-auto aspect-video w-full overflow-hidden rounded-xl bg-black">
                    <TrailerEmbed trailerId={trailerId} />
                </div>
            ) : (
                <LuffyError title="No trailer found" />
            )}
        </Modal>
    )
}
