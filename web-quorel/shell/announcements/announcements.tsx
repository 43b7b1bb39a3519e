import { useAtom } from "jotai"
import { useCallback, useEffect, useState } from "react"
import { useGetAnnouncements } from "@/core/api/status"
import { createLogger } from "@/core/browser/logger"
import type { Announcement } from "@/core/records/announcement"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { useHasBeen } from "@/ui/foundation/use-has-been"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { AnnouncementViews } from "../places"
import { dismissedAnnouncementsAtom } from "./dismissed-announcements"
import { selectVisibleAnnouncements } from "./visible-announcements"

const log = createLogger("Announcement")

/** Fetches announcements on mount and whenever the server requests it. The components that show them load lazily. */
export function Announcements() {
    const { mutate: askServer } = useGetAnnouncements()
    const [announcements, setAnnouncements] = useState<Announcement[]>([])
    const [dismissedIds, setDismissedIds] = useAtom(dismissedAnnouncementsAtom)

    const receive = useLatestCallback((reply: Announcement[] | null | undefined) => {
        const served = reply ?? []
        log.info("Fetched announcements", served)
        setAnnouncements(served)
        setDismissedIds((ids) => ids.filter((dismissed) => served.some(({ id }) => id === dismissed)))
    })
    // If requests overlap, `onSuccess` runs only for the latest one.
    const refresh = useCallback(() => askServer({ platform: "quorel" }, { onSuccess: receive }), [askServer, receive])
    useEffect(refresh, [refresh])
    useWebsocketMessageListener({ type: "check-for-announcements", onMessage: refresh })

    const dismiss = useLatestCallback(({ id, notDismissible }: Announcement) => {
        if (id && !notDismissible) setDismissedIds((ids) => [...ids.filter((each) => each !== id), id])
    })

    const visible = selectVisibleAnnouncements(announcements, dismissedIds)
    return useHasBeen(visible.length > 0) && <AnnouncementViews announcements={visible} onDismiss={dismiss} />
}
