import type { TorrentClientTorrent } from "@/core/records/torrent-client"
import { ContextMenuGroup, ContextMenuItem, ContextMenuLabel, ContextMenuSeparator } from "@/ui/overlays/context-menu"
import { COMMAND_LOOKS } from "../command-looks"
import { type DialogCommandName, useDashboard } from "../dashboard-context"
import {
    isCommandPossible,
    isStopped,
    requestForTorrent,
    type SentCommandName,
    type TorrentCommandName,
} from "../torrent-commands"

export function TorrentMenu({ torrent }: { torrent: TorrentClientTorrent }) {
    const { perform, ask, openFolder } = useDashboard()
    const send = (command: SentCommandName) => (
        <CommandItem
            torrent={torrent}
            command={command}
            onSelect={() => perform(requestForTorrent(command, torrent))}
        />
    )
    const question = (command: DialogCommandName) => (
        <CommandItem torrent={torrent} command={command} onSelect={() => ask(command, torrent)} />
    )
    return (
        <ContextMenuGroup>
            <ContextMenuLabel>
                <span className="line-clamp-2">{torrent.name}</span>
            </ContextMenuLabel>
            <ContextMenuSeparator />
            {send(isStopped(torrent) ? "resume" : "pause")}
            {send("force-start")}
            <ContextMenuSeparator />
            {send("queue-up")}
            {send("queue-down")}
            <ContextMenuSeparator />
            {question("rename")}
            {question("move-storage")}
            <CommandItem
                torrent={torrent}
                command="open-folder"
                onSelect={() => openFolder({ path: torrent.contentPath ?? "" })}
            />
            <ContextMenuSeparator />
            {send("recheck")}
            {send("reannounce")}
            {send("set-sequential")}
            <ContextMenuSeparator />
            {question("remove")}
        </ContextMenuGroup>
    )
}

interface CommandItemProps {
    torrent: TorrentClientTorrent
    command: TorrentCommandName
    onSelect: () => void
}

function CommandItem({ torrent, command, onSelect }: CommandItemProps) {
    const { torrents, isPending } = useDashboard()
    const { icon: Icon, label } = COMMAND_LOOKS[command]
    const isBlocked = isPending && command !== "open-folder"
    return (
        <ContextMenuItem
            disabled={isBlocked || !isCommandPossible(command, [torrent], torrents.length)}
            onSelect={onSelect}
            className={command === "remove" ? "text-red-300 focus:text-red-200" : undefined}
        >
            <Icon aria-hidden="true" />
            {command === "set-sequential" ? `${torrent.sequential ? "Disable" : "Enable"} sequential mode` : label}
        </ContextMenuItem>
    )
}
