/** Vertical extent of an element, in pixels from the top of the window. */
export interface Span {
    top: number
    bottom: number
}

interface Room {
    /** `first` and `last` limit the position of the toasts' top edge. */
    first: number
    last: number
    height: number
    /** Current position of the toasts' top edge. Undefined if they haven't been positioned yet. */
    current: number | undefined
}

/**
 * Returns the position where toasts cover the fewest controls. If there are several, prefers the current position, then
 * the highest one.
 */
export function chooseToastPosition(controls: Span[], { first, last, height, current = first }: Room): number {
    const countCovered = (place: number) =>
        controls.filter(({ top, bottom }) => top < place + height && bottom > place).length
    // It's enough to try the position below each control, because moving toasts down uncovers a control only when they
    // pass its bottom edge.
    const places = controls
        .map(({ bottom }) => bottom)
        .filter((place) => place > first && place <= last)
        .sort((one, other) => one - other)
    const isCurrentPossible = current > first && current <= last
    return [...(isCurrentPossible ? [current] : []), first, ...places].reduce((best, place) =>
        countCovered(place) < countCovered(best) ? place : best,
    )
}
