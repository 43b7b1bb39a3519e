import { useEffect, useRef } from "react"
import { toast } from "@/core/browser/toast"
import type { Announcement } from "@/core/records/announcement"
import { getSeverityLook } from "./announcement-severity"

/**
 * Shows each announcement as a toast only once, even if the server sends it again. Toasts stay until the user closes
 * them.
 */
export function useAnnouncementToasts(toasts: Announcement[], onDismiss: (announcement: Announcement) => void): void {
    const shownIds = useRef(new Set<string>())

    useEffect(() => {
        // Add the most important toast last, because new toasts appear on top.
        for (const announcement of toasts.toReversed()) {
            const { message, notDismissible } = announcement
            const id = announcement.id ?? ""
            if (shownIds.current.has(id)) continue
            shownIds.current.add(id)
            const dismiss = () => onDismiss(announcement)
            toast[getSeverityLook(announcement).toast](message, {
                id,
                duration: Number.POSITIVE_INFINITY,
                action: notDismissible ? undefined : { label: "OK", onClick: dismiss },
                onDismiss: dismiss,
                onAutoClose: dismiss,
            })
        }
    }, [toasts, onDismiss])
}
