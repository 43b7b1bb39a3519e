import { createPortal } from "react-dom"
import type { Announcement } from "@/core/records/announcement"
import { Alert } from "@/ui/feedback/alert"
import { cn } from "@/ui/foundation/class-names"
import { publishHeight } from "@/ui/foundation/publish-height"
import { languageOf } from "@/ui/media/media-text"
import { AnnouncementLinks } from "./announcement-links"
import { getSeverityLook } from "./announcement-severity"

const publishAnnouncementsHeight = publishHeight("--announcements-height")

interface AnnouncementBannersProps {
    banners: Announcement[]
    onDismiss: (announcement: Announcement) => void
}

/**
 * Banners along the bottom of the window, behind dialogs and other overlays. In wide windows, they don't cover the
 * sidebar, so its last entries stay reachable.
 */
export function AnnouncementBanners({ banners, onDismiss }: AnnouncementBannersProps) {
    if (banners.length === 0) return null
    return createPortal(
        <div
            ref={publishAnnouncementsHeight}
            data-announcement-banners
            className="pointer-events-auto fixed inset-x-0 bottom-0 z-float max-h-1/2 overflow-y-auto lg:left-20"
        >
            {banners.map((banner) => (
                <Banner key={banner.id} banner={banner} onDismiss={onDismiss} />
            ))}
        </div>,
        document.body,
    )
}

function Banner({ banner, onDismiss }: { banner: Announcement; onDismiss: (announcement: Announcement) => void }) {
    const look = getSeverityLook(banner)
    return (
        <Alert
            role="status"
            intent={look.alert}
            title={banner.title}
            description={
                <div className="flex flex-col gap-2 text-gray-100">
                    <p lang={languageOf(banner.message)} className="wrap-anywhere whitespace-pre-line">
                        {banner.message}
                    </p>
                    <AnnouncementLinks actions={banner.actions} intent="white-outline" />
                </div>
            }
            icon={<look.icon aria-hidden="true" className={cn("mt-0.5 size-5 shrink-0", look.iconClass)} />}
            onClose={banner.notDismissible ? undefined : () => onDismiss(banner)}
            className={cn("rounded-none border-x-0 border-b-0 bg-linear-to-r px-gutter", look.banner)}
        />
    )
}
