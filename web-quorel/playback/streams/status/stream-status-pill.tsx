import { useAtom, useAtomValue } from "jotai"
import { ConfirmationDialog, useConfirmationDialog } from "@/ui/overlays/confirmation-dialog"
import {
    debridStreamStateAtom,
    isServerPlayerOpenAtom,
    streamAutoSelectStatusAtom,
    streamedTorrentStatusAtom,
    streamStatusPillMinimizedAtom,
    streamStatusPillShownAtom,
    torrentBeingLoadedAtom,
    torrentstreamLoadingStateAtom,
} from "../stream-state"
import { StreamFigures } from "./stream-figures"
import { StreamStatusCard } from "./stream-status-card"
import { StreamStatusLine } from "./stream-status-line"
import { describeStreamLoading } from "./stream-texts"
import { useStopStream } from "./use-stop-stream"

interface StreamStatusPillProps {
    /** Where in a player it stands; absent for the window's own. */
    isNativePlayerComponent?: "control-bar"
    show?: boolean
}

/** How far the stream is that was asked for. */
export function StreamStatusPill({ isNativePlayerComponent, show = true }: StreamStatusPillProps) {
    if (!isNativePlayerComponent) return <WindowPill />
    return isNativePlayerComponent === "control-bar" && show && <ControlBarFigures />
}

function ControlBarFigures() {
    const isPlayerOpen = useAtomValue(isServerPlayerOpenAtom)
    const status = useAtomValue(streamedTorrentStatusAtom)
    return isPlayerOpen && status && <StreamFigures status={status} decimals={2} className="px-2 max-sm:hidden" />
}

function WindowPill() {
    const isShown = useAtomValue(streamStatusPillShownAtom)
    const [isMinimized, setMinimized] = useAtom(streamStatusPillMinimizedAtom)
    const autoSelect = useAtomValue(streamAutoSelectStatusAtom)
    const debrid = useAtomValue(debridStreamStateAtom)
    const loadingState = useAtomValue(torrentstreamLoadingStateAtom)
    const torrentBeingLoaded = useAtomValue(torrentBeingLoadedAtom)
    const status = useAtomValue(streamedTorrentStatusAtom)
    const confirmation = useConfirmationDialog({
        title: "Stop streaming?",
        description: "Are you sure you want to stop and close the stream?",
        actionText: "Stop stream",
        actionIntent: "alert",
        onConfirm: useStopStream(),
    })

    const message = autoSelect?.stepDetail || debrid?.message || describeStreamLoading(loadingState, torrentBeingLoaded)
    const pill = { status, message, onStop: confirmation.open }
    return (
        <>
            {isShown && (
                <div className="pointer-events-none fixed inset-x-0 top-4 z-10000 flex justify-center px-4 max-sm:top-18">
                    {isMinimized ? (
                        <StreamStatusLine {...pill} onExpand={() => setMinimized(false)} />
                    ) : (
                        <StreamStatusCard
                            {...pill}
                            autoSelect={autoSelect}
                            debrid={debrid}
                            onMinimize={() => setMinimized(true)}
                        />
                    )}
                </div>
            )}
            <ConfirmationDialog {...confirmation} />
        </>
    )
}
