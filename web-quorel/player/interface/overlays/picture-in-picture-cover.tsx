import { Button } from "@/ui/feedback/button"

/** Covers the player while the video is in a picture-in-picture window. Has a button to close that window. */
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
