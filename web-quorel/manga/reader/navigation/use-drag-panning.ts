import { type RefObject, useEffect } from "react"

/** Mouse movements of up to this many pixels count as clicks, longer ones as drags. */
const MAX_CLICK_MOVE = 5
const CONTROLS = "button, input, select, a"

/** Lets the user scroll a view by dragging it with the mouse. */
export function useDragPanning(view: RefObject<HTMLElement | null>, isEnabled: boolean): void {
    useEffect(() => {
        const element = view.current
        if (element && isEnabled) return listenToDrags(element)
    }, [view, isEnabled])
}

function listenToDrags(view: HTMLElement): () => void {
    const listening = new AbortController()
    const { signal } = listening
    let press: { x: number; y: number; left: number; top: number } | undefined
    let isDragging = false

    function end(): void {
        press = undefined
        view.style.cursor = "grab"
    }

    view.style.cursor = "grab"
    view.addEventListener(
        "mousedown",
        ({ button, target, clientX, clientY }) => {
            isDragging = false
            if (button !== 0 || (target instanceof Element && target.closest(CONTROLS))) return
            press = { x: clientX, y: clientY, left: view.scrollLeft, top: view.scrollTop }
        },
        { signal },
    )
    window.addEventListener(
        "mousemove",
        (event) => {
            if (!press) return
            const moved = { x: event.clientX - press.x, y: event.clientY - press.y }
            if (Math.max(Math.abs(moved.x), Math.abs(moved.y)) > MAX_CLICK_MOVE) isDragging = true
            if (!isDragging) return
            event.preventDefault()
            view.style.cursor = "grabbing"
            view.scrollTo({ left: press.left - moved.x, top: press.top - moved.y, behavior: "instant" })
        },
        { signal },
    )
    window.addEventListener("mouseup", end, { signal })
    view.addEventListener("mouseleave", end, { signal })
    // Suppress the click at the end of a drag, because the click would turn the page or toggle the bar.
    view.addEventListener(
        "click",
        (event) => {
            if (!isDragging) return
            isDragging = false
            event.preventDefault()
            event.stopPropagation()
        },
        { capture: true, signal },
    )
    return () => {
        listening.abort()
        view.style.cursor = ""
    }
}
