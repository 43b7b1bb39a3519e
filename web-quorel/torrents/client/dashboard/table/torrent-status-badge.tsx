import type { TorrentClientTorrent } from "@/core/records/torrent-client"
import { Badge, type BadgeProps } from "@/ui/feedback/badge"

const INTENTS: Record<string, BadgeProps["intent"]> = {
    downloading: "success",
    seeding: "blue",
    paused: "gray",
    queued: "warning",
    error: "alert",
}

export type TorrentStatusBadgeProps = Pick<TorrentClientTorrent, "status" | "forceStart">

export function TorrentStatusBadge({ status, forceStart }: TorrentStatusBadgeProps) {
    return (
        <Badge intent={INTENTS[status ?? ""] ?? "unstyled"}>{forceStart ? "Forced" : capitalize(status ?? "")}</Badge>
    )
}

const capitalize = (word: string) => word.charAt(0).toUpperCase() + word.slice(1)
