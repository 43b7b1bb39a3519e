/** Where something stands, in pixels from the window's top. */
export interface Span {
    top: number
    bottom: number
}

interface Room {
    /** From where to where messages may begin. */
    first: number
    last: number
    height: number
    /** Where they begin now. */
    current: number | undefined
}

/**
 * Where messages cover the fewest controls: of several such places the one where they are already, else the highest.
 */
export function chooseToastPlace(controls: Span[], { first, last, height, current = first }: Room): number {
    const countCovered = (place: number) =>
        controls.filter(({ top, bottom }) => top < place + height && bottom > place).length
    // On the way down, fewer are covered only where one ends.
    const places = controls
        .map(({ bottom }) => bottom)
        .filter((place) => place > first && place <= last)
        .sort((one, other) => one - other)
    const isCurrentPossible = current > first && current <= last
    return [...(isCurrentPossible ? [current] : []), first, ...places].reduce((best, place) =>
        countCovered(place) < countCovered(best) ? place : best,
    )
}
