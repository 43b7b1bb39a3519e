import { useAtomValue } from "jotai"
import { Minimize2 } from "lucide-react"
import { videoCoreMiniPlayerAtom } from "@/core/state/video-core-ui"
import { useShrinkPlayer } from "../drawer/shrink-player"
import { type PlayerControlIcon, VideoCoreControlButton } from "./control-button"

const ICONS: PlayerControlIcon[] = [["default", Minimize2]]

/**
 * Button that turns the player into a mini-player, for the mobile layout. The desktop layout has a floating button over
 * the video instead.
 */
export function VideoCoreMiniPlayerButton() {
    const shrink = useShrinkPlayer()
    if (useAtomValue(videoCoreMiniPlayerAtom) || !shrink) return null
    return <VideoCoreControlButton icons={ICONS} state="default" aria-label="Mini-player" onClick={() => shrink()} />
}
