import { useEffect, useLayoutEffect, useState } from "react"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { chooseToastPlace, type Span } from "./toast-place"

const CONTROLS = "a[href], button, input, select, textarea, summary, [tabindex], [role=option]"

/** As high as a toast with two lines. What is higher can still be pressed beside one. */
const SMALL = 76

/** Between a toast and a control. */
const GAP = 4

/** How far below their highest place toasts stand, so that they lie on no button that one needs. */
export function useToastPlace(toasts: readonly unknown[]): number {
    const [shift, setShift] = useState<number>()
    const hasToasts = toasts.length > 0

    const look = useLatestCallback(() => {
        const toaster = document.querySelector("[data-sonner-toaster]")
        // Nobody wants to run after what they read or press.
        if (toaster && !toaster.matches(":hover, :focus-within")) setShift(findShift(toaster, shift))
    })
    // biome-ignore lint/correctness/useExhaustiveDependencies: each toast makes the stack higher
    useLayoutEffect(look, [toasts, look])
    useEffect(() => {
        if (!hasToasts) return
        const stop = whenPageRests(look)
        return () => {
            stop()
            setShift(undefined)
        }
    }, [hasToasts, look])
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
    return chooseToastPlace(controls, { first, last: innerHeight / 2 - height, height, current }) - first
}

interface Area extends Span {
    left: number
    right: number
}

/** The small controls in an area that can be pressed there. */
function findControls(toaster: Element, area: Area): Span[] {
    return [...document.querySelectorAll(CONTROLS)].flatMap((control) => {
        const box = control.getBoundingClientRect()
        const left = Math.max(area.left, box.left)
        const right = Math.min(area.right, box.right)
        const top = Math.max(area.top, box.top)
        const bottom = Math.min(area.bottom, box.bottom)
        if (left >= right || top >= bottom || box.height >= SMALL) return []
        const pressed = document
            .elementsFromPoint((left + right) / 2, (top + bottom) / 2)
            .find((element) => !toaster.contains(element))
        return pressed && control.contains(pressed) ? { top: box.top - GAP, bottom: box.bottom + GAP } : []
    })
}

/** In milliseconds. After so long a drawer has all but arrived. */
const REST = 300

/** Calls back after pages, dialogs and films have come or gone. */
function whenPageRests(callback: () => void): () => void {
    let timer: ReturnType<typeof setTimeout>
    const wait = () => {
        clearTimeout(timer)
        timer = setTimeout(callback, REST)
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
