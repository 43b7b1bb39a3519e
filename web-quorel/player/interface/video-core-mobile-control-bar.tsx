/*
 * Feeds the narrow layout's control bar with the pause, mini-player, cursor and swipe state of the
 * player. When it mounts, it also clears the shared hover flag, which other parts of the interface
 * read to decide whether they stay visible.
 */
import { useAtomValue, useSetAtom } from "jotai"
import { useEffect } from "react"
import {
    videoCoreCursorBusyAtom,
    videoCoreHoveringControlBarAtom,
    videoCoreMiniPlayerAtom,
    videoCorePausedAtom,
    videoCoreSwipingAtom,
} from "@/core/state/video-core-ui"
import { PlayerMobileControlBar, type PlayerMobileControlBarProps } from "../controls/player-mobile-control-bar"

/**
 * The four values read from atoms are left out, so a caller can't pass its own versions of them.
 */
type VideoCoreMobileControlBarProps = Omit<
    PlayerMobileControlBarProps,
    "paused" | "isMiniPlayer" | "cursorBusy" | "isSwiping"
>

export function VideoCoreMobileControlBar(props: VideoCoreMobileControlBarProps) {
    const setIsHovering = useSetAtom(videoCoreHoveringControlBarAtom)
    // A hover left over from the wide layout would keep the controls shown.
    useEffect(() => setIsHovering(false), [setIsHovering])
    return (
        <PlayerMobileControlBar
            {...props}
            paused={useAtomValue(videoCorePausedAtom)}
            isMiniPlayer={useAtomValue(videoCoreMiniPlayerAtom)}
            cursorBusy={useAtomValue(videoCoreCursorBusyAtom)}
            isSwiping={useAtomValue(videoCoreSwipingAtom)}
        />
    )
}
