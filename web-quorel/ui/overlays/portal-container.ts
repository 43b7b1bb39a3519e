import { createContext, type FormEvent, useContext } from "react"

/**
 * The element in which panels, such as dialogs and menus, are rendered. The panels of a full-screen player, for
 * example, must be rendered inside the player, otherwise they would be invisible.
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
