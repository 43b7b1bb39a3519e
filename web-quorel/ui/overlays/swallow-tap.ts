type PressOutside = CustomEvent<{ originalEvent: PointerEvent }>

const NEXT_ONE = { capture: true, once: true }

/**
 * Use this as the `onPointerDownOutside` of a menu or a select's list. These close as soon as a finger touches the page,
 * but the click follows later and must not reach the touched element.
 */
export function swallowTap({ detail: { originalEvent } }: PressOutside): void {
    if (originalEvent.pointerType === "mouse") return
    const end = new AbortController()
    document.addEventListener("click", swallow, { ...NEXT_ONE, signal: end.signal })
    // If the finger scrolls, no click follows, so stop waiting at the next touch.
    document.addEventListener("pointerdown", () => end.abort(), NEXT_ONE)
}

function swallow(click: MouseEvent): void {
    click.preventDefault()
    click.stopPropagation()
}
