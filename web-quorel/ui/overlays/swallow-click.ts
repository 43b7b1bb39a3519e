type PressOutside = CustomEvent<{ originalEvent: PointerEvent }>

const NEXT_ONE = { capture: true, once: true }

/**
 * For the `onPointerDownOutside` of a menu, which closes as soon as a finger touches the page. The finger's click comes
 * later: it must not press what lies beneath.
 */
export function swallowTap({ detail: { originalEvent } }: PressOutside): void {
    if (originalEvent.pointerType === "mouse") return
    const end = new AbortController()
    document.addEventListener("click", swallow, { ...NEXT_ONE, signal: end.signal })
    // A finger that scrolls makes no click.
    document.addEventListener("pointerdown", () => end.abort(), NEXT_ONE)
}

/** For a click that closes its panel: the second one of a double click must not press what lay beneath, either. */
export function swallowSecondClick(): void {
    const swallowIfSecond = (click: MouseEvent) => click.detail > 1 && swallow(click)
    document.addEventListener("click", swallowIfSecond, NEXT_ONE)
}

function swallow(click: MouseEvent): void {
    click.preventDefault()
    click.stopPropagation()
}
