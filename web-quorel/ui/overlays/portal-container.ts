import { createContext, type FormEvent, useContext } from "react"

/**
 * The element in which panels opened inside a dialog are rendered. If the dialog itself is inside another element, such
 * as a full-screen player, its menus and selects must be inside that element, too. Otherwise, they would be invisible
 * and unreachable.
 */
export const PortalContainerContext = createContext<HTMLElement | null | undefined>(undefined)

export function usePortalContainer(own?: HTMLElement | null): HTMLElement | null | undefined {
    const inherited = useContext(PortalContainerContext)
    return own ?? inherited
}

/**
 * Prevents a form in a panel from also submitting the form around the panel, because React events bubble through
 * portals.
 */
export function keepSubmitInside(event: FormEvent): void {
    event.stopPropagation()
}
