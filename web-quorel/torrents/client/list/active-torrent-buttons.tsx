import { Pause, Play, Square, Trash2 } from "lucide-react"
import { memo } from "react"
import type { TorrentClientTorrent } from "@/core/records/torrent-client"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"

export type TorrentCommand = "pause" | "resume" | "remove" | "open"

/** What a command needs to know of its torrent. */
export type TorrentTarget = Pick<TorrentClientTorrent, "hash" | "contentPath">

export interface TorrentCommands {
    /** Without a folder it is for the torrent's content. */
    command: (action: TorrentCommand, torrent: TorrentTarget, folder?: string) => void
    onRemove: (torrent: TorrentTarget) => void
    isPending: boolean
}

const PAUSE = { action: "pause", label: "Pause", icon: <Pause /> } as const
const RESUME = { action: "resume", label: "Resume", icon: <Play /> } as const
const END = { action: "pause", label: "End", icon: <Square /> } as const

function choicesFor(status: TorrentClientTorrent["status"]) {
    if (status === "seeding") return [END]
    if (status === "paused") return [RESUME]
    return status === "downloading" ? [PAUSE] : [PAUSE, RESUME]
}

/** Apart from the rest of the row, whose figures change all the time. */
export const ActiveTorrentButtons = memo(function ActiveTorrentButtons({
    hash,
    contentPath,
    status,
    command,
    onRemove,
    isPending,
}: TorrentCommands & TorrentTarget & Pick<TorrentClientTorrent, "status">) {
    const torrent = { hash, contentPath }
    return (
        <>
            {choicesFor(status).map(({ action, label, icon }) => (
                <NamedIconButton
                    key={label}
                    label={label}
                    icon={icon}
                    intent="gray-subtle"
                    size="sm"
                    disabled={isPending}
                    onClick={() => command(action, torrent)}
                />
            ))}
            <NamedIconButton
                label="Remove"
                icon={<Trash2 />}
                intent="alert-basic"
                size="sm"
                disabled={isPending}
                onClick={() => onRemove(torrent)}
            />
        </>
    )
})
