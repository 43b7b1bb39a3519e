/** Where the pointer counts as over a player: what the mini-player is dragged by lies beside its container, and over it. */
export function pointerAreaOf(container: HTMLElement): HTMLElement {
    return container.closest<HTMLElement>("[data-vc-element=drawer-content]") ?? container
}
