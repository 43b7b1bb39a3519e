import { createContext, type FormEvent, useContext } from "react"

/**
 * Where the panels opened inside a dialog are drawn. A dialog shown inside another element, such as a player in full
 * screen, hands its own container down: elsewhere its menus and selects could neither be seen nor reached.
 */
export const PortalContainerContext = createContext<HTMLElement | null | undefined>(undefined)

export function usePortalContainer(own?: HTMLElement | null): HTMLElement | null | undefined {
    const inherited = useContext(PortalContainerContext)
    return own ?? inherited
}

/** React events pass portals: without this, a form in a panel would also submit the form around the panel. */
export function keepSubmitInside(event: FormEvent): void {
    event.stopPropagation()
}
