import { useAtomValue, useSetAtom } from "jotai"
import { Minimize2 } from "lucide-react"
import { videoCoreFullscreenAtom, videoCoreMiniPlayerAtom } from "@/core/state/video-core-ui"
import { runMiniPlayerViewTransition } from "../drawer/mini-player-view-transition"
import { type PlayerControlIcon, VideoCoreControlButton } from "./control-button"

const ICONS: PlayerControlIcon[] = [["default", Minimize2]]

/** On a phone no button floats over the film: this one is the way back to the page. */
export function VideoCoreMiniPlayerButton() {
    const setMiniPlayer = useSetAtom(videoCoreMiniPlayerAtom)
    const isFullscreen = useAtomValue(videoCoreFullscreenAtom)
    if (useAtomValue(videoCoreMiniPlayerAtom) || isFullscreen) return null
    return (
        <VideoCoreControlButton
            icons={ICONS}
            state="default"
            aria-label="Mini-player"
            onClick={() => runMiniPlayerViewTransition(() => setMiniPlayer(true))}
        />
    )
}
