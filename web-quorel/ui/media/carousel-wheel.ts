const STEP_PAUSE = 80
const SMALLEST_STEP_DELTA = 2

type Orientation = "horizontal" | "vertical"

/**
 * Steps through a carousel with the wheel, at most once every 80 ms, but immediately when the direction reverses. A
 * horizontal carousel also reacts to vertical scrolling while Alt is pressed. Wheel events that the carousel doesn't
 * handle scroll the page. Returns a function that removes the listener.
 */
export function stepByWheel(
    root: HTMLElement,
    orientation: Orientation,
    step: (direction: "previous" | "next") => void,
): () => void {
    let pause: ReturnType<typeof setTimeout> | undefined
    let lastDirection = 0

    function endPause(): void {
        clearTimeout(pause)
        pause = undefined
    }

    function handleWheel(event: WheelEvent): void {
        const delta = deltaAlongStrip(event, orientation)
        if (delta === 0) return
        event.preventDefault()

        const direction = Math.sign(delta)
        if (direction !== lastDirection) endPause()
        lastDirection = direction

        if (pause !== undefined || Math.abs(delta) <= SMALLEST_STEP_DELTA) return
        step(direction > 0 ? "next" : "previous")
        pause = setTimeout(endPause, STEP_PAUSE)
    }

    root.addEventListener("wheel", handleWheel, { passive: false })
    return () => {
        root.removeEventListener("wheel", handleWheel)
        endPause()
    }
}

function deltaAlongStrip({ deltaX, deltaY, altKey }: WheelEvent, orientation: Orientation): number {
    const isMostlyVertical = Math.abs(deltaY) > Math.abs(deltaX)
    if (orientation === "vertical") return isMostlyVertical && !altKey ? deltaY : 0
    if (altKey) return deltaX || deltaY
    return Math.abs(deltaX) > Math.abs(deltaY) ? deltaX : 0
}
