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

/**
 * Call this when a click closes its panel, so that the second click of a double click doesn't reach the element behind
 * the panel.
 */
export function swallowSecondClick(): void {
    document.addEventListener("click", swallowIfSecond, NEXT_ONE)
}

/**
 * Use this as the `onClickCapture` of a list whose items change after a click, so that the second click of a double
 * click doesn't reach the new item under the pointer.
 */
export function swallowIfSecond(click: Click): void {
    if (click.detail > 1) swallow(click)
}

type Click = Pick<MouseEvent, "detail" | "preventDefault" | "stopPropagation">

function swallow(click: Click): void {
    click.preventDefault()
    click.stopPropagation()
}
