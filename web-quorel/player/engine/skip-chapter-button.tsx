import { useAtomValue, useSetAtom } from "jotai"
import { videoCoreMiniPlayerAtom, videoCoreSkipTargetAtom, videoCoreUserActiveAtom } from "@/core/state/video-core-ui"
import { Button } from "@/ui/feedback/button"
import { cn } from "@/ui/foundation/class-names"
import { videoCoreActionAtom } from "../state/player-actions"

/** Offers to leave out an opening or an ending while the user is about. */
export function SkipChapterButton() {
    const target = useAtomValue(videoCoreSkipTargetAtom)
    const isUserActive = useAtomValue(videoCoreUserActiveAtom)
    const isMiniPlayer = useAtomValue(videoCoreMiniPlayerAtom)
    const act = useSetAtom(videoCoreActionAtom)
    if (!target || !isUserActive || isMiniPlayer) return null

    return (
        <div
            data-vc-element="skip-oped-button-container"
            data-vc-for="chapter"
            className={cn(
                "native-player-hide-on-fullscreen absolute bottom-36 z-[60]",
                target.side === "left" ? "left-5" : "right-5",
            )}
            onPointerMove={(event) => event.stopPropagation()}
        >
            <Button
                intent="white"
                size="sm"
                onClick={(event) => {
                    event.stopPropagation()
                    act({ type: "seekTo", payload: { time: target.end } })
                }}
            >
                Skip {target.label}
            </Button>
        </div>
    )
}
