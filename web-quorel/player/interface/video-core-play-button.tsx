/*
 * Connects the play button to the pause state. A click sends a `togglePlay` action instead of
 * touching the video, and the icon follows `videoCorePausedAtom`, not the click itself.
 */
import { useAtomValue, useSetAtom } from "jotai"
import { videoCorePausedAtom } from "@/core/state/video-core-ui"
import { PlayerPlayButton } from "../controls/player-play-button"
import { videoCoreActionAtom } from "../state/player-actions"
import { usePlayerLayout } from "./use-player-layout"

export function VideoCorePlayButton() {
    const act = useSetAtom(videoCoreActionAtom)
    return (
        <PlayerPlayButton
            {...usePlayerLayout()}
            paused={useAtomValue(videoCorePausedAtom)}
            onTogglePlay={() => act({ type: "togglePlay" })}
        />
    )
}
