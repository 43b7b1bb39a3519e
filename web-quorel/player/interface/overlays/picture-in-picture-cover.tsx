import { Button } from "@/ui/feedback/button"

/** The picture is in a window of its own; here is the way back. */
export function PictureInPictureCover({ isPip, onExit }: { isPip: boolean; onExit: () => void }) {
    if (!isPip) return null
    return (
        <div
            data-vc-element="pip-overlay"
            className="absolute inset-0 z-[100] flex items-center justify-center bg-black"
        >
            <Button intent="gray-outline" size="lg" onClick={onExit}>
                Exit PiP
            </Button>
        </div>
    )
}
