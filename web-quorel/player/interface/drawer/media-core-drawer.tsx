import { Presence } from "radix-ui/internal"
import { type ComponentProps, type CSSProperties, useEffect, useState } from "react"
import { createPortal } from "react-dom"
import { cn } from "@/ui/foundation/class-names"
import { returnFocus } from "@/ui/overlays/focus-return"
import { type MiniPlayerPlace, miniPlayerSize } from "../../logic/mini-player-placement"
import { PageScrollLock } from "./page-scroll-lock"
import { trapTabKey } from "./trap-tab-key"
import { useMiniPlayerPlace, viewportSize } from "./use-mini-player-place"
import { useModeChangeAnimation } from "./use-mode-change-animation"
import { useRestorePointerEventsOnClose } from "./use-restore-pointer-events-on-close"
import "./media-core-drawer.css"

export interface MediaCoreDrawerProps extends ComponentProps<"div"> {
    open: boolean
    /** If true, the player is a small box over the page. Otherwise it covers the whole window. */
    miniPlayer?: boolean
    onMiniPlayerClick?: () => void
}

/**
 * CSS transitions are off, because they would delay the switch between full size and mini-player. `miniPlayerStyle`
 * turns them on when the mini-player moves.
 */
const CONTENT =
    "UI-Drawer__content slide-in-from-bottom slide-out-to-bottom fixed inset-0 z-film select-none overflow-hidden bg-black text-white outline-none transition-none duration-500 ease-settle motion-safe:data-[state=closed]:animate-out motion-safe:data-[state=open]:animate-in"

/**
 * Shows a player above the page, but below all dialogs and menus. The player stays in the same element when it shrinks
 * or grows, so that playback continues.
 */
export function MediaCoreDrawer({
    open,
    miniPlayer = false,
    onMiniPlayerClick,
    children,
    ...rest
}: MediaCoreDrawerProps) {
    const [content, setContent] = useState<HTMLDivElement | null>(null)
    useRestorePointerEventsOnClose(open)
    useEffect(() => {
        if (!content) return
        // When the player closes, return the focus to the element that had it before.
        const origin = document.activeElement
        return () => void returnFocus(origin)
    }, [content])

    const { place, motion, dragArea } = useMiniPlayerPlace({
        isOpen: open,
        isMiniPlayer: miniPlayer,
        onClick: onMiniPlayerClick,
    })
    const viewport = viewportSize()
    useModeChangeAnimation(
        content,
        miniPlayer,
        miniPlayer ? { ...place, ...miniPlayerSize(viewport) } : { x: 0, y: 0, ...viewport },
    )

    return (
        <>
            {open && !miniPlayer && <PageScrollLock />}
            {createPortal(
                <Presence.Root present={open}>
                    <div
                        {...rest}
                        ref={setContent}
                        role="dialog"
                        aria-label="Drawer"
                        tabIndex={-1}
                        data-state={open ? "open" : "closed"}
                        data-vc-element="drawer-content"
                        data-vc-miniplayer-state={miniPlayer}
                        data-vc-dragging-state={miniPlayer && motion === "dragged"}
                        data-vc-hidden-state={miniPlayer && place.isTucked}
                        className={cn(
                            CONTENT,
                            // Keep the mini-player usable while an open menu disables pointer events on the page.
                            miniPlayer && "pointer-events-auto rounded-lg shadow-float [--title-bar-height:0px]",
                            miniPlayer && place.isTucked && "z-float ring-2 ring-brand",
                        )}
                        style={miniPlayer ? miniPlayerStyle(place, motion) : undefined}
                        // The Tab key may leave the mini-player, because the page around it is usable.
                        onKeyDown={miniPlayer ? undefined : trapTabKey}
                    >
                        {miniPlayer && (
                            <div
                                ref={dragArea}
                                data-vc-element="drawer-miniplayer-draggable-area"
                                className="vc-drawer-draggable-area absolute inset-0 z-15 cursor-grab touch-none active:cursor-grabbing"
                            />
                        )}
                        {children}
                    </div>
                </Presence.Root>,
                document.getElementById("film") ?? document.body,
            )}
        </>
    )
}

function miniPlayerStyle(
    { x, y, isTucked }: MiniPlayerPlace,
    motion: "appeared" | "dragged" | "settled",
): CSSProperties {
    const fade = "opacity 0.2s ease-out, transform 0.2s ease-out"
    const travel = "0.3s cubic-bezier(0.4, 0, 0.2, 1)"
    return {
        ...miniPlayerSize(viewportSize()),
        inset: "auto",
        left: x,
        top: y,
        opacity: isTucked ? 0.7 : 1,
        transform: isTucked ? "scale(0.95)" : undefined,
        transition: { appeared: "none", dragged: fade, settled: `left ${travel}, top ${travel}, ${fade}` }[motion],
    }
}
