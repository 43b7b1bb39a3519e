import { useAtom, useAtomValue, useStore } from "jotai"
import { Maximize2, Minimize2, X } from "lucide-react"
import { videoCoreFullscreenAtom, videoCoreMiniPlayerAtom } from "@/core/state/video-core-ui"
import { IconButton, type IconButtonProps } from "@/ui/feedback/button"
import { cn } from "@/ui/foundation/class-names"
import { fullscreenManagerAtom } from "../../state/player-managers"
import { useShrinkPlayer } from "../drawer/shrink-player"

interface VideoCoreFloatingButtonsProps {
    /** Whether the buttons are over the video or over the loading screen. */
    part: "video" | "loading"
    onTerminateStream: () => void
}

/** Buttons to resize the player and to close the mini-player. */
export function VideoCoreFloatingButtons({ part, onTerminateStream }: VideoCoreFloatingButtonsProps) {
    // In full screen, the control bar already has a button to exit full screen.
    if (useAtomValue(videoCoreFullscreenAtom) && part === "video") return null
    const buttons = <Buttons part={part} onTerminateStream={onTerminateStream} />
    if (part === "video") return buttons
    return (
        <div
            data-vc-element="loading-floating-buttons-container"
            className="absolute inset-x-0 top-(--title-bar-height) z-45 h-16"
        >
            {buttons}
        </div>
    )
}

function Buttons({ part, onTerminateStream }: VideoCoreFloatingButtonsProps) {
    const player = useStore()
    const isFullscreen = useAtomValue(videoCoreFullscreenAtom)
    const [isMiniPlayer, setMiniPlayer] = useAtom(videoCoreMiniPlayerAtom)
    const shrink = useShrinkPlayer()

    if (isFullscreen) {
        return (
            <FloatingButton
                name="exit-fullscreen"
                part={part}
                label="Exit full screen"
                icon={<Minimize2 />}
                onClick={() => void player.get(fullscreenManagerAtom)?.exitFullscreen()}
            />
        )
    }
    if (!isMiniPlayer) {
        if (!shrink) return null
        return (
            <FloatingButton
                name="miniplayer"
                part={part}
                label="Mini-player"
                icon={<Minimize2 />}
                onClick={() => shrink()}
            />
        )
    }
    return (
        <>
            <FloatingButton
                name="expand"
                part={part}
                label="Expand the player"
                icon={<Maximize2 />}
                size="sm"
                className="right-3"
                onClick={() => setMiniPlayer(false)}
            />
            <FloatingButton
                name="terminate"
                part={part}
                label="Close the player"
                icon={<X />}
                size="sm"
                intent="alert-subtle"
                className="right-auto left-3"
                onClick={onTerminateStream}
            />
        </>
    )
}

interface FloatingButtonProps extends IconButtonProps {
    name: string
    part: VideoCoreFloatingButtonsProps["part"]
    label: string
}

function FloatingButton({ name, part, label, className, ...button }: FloatingButtonProps) {
    return (
        <IconButton
            intent="white-subtle"
            size="lg"
            rounded
            aria-label={label}
            data-vc-element={`floating-button-${name}`}
            data-vc-for={part}
            className={cn(
                "absolute top-3 right-5 bg-black/40 after:absolute after:-inset-2 hover:bg-black/60",
                className,
            )}
            {...button}
        />
    )
}
