import { useSetAtom } from "jotai"
import { useCopyLatestLogs } from "@/core/api/status"
import { useIsTorrentDropping, useTorrentstreamDropTorrent } from "@/core/api/torrentstream"
import { useRouter } from "@/core/navigation/router"
import { issueRecorderOpenAtom, issueRecorderRecordingAtom } from "@/diagnostics/recorder/issue-recorder-state"
import { CommandGroup } from "@/ui/overlays/command-menu"
import { useTovCommandContext } from "./tov-command-context"
import { TovCommandRow } from "./tov-command-row"

/** Delay in ms before the recording starts, so that it doesn't include the closing palette. */
const RECORDING_DELAY = 500

interface Action {
    text: string
    hint?: string
    staysOpen?: boolean
    run: () => void
}

/** Items for commands that run a single action. */
export function TovCommandActions() {
    const { command, select } = useTovCommandContext()
    const { handleCopyLatestLogs } = useCopyLatestLogs()
    const { mutate: dropTorrent } = useTorrentstreamDropTorrent()
    const isDropping = useIsTorrentDropping()
    const { refresh } = useRouter()
    const setRecorderOpen = useSetAtom(issueRecorderOpenAtom)
    const setRecording = useSetAtom(issueRecorderRecordingAtom)

    const actions: Record<string, Action | undefined> = {
        logs: { text: "Copy current server logs", staysOpen: true, run: handleCopyLatestLogs },
        issue: {
            text: "Record an issue",
            run: () => {
                setRecorderOpen(true)
                setTimeout(() => setRecording(true), RECORDING_DELAY)
            },
        },
        droptorrent: {
            text: "Drop all torrents from the torrent streaming client",
            hint: isDropping ? "Dropping..." : undefined,
            run: dropTorrent,
        },
        reload: {
            text: "Reload the page",
            run: refresh,
        },
    }
    const action = actions[command.command]

    if (!action) return null
    return (
        <CommandGroup heading="Actions">
            <TovCommandRow
                id={`action-${command.command}`}
                hint={action.hint ?? "Enter"}
                onSelect={() => select(action.run, action)}
            >
                {action.text}
            </TovCommandRow>
        </CommandGroup>
    )
}
