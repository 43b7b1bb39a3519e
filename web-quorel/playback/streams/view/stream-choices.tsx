import { useAtom } from "jotai"
import { X } from "lucide-react"
import { Switch } from "@/ui/fields/switch"
import { ConfirmationDialog, useConfirmationDialog } from "@/ui/overlays/confirmation-dialog"
import { InfoHintPopover } from "@/ui/overlays/info-hint-popover"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { STREAM_KINDS, type StreamKind } from "../stream-kinds"
import type { AutoSelect } from "./use-auto-select"
import type { PreviousTorrent } from "./use-previous-torrent"

interface StreamChoicesProps {
    kind: StreamKind
    autoSelect: AutoSelect
    previous: PreviousTorrent
}

/** Lets the user choose whether the server selects the torrent and its file. */
export function StreamChoices({ kind, autoSelect, previous }: StreamChoicesProps) {
    const [isFileChosenByServer, setFileChosenByServer] = useAtom(STREAM_KINDS[kind].autoSelectFileAtom)
    return (
        <div className="flex min-h-8 flex-wrap items-center gap-x-8 gap-y-3">
            <Switch label="Auto-select" value={autoSelect.isOn} onValueChange={autoSelect.turn} />
            {!autoSelect.isOn && !previous.history && (
                <Switch
                    label="Auto-select file"
                    moreHelp="The episode file will be automatically selected from your chosen batch torrent"
                    value={isFileChosenByServer}
                    onValueChange={setFileChosenByServer}
                />
            )}
            {!autoSelect.isOn && previous.history && <PreviousTorrentNote {...previous} />}
        </div>
    )
}

function PreviousTorrentNote({ history, ignore, remove, isRemoving }: PreviousTorrent) {
    const confirmation = useConfirmationDialog({
        title: "Disable previous torrent",
        description: "Disable using the saved previous batch for now, or delete the saved history entirely.",
        actionText: "Delete history",
        cancelText: "Disable only",
        onConfirm: remove,
        onCancel: ignore,
    })
    return (
        <div className="flex items-center gap-1 text-muted-highlight text-sm">
            Auto-selecting from previous torrent
            <InfoHintPopover content={<p className="wrap-anywhere">{history?.torrent?.name}</p>} />
            <NamedIconButton
                label="Disable previous torrent"
                intent="alert-subtle"
                size="xs"
                rounded
                icon={<X />}
                disabled={isRemoving}
                onClick={confirmation.open}
            />
            <ConfirmationDialog {...confirmation} />
        </div>
    )
}
