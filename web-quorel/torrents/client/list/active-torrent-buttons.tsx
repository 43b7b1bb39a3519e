import { Pause, Play, Square, Trash2 } from "lucide-react"
import { memo, type ReactElement } from "react"
import type { TorrentClientTorrent } from "@/core/records/torrent-client"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"

export type TorrentCommand = "pause" | "resume" | "remove" | "open"

/** The properties of a torrent that its commands need. */
export type TorrentTarget = Pick<TorrentClientTorrent, "hash" | "contentPath">

export interface TorrentCommands {
    /** Sends a command. `folder` defaults to the path of the torrent's content. */
    command: (action: TorrentCommand, torrent: TorrentTarget, folder?: string) => void
    onRemove: (torrent: TorrentTarget) => void
    isPending: boolean
}

interface Choice {
    action: TorrentCommand
    label: string
    icon: ReactElement
}

const PAUSE: Choice = { action: "pause", label: "Pause", icon: <Pause /> }
const RESUME: Choice = { action: "resume", label: "Resume", icon: <Play /> }
const END: Choice = { action: "pause", label: "End", icon: <Square fill="currentColor" /> }

function choicesFor(status: TorrentClientTorrent["status"]): [Choice, Choice?] {
    if (status === "seeding") return [END]
    if (status === "paused") return [RESUME]
    return status === "downloading" ? [PAUSE] : [PAUSE, RESUME]
}

/** Memoized separately, because the rest of the row updates constantly. */
export const ActiveTorrentButtons = memo(function ActiveTorrentButtons({
    hash,
    contentPath,
    status,
    command,
    onRemove,
    isPending,
}: TorrentCommands & TorrentTarget & Pick<TorrentClientTorrent, "status">) {
    const torrent = { hash, contentPath }
    // Don't give the buttons keys. Otherwise a button would lose the focus when a new status changes its action.
    const [first, second] = choicesFor(status)
    const draw = ({ action, label, icon }: Choice) => (
        <NamedIconButton
            label={label}
            icon={icon}
            intent="gray-subtle"
            size="sm"
            disabled={isPending}
            onClick={() => command(action, torrent)}
        />
    )
    return (
        <>
            {draw(first)}
            {second && draw(second)}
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
