import { useAtom, useAtomValue } from "jotai"
import type { ReactNode } from "react"
import {
    videoCoreContainerElementAtom,
    videoCoreCursorBusyAtom,
    videoCoreHoveringControlBarAtom,
    videoCorePausedAtom,
} from "@/core/state/video-core-ui"
import { PlayerControlBar } from "../controls/player-control-bar"
import { usePlayerLayout } from "./use-player-layout"

interface VideoCoreControlBarProps {
    timeRange: ReactNode
    children: ReactNode
}

export function VideoCoreControlBar(props: VideoCoreControlBarProps) {
    const [isHovering, setIsHovering] = useAtom(videoCoreHoveringControlBarAtom)
    return (
        <PlayerControlBar
            {...props}
            {...usePlayerLayout()}
            paused={useAtomValue(videoCorePausedAtom)}
            cursorBusy={useAtomValue(videoCoreCursorBusyAtom)}
            hoveringControlBar={isHovering}
            onHoveringControlBarChange={setIsHovering}
            containerElement={useAtomValue(videoCoreContainerElementAtom)}
        />
    )
}
