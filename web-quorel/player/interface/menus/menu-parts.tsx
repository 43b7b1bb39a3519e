import { useAtomValue } from "jotai"
import type { ReactNode } from "react"
import { videoCoreOpenMenuSectionAtom, videoCoreOpenMenuSubSectionAtom } from "@/core/state/video-core-ui"
import { TextInput } from "@/ui/fields/text-input"
import { cn } from "@/ui/foundation/class-names"

/** The menu's title. Uses `relative`, so that callers can place a button in the corner. */
export function PlayerMenuTitle({ children }: { children: ReactNode }) {
    return (
        <div
            data-vc-element="menu-title"
            className="relative mb-3 border-white/10 border-b pb-3 text-center font-bold text-sm text-white/70"
        >
            {children}
        </div>
    )
}

export function PlayerMenuBody({ children }: { children: ReactNode }) {
    return (
        <div data-vc-element="menu-body" className="-m-0.5 max-h-72 overflow-y-auto overscroll-contain p-0.5">
            {children}
        </div>
    )
}

export interface PlayerMenuLevelProps {
    show: boolean
    children: ReactNode
}

/** Shows the menu's top level, which lists the sections. */
export function PlayerMenuSectionBody(props: PlayerMenuLevelProps) {
    return <Level {...props} name="menu-section" className="slide-in-from-left-2.5" />
}

export function PlayerMenuSubmenuBody(props: PlayerMenuLevelProps) {
    return <Level {...props} name="menu-submenu" className="slide-in-from-right-2.5" />
}

export function PlayerMenuSubSubmenuBody(props: PlayerMenuLevelProps) {
    return <Level {...props} name="menu-sub-submenu" className="slide-in-from-right-2.5" />
}

export function VideoCoreMenuSectionBody({ children }: { children: ReactNode }) {
    const openSection = useAtomValue(videoCoreOpenMenuSectionAtom)
    return <PlayerMenuSectionBody show={!openSection}>{children}</PlayerMenuSectionBody>
}

export function VideoCoreMenuSubmenuBody({ children }: { children: ReactNode }) {
    const openSection = useAtomValue(videoCoreOpenMenuSectionAtom)
    const openSubSection = useAtomValue(videoCoreOpenMenuSubSectionAtom)
    return <PlayerMenuSubmenuBody show={!!openSection && !openSubSection}>{children}</PlayerMenuSubmenuBody>
}

export function VideoCoreMenuSubSubmenuBody({ children }: { children: ReactNode }) {
    const openSubSection = useAtomValue(videoCoreOpenMenuSubSectionAtom)
    return <PlayerMenuSubSubmenuBody show={!!openSubSection}>{children}</PlayerMenuSubSubmenuBody>
}

function Level({ show, children, name, className }: PlayerMenuLevelProps & { name: string; className: string }) {
    if (!show) return null
    return (
        <div data-vc-element={`${name}-body`}>
            <div
                ref={startAtTop}
                tabIndex={-1}
                data-vc-element={`${name}-motion-body`}
                className={cn("fade-in-0 outline-none duration-150 motion-safe:animate-in", className)}
            >
                {children}
            </div>
        </div>
    )
}

/**
 * Scrolls the menu to the top of a level that has just opened. Also focuses the level if no element has the focus, for
 * example because the clicked row has disappeared.
 */
function startAtTop(level: HTMLElement | null): void {
    const menu = level?.closest("[data-vc-element=menu]")
    if (menu) menu.scrollTop = 0
    if (document.activeElement === document.body) level?.focus({ preventScroll: true })
}

export interface PlayerMenuTextInputProps {
    label: string
    value: string
    onValueChange: (value: string) => void
    help?: ReactNode
}

export function PlayerMenuTextInput(props: PlayerMenuTextInputProps) {
    return (
        <div data-vc-element="setting-text-input" className="p-1">
            <TextInput {...props} />
        </div>
    )
}
