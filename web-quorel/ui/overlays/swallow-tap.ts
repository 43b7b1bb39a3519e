type PressOutside = CustomEvent<{ originalEvent: PointerEvent }>

/**
 * For the `onPointerDownOutside` of a menu, which closes as soon as a finger touches the page. The finger's click comes
 * later: it must not press what lies beneath.
 */
export function swallowTap({ detail: { originalEvent } }: PressOutside): void {
    if (originalEvent.pointerType === "mouse") return
    const end = new AbortController()
    const options = { capture: true, signal: end.signal }
    const swallow = (click: MouseEvent) => {
        click.preventDefault()
        click.stopPropagation()
        end.abort()
    }
    document.addEventListener("click", swallow, options)
    // A finger that scrolls makes no click.
    document.addEventListener("pointerdown", () => end.abort(), options)
}
