import { CircleCheck, CircleHelp, Clock, LoaderCircle } from "lucide-react"
import type { TorrentAvailability } from "@/core/records/anime-entry"
import { Badge } from "@/ui/feedback/badge"

const LOOKS = {
    available: {
        text: "Torrent available",
        title: "A matching torrent was found",
        intent: "success-solid",
        icon: <CircleCheck aria-hidden="true" />,
    },
    checking: {
        text: "Checking torrents",
        title: "Checking the selected torrent provider",
        intent: "primary-solid",
        icon: <LoaderCircle aria-hidden="true" className="animate-spin" />,
    },
    waiting: {
        text: "Waiting for torrent",
        title: "No matching torrent was found yet",
        intent: "warning-solid",
        icon: <Clock aria-hidden="true" />,
    },
    unknown: {
        text: "Availability unknown",
        title: "The torrent provider could not be checked",
        intent: "gray-solid",
        icon: <CircleHelp aria-hidden="true" />,
    },
} as const

export function TorrentAvailabilityBadge({ status }: { status: TorrentAvailability | null | undefined }) {
    const look = status && LOOKS[status]
    if (!look) return null
    return (
        <Badge size="sm" intent={look.intent} title={look.title} leftIcon={look.icon} className="gap-1">
            {look.text}
        </Badge>
    )
}
