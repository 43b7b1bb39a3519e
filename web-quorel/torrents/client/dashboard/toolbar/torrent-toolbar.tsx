import { Search } from "lucide-react"
import type { TorrentClientTorrent } from "@/core/records/torrent-client"
import { TextInput } from "@/ui/fields/text-input"
import { Separator } from "@/ui/layout/separator"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { COMMAND_LOOKS } from "../command-looks"
import { useDashboard } from "../dashboard-context"
import {
    isCommandPossible,
    requestsForSelection,
    type SentCommandName,
    type TorrentCommandName,
} from "../torrent-commands"
import { SpeedLimitsPopover } from "./speed-limits-popover"
import { TotalSpeeds } from "./total-speeds"

export interface TorrentToolbarProps {
    search: string
    setSearch: (search: string) => void
    selected: TorrentClientTorrent[]
    /** Opens a dialog to confirm the removal of the selected torrents. */
    askForRemoval: () => void
}

export function TorrentToolbar({ search, setSearch, selected, askForRemoval }: TorrentToolbarProps) {
    const { perform, ask } = useDashboard()
    const [first] = selected
    const send = (command: SentCommandName) => (
        <CommandButton
            command={command}
            selected={selected}
            isOn={command === "force-start" && selected.some(({ forceStart }) => forceStart)}
            onClick={() => requestsForSelection(command, selected).map(perform)}
        />
    )
    return (
        <div className="flex flex-wrap items-center gap-y-2 border-b p-3 sm:gap-x-1">
            <TextInput
                type="search"
                aria-label="Filter torrents"
                placeholder="Filter torrents"
                size="sm"
                leftIcon={<Search />}
                value={search}
                onValueChange={setSearch}
                fieldClass="w-full sm:mr-2 sm:w-60"
            />
            {send("resume")}
            {send("pause")}
            <Divider />
            {send("queue-up")}
            {send("queue-down")}
            <Divider />
            {send("force-start")}
            <CommandButton
                command="move-storage"
                selected={selected}
                onClick={() => first && ask("move-storage", first)}
            />
            {send("recheck")}
            {send("reannounce")}
            <SpeedLimitsPopover />
            <Divider />
            <CommandButton command="remove" selected={selected} onClick={askForRemoval} />
            <TotalSpeeds />
        </div>
    )
}

interface CommandButtonProps {
    command: TorrentCommandName
    selected: TorrentClientTorrent[]
    isOn?: boolean
    onClick: () => void
}

function CommandButton({ command, selected, isOn = false, onClick }: CommandButtonProps) {
    const { torrents, isPending } = useDashboard()
    const { icon: Icon, label } = COMMAND_LOOKS[command]
    const restingIntent = command === "remove" ? "alert-basic" : "gray-basic"
    return (
        <NamedIconButton
            label={label}
            size="sm"
            intent={isOn ? "primary-subtle" : restingIntent}
            icon={<Icon className="size-4" />}
            disabled={isPending || !isCommandPossible(command, selected, torrents.length)}
            onClick={onClick}
        />
    )
}

const Divider = () => <Separator orientation="vertical" className="mx-1 h-5 max-sm:hidden" />
