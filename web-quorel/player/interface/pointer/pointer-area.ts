/**
 * Returns the element that receives the player's pointer events. In a drawer, this is the whole drawer, because the
 * mini-player's drag area covers the container but isn't inside it.
 */
export function pointerAreaOf(container: HTMLElement): HTMLElement {
    return container.closest<HTMLElement>("[data-vc-element=drawer-content]") ?? container
}
