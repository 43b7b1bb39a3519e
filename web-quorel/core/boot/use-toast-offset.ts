import { useEffect, useLayoutEffect, useState } from "react"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { chooseToastPosition, type Span } from "./toast-position"

const CONTROLS = "a[href], button, input, select, textarea, summary, [tabindex], [role=option]"

/**
 * Height of a toast with two lines, in px. Toasts may cover taller controls, because a part of them remains clickable.
 */
const MIN_COVERABLE_HEIGHT = 76

/** Minimum distance between a toast and a control, in px. */
const GAP = 4

/**
 * Returns by how many pixels to move toasts down from their highest position, so that they cover as few controls as
 * possible.
 */
export function useToastOffset(toasts: readonly unknown[]): number {
    const [shift, setShift] = useState<number>()
    const hasToasts = toasts.length > 0

    const updateShift = useLatestCallback(() => {
        const toaster = document.querySelector("[data-sonner-toaster]")
        // Don't move the toasts while the user reads or presses one of them.
        if (toaster && !toaster.matches(":hover, :focus-within")) setShift(findShift(toaster, shift))
    })
    // biome-ignore lint/correctness/useExhaustiveDependencies: a new toast changes the height of the stack
    useLayoutEffect(updateShift, [toasts, updateShift])
    useEffect(() => {
        if (!hasToasts) return
        const stop = runWhenPageSettles(updateShift)
        return () => {
            stop()
            setShift(undefined)
        }
    }, [hasToasts, updateShift])
    return shift ?? 0
}

function findShift(toaster: Element, shift: number | undefined): number {
    const toasts = [...toaster.children].map((toast) => toast.getBoundingClientRect())
    const { top } = toaster.getBoundingClientRect()
    const height = Math.max(...toasts.map(({ bottom }) => bottom)) - top
    const first = top - (shift ?? 0)
    const controls = findControls(toaster, {
        left: Math.min(...toasts.map(({ left }) => left)),
        right: Math.max(...toasts.map(({ right }) => right)),
        top: first,
        bottom: Math.max(innerHeight / 2, first + height),
    })
    const current = shift === undefined ? undefined : top
    return chooseToastPosition(controls, { first, last: innerHeight / 2 - height, height, current }) - first
}

interface Area extends Span {
    left: number
    right: number
}

/**
 * Returns the vertical range of each small control in the area, with a margin. Skips controls that are covered by
 * anything but toasts.
 */
function findControls(toaster: Element, area: Area): Span[] {
    return [...document.querySelectorAll(CONTROLS)].flatMap((control) => {
        const box = control.getBoundingClientRect()
        const left = Math.max(area.left, box.left)
        const right = Math.min(area.right, box.right)
        const top = Math.max(area.top, box.top)
        const bottom = Math.min(area.bottom, box.bottom)
        if (left >= right || top >= bottom || box.height >= MIN_COVERABLE_HEIGHT) return []
        const pressed = document
            .elementsFromPoint((left + right) / 2, (top + bottom) / 2)
            .find((element) => !toaster.contains(element))
        return pressed && control.contains(pressed) ? { top: box.top - GAP, bottom: box.bottom + GAP } : []
    })
}

/** Time in ms without changes after which the toasts are moved. By then, a drawer has almost finished sliding in. */
const SETTLING_TIME = 300

/**
 * Calls the callback when the page has changed or scrolled and then stayed the same for a moment. Returns a function
 * that stops this.
 */
function runWhenPageSettles(callback: () => void): () => void {
    let timer: ReturnType<typeof setTimeout>
    const wait = () => {
        clearTimeout(timer)
        timer = setTimeout(callback, SETTLING_TIME)
    }
    const changes = new MutationObserver(wait)
    changes.observe(document.body, { subtree: true, childList: true })
    window.addEventListener("scroll", wait, { capture: true, passive: true })
    return () => {
        clearTimeout(timer)
        changes.disconnect()
        window.removeEventListener("scroll", wait, { capture: true })
    }
}
