import { useAtomValue } from "jotai"
import { Minimize2 } from "lucide-react"
import { videoCoreMiniPlayerAtom } from "@/core/state/video-core-ui"
import { useShrinkPlayer } from "../drawer/shrink-player"
import { type PlayerControlIcon, VideoCoreControlButton } from "./control-button"

const ICONS: PlayerControlIcon[] = [["default", Minimize2]]

/**
 * Shrinks the player. Only the mobile layout has this button in the control bar. In the desktop layout, it floats over
 * the video.
 */
export function VideoCoreMiniPlayerButton() {
    const shrink = useShrinkPlayer()
    if (useAtomValue(videoCoreMiniPlayerAtom) || !shrink) return null
    return <VideoCoreControlButton icons={ICONS} state="default" aria-label="Mini-player" onClick={() => shrink()} />
}
