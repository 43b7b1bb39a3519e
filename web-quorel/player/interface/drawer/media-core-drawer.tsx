import { Dialog } from "radix-ui"
import { type CSSProperties, type KeyboardEvent, type ReactElement, useState } from "react"
import { cn } from "@/ui/foundation/class-names"
import { DialogPanel, type DialogPanelProps } from "@/ui/overlays/dialog-panel"
import { DRAWER_STYLES, type DrawerProps } from "@/ui/overlays/drawer"
import { useOpenState } from "@/ui/overlays/open-state"
import { usePortalContainer } from "@/ui/overlays/portal-container"
import { type MiniPlayerPlace, miniPlayerSize } from "../../logic/mini-player-placement"
import { PageScrollLock } from "./page-scroll-lock"
import { useMiniPlayerPlace, viewportSize } from "./use-mini-player-place"
import { useModeChangeAnimation } from "./use-mode-change-animation"
import { usePageBesidePlayer } from "./use-page-beside-player"
import "./media-core-drawer.css"

export interface MediaCoreDrawerProps extends Omit<DialogPanelProps, "onOpenAutoFocus"> {
    open?: boolean
    defaultOpen?: boolean
    onOpenChange?: (open: boolean) => void
    /** A small window over the page in place of the whole window. */
    miniPlayer?: boolean
    onMiniPlayerClick?: () => void
    /** "full" keeps the page behind from scrolling. */
    size?: DrawerProps["size"]
    allowOutsideInteraction?: boolean
    /** The element itself opens the drawer. */
    trigger?: ReactElement
    portalContainer?: HTMLElement | null
    contentClass?: string
}

/** Its own transitions would delay the change between the two modes. */
const CONTENT =
    "UI-Drawer__content slide-in-from-bottom slide-out-to-bottom fixed inset-0 z-50 select-none overflow-hidden bg-black text-white outline-none transition-none duration-500 ease-settle motion-safe:data-[state=closed]:animate-out motion-safe:data-[state=open]:animate-in"

/**
 * Where a player lives. It stays one element while it shrinks and grows, so that the film goes on. That is why the
 * primitive is never told to be modal: it would build its content anew.
 */
export function MediaCoreDrawer({
    open,
    defaultOpen,
    onOpenChange,
    miniPlayer = false,
    onMiniPlayerClick,
    size,
    allowOutsideInteraction = false,
    trigger,
    portalContainer,
    contentClass,
    onEscapeKeyDown,
    onInteractOutside,
    children,
    ...panel
}: MediaCoreDrawerProps) {
    const [isOpen, changeOpen] = useOpenState({ open, defaultOpen, onOpenChange })
    const container = usePortalContainer(portalContainer)
    const [content, setContent] = useState<HTMLDivElement | null>(null)
    const isModal = !allowOutsideInteraction && !miniPlayer
    usePageBesidePlayer(isOpen, isModal)

    const { place, motion, dragArea } = useMiniPlayerPlace({
        isOpen,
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
        <Dialog.Root open={isOpen} onOpenChange={changeOpen} modal={false}>
            {trigger && <Dialog.Trigger asChild>{trigger}</Dialog.Trigger>}
            {isOpen && size === "full" && <PageScrollLock />}
            <Dialog.Portal container={container}>
                <DialogPanel
                    {...panel}
                    ref={setContent}
                    aria-modal={isModal || undefined}
                    fallbackName="Drawer"
                    ignoresBack
                    styles={DRAWER_STYLES}
                    container={container}
                    data-vc-element="drawer-content"
                    data-vc-miniplayer-state={miniPlayer}
                    data-vc-dragging-state={miniPlayer && motion === "dragged"}
                    data-vc-hidden-state={miniPlayer && place.isTucked}
                    className={cn(
                        CONTENT,
                        miniPlayer && "rounded-lg shadow-float [--title-bar-height:0px]",
                        miniPlayer && place.isTucked && "ring-2 ring-brand",
                        contentClass,
                    )}
                    style={miniPlayer ? miniPlayerStyle(place, motion) : undefined}
                    onOpenAutoFocus={(event) => event.preventDefault()}
                    // Whoever shows the player decides when it closes.
                    onEscapeKeyDown={(event) => {
                        onEscapeKeyDown?.(event)
                        event.preventDefault()
                    }}
                    onInteractOutside={(event) => {
                        onInteractOutside?.(event)
                        event.preventDefault()
                    }}
                >
                    {miniPlayer && (
                        <div
                            ref={dragArea}
                            data-vc-element="drawer-miniplayer-draggable-area"
                            className="vc-drawer-draggable-area absolute inset-0 z-15 cursor-grab touch-none active:cursor-grabbing"
                        />
                    )}
                    {/* biome-ignore lint/a11y/noStaticElementInteractions: hears the keys of the controls inside */}
                    <div className="contents" onKeyDown={miniPlayer ? letFocusLeave : undefined}>
                        {children}
                    </div>
                </DialogPanel>
            </Dialog.Portal>
        </Dialog.Root>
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
        zIndex: isTucked ? 40 : 50,
        opacity: isTucked ? 0.7 : 1,
        transform: isTucked ? "scale(0.95)" : undefined,
        transition: { appeared: "none", dragged: fade, settled: `left ${travel}, top ${travel}, ${fade}` }[motion],
    }
}

/** Tab goes round in a dialog, but the mini-player is only a part of the page. */
function letFocusLeave(event: KeyboardEvent): void {
    if (event.key === "Tab") event.stopPropagation()
}
