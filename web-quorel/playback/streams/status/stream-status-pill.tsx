import { useAtom, useAtomValue } from "jotai"
import { useState } from "react"
import { createPortal } from "react-dom"
import { videoCoreFullscreenAtom } from "@/core/state/video-core-ui"
import { publishHeight } from "@/ui/foundation/publish-height"
import { ConfirmationDialog, useConfirmationDialog } from "@/ui/overlays/confirmation-dialog"
import { PortalContainerContext } from "@/ui/overlays/portal-container"
import type { PendingVideo, PlayingTorrent } from "../stream-records"
import {
    isBuiltInPlayerOpenAtom,
    shownStreamAtom,
    streamedTorrentStatusAtom,
    streamStatusPillMinimizedAtom,
} from "../stream-state"
import { StreamFigures } from "./stream-figures"
import { StreamStatusCard } from "./stream-status-card"
import { StreamStatusLine } from "./stream-status-line"
import { useStopStream } from "./use-stop-stream"

/** Makes toasts appear below the pill in windows that are too narrow to show both side by side. */
const publishStatusHeight = publishHeight("--stream-status-height", "(width < 80rem)")

interface StreamStatusPillProps {
    /** Location inside a player. Undefined for the pill at the top of the window. */
    isNativePlayerComponent?: "control-bar"
    show?: boolean
}

export function StreamStatusPill({ isNativePlayerComponent, show = true }: StreamStatusPillProps) {
    if (!isNativePlayerComponent) return <WindowPill />
    return isNativePlayerComponent === "control-bar" && show && <ControlBarFigures />
}

function ControlBarFigures() {
    const isPlayerOpen = useAtomValue(isBuiltInPlayerOpenAtom)
    const status = useAtomValue(streamedTorrentStatusAtom)
    return isPlayerOpen && status && <StreamFigures status={status} decimals={2} className="px-2 max-sm:hidden" />
}

function WindowPill() {
    const stream = useAtomValue(shownStreamAtom)
    const isFullscreen = useAtomValue(videoCoreFullscreenAtom)
    const [streamToStop, setStreamToStop] = useState<PendingVideo | PlayingTorrent>()
    const stopStream = useStopStream()
    // Keep the dialog outside `ShownStream`, otherwise it would close when the video opens.
    const confirmation = useConfirmationDialog({
        title: "Stop streaming?",
        description: "Are you sure you want to stop and close the stream?",
        actionText: "Stop stream",
        actionIntent: "alert",
        onConfirm: () => streamToStop && void stopStream(streamToStop),
    })
    const askToStop = (asked: PendingVideo | PlayingTorrent) => {
        setStreamToStop(asked)
        confirmation.open()
    }

    // In a browser's full screen, only elements inside the player are visible.
    const container = isFullscreen ? (document.fullscreenElement as HTMLElement | null) : null
    const place = container ?? document.getElementById("stream-status") ?? document.body
    return (
        <PortalContainerContext value={container}>
            {stream && createPortal(<ShownStream stream={stream} onStop={askToStop} />, place)}
            <ConfirmationDialog {...confirmation} />
        </PortalContainerContext>
    )
}

interface ShownStreamProps {
    stream: PendingVideo | PlayingTorrent
    onStop: (stream: PendingVideo | PlayingTorrent) => void
}

function ShownStream({ stream, onStop }: ShownStreamProps) {
    const [isMinimized, setMinimized] = useAtom(streamStatusPillMinimizedAtom)
    const isFile = stream.phase !== "playing" && stream.kind === "file"
    const pill = { stream, onStop: isFile ? undefined : () => onStop(stream) }
    return (
        <div
            ref={publishStatusHeight}
            className="pointer-events-none fixed inset-x-0 top-(--title-bar-height) z-top mt-4 flex justify-center px-4 max-sm:z-overlay max-sm:mt-18"
        >
            {isMinimized ? (
                <StreamStatusLine {...pill} onExpand={() => setMinimized(false)} />
            ) : (
                <StreamStatusCard {...pill} onMinimize={() => setMinimized(true)} />
            )}
        </div>
    )
}
