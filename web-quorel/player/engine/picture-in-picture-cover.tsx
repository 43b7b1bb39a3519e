import { useAtomValue } from "jotai"
import { Button } from "@/ui/feedback/button"
import { isPipAtom, pipManagerAtom } from "../state/player-managers"

/** The picture is in a window of its own; here is the way back. */
export function PictureInPictureCover() {
    const isPip = useAtomValue(isPipAtom)
    const manager = useAtomValue(pipManagerAtom)
    if (!isPip) return null
    return (
        <div
            data-vc-element="pip-overlay"
            className="absolute inset-0 z-[100] flex items-center justify-center bg-black"
        >
            <Button intent="gray-outline" size="lg" onClick={() => void manager?.togglePip()}>
                Exit PiP
            </Button>
        </div>
    )
}
