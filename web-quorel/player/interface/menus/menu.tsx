import { useAtom, useAtomValue, useSetAtom, useStore } from "jotai"
import { type ReactElement, type ReactNode, useEffect, useLayoutEffect, useRef } from "react"
import {
    videoCoreContainerElementAtom,
    videoCoreFullscreenAtom,
    videoCoreMiniPlayerAtom,
    videoCoreOpenMenuAtom,
    videoCoreOpenMenuSectionAtom,
    videoCoreOpenMenuSubSectionAtom,
} from "@/core/state/video-core-ui"
import { cn } from "@/ui/foundation/class-names"
import { Drawer } from "@/ui/overlays/drawer"
import { returnFocus } from "@/ui/overlays/focus-return"
import { Popover } from "@/ui/overlays/popover"
import { playerTransportAtom } from "../../state/player-transport"

export interface PlayerMenuProps {
    /** The menu is open while `openMenu` has this value. */
    name: string
    trigger: ReactElement<{ id?: string }>
    children: ReactNode
    className?: string
    sideOffset?: number
    /** Opens the menu at the side of the window instead of above the trigger. */
    isDrawer?: boolean
    /** Name of the open menu. Shared by all menus of a player, so that only one is open at a time. */
    openMenu: string | null
    onOpenMenuChange: (name: string | null) => void
    onOpenSectionChange: (section: string | null) => void
    onOpenSubSectionChange: (subSection: string | null) => void
    isFullscreen: boolean
    /** In full screen, the menu renders inside this element. */
    containerElement: HTMLElement | null
}

const PANEL = "w-80 rounded-2xl border-white/10 bg-black/85 bg-none p-3 text-white backdrop-blur-xl"

export function PlayerMenu({
    name,
    trigger,
    children,
    className,
    sideOffset = 4,
    isDrawer = false,
    openMenu,
    onOpenMenuChange,
    onOpenSectionChange,
    onOpenSubSectionChange,
    isFullscreen,
    containerElement,
}: PlayerMenuProps) {
    useLevelReset(openMenu, onOpenSectionChange, onOpenSubSectionChange)

    const isOpen = openMenu === name
    const surface = {
        trigger,
        open: isOpen,
        onOpenChange: (opens: boolean) => onOpenMenuChange(opens ? name : null),
        onCloseAutoFocus: useFocusOrigin(isOpen, openMenu !== null),
        portalContainer: isFullscreen ? containerElement : null,
    }
    if (isDrawer) {
        return (
            <Drawer
                {...surface}
                allowOutsideInteraction
                data-vc-element="menu-drawer"
                contentClass={cn(PANEL, className)}
            >
                <div data-vc-element="menu-drawer-body">{children}</div>
            </Drawer>
        )
    }
    return (
        <Popover
            {...surface}
            modal={false}
            side="top"
            sideOffset={sideOffset}
            data-vc-element="menu"
            className={cn(PANEL, className)}
        >
            <div data-vc-element="menu-body">{children}</div>
        </Popover>
    )
}

type VideoCoreMenuProps = Pick<
    PlayerMenuProps,
    "name" | "trigger" | "children" | "className" | "sideOffset" | "isDrawer"
>

export function VideoCoreMenu(props: VideoCoreMenuProps) {
    const [openMenu, setOpenMenu] = useAtom(videoCoreOpenMenuAtom)
    const player = useStore()
    const { name, isDrawer } = props
    // Close the menu when the player shrinks, because the mini-player has no menus. Menus with `isDrawer` aren't
    // closed, so they reappear when the player grows.
    useEffect(() => {
        if (isDrawer) return
        return () => {
            if (player.get(videoCoreMiniPlayerAtom)) setOpenMenu((open) => (open === name ? null : open))
        }
    }, [player, setOpenMenu, name, isDrawer])
    return (
        <PlayerMenu
            {...props}
            openMenu={openMenu}
            onOpenMenuChange={setOpenMenu}
            onOpenSectionChange={useSetAtom(videoCoreOpenMenuSectionAtom)}
            onOpenSubSectionChange={useSetAtom(videoCoreOpenMenuSubSectionAtom)}
            isFullscreen={useAtomValue(videoCoreFullscreenAtom)}
            containerElement={useAtomValue(videoCoreContainerElementAtom)}
        />
    )
}

/**
 * Returns an `onCloseAutoFocus` handler that returns the focus to the element that had it before the menu opened, or to
 * the player if that element is gone. Does nothing if another menu has opened, because that menu would close when it
 * loses the focus.
 */
function useFocusOrigin(isOpen: boolean, isAnyOpen: boolean) {
    const player = useStore()
    const origin = useRef<Element>(null)
    useLayoutEffect(() => {
        if (isOpen) origin.current = document.activeElement
    }, [isOpen])

    return (event: Event) => {
        event.preventDefault()
        const isFocusLost = !isAnyOpen && document.activeElement === document.body
        if (isFocusLost && !returnFocus(origin.current)) player.get(playerTransportAtom)?.focus()
    }
}

/** Returns to the menu's top level, but only after the closed menu has faded out. */
function useLevelReset(
    openMenu: string | null,
    onOpenSectionChange: (section: string | null) => void,
    onOpenSubSectionChange: (subSection: string | null) => void,
): void {
    useEffect(() => {
        if (openMenu !== null) return
        const timer = setTimeout(() => {
            onOpenSectionChange(null)
            onOpenSubSectionChange(null)
        }, 300)
        return () => clearTimeout(timer)
    }, [openMenu, onOpenSectionChange, onOpenSubSectionChange])
}
