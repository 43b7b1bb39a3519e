import type { Announcement } from "@/core/records/announcement"
import { Button } from "@/ui/feedback/button"
import { cn } from "@/ui/foundation/class-names"
import { languageOf } from "@/ui/media/media-text"
import { Modal } from "@/ui/overlays/modal"
import { AnnouncementLinks } from "./announcement-links"
import { getSeverityLook } from "./announcement-severity"

interface AnnouncementDialogProps {
    dialog: Announcement
    onDismiss: (announcement: Announcement) => void
}

export function AnnouncementDialog({ dialog, onDismiss }: AnnouncementDialogProps) {
    const { title, message, actions, notDismissible } = dialog
    const look = getSeverityLook(dialog)
    const dismiss = () => onDismiss(dialog)
    return (
        <Modal
            open
            onOpenChange={dismiss}
            hideCloseButton={notDismissible === true}
            title={
                <span className="flex items-start gap-2">
                    <look.icon aria-hidden="true" className={cn("mt-0.5 size-5 shrink-0", look.iconClass)} />
                    {title || "Announcement"}
                </span>
            }
            titleClass="wrap-anywhere"
        >
            <p lang={languageOf(message)} className="wrap-anywhere whitespace-pre-line text-muted-highlight text-sm">
                {message}
            </p>
            <div className="flex flex-wrap items-center gap-2 empty:hidden">
                <AnnouncementLinks actions={actions} intent="gray-outline" />
                {!notDismissible && (
                    <Button intent="white" size="sm" className="ml-auto" onClick={dismiss}>
                        OK
                    </Button>
                )}
            </div>
        </Modal>
    )
}
