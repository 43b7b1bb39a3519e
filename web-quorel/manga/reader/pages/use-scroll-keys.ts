import type { RefObject } from "react"
import { useKeyBinding } from "@/core/browser/use-key-binding"

const STEP = 100

/** "up" and "down" scroll a view that hasn't the focus. */
export function useScrollKeys(view: RefObject<HTMLElement | null>): void {
    function scroll(top: number): false {
        view.current?.scrollBy({ top, behavior: "smooth" })
        return false
    }
    useKeyBinding("up", () => scroll(-STEP))
    useKeyBinding("down", () => scroll(STEP))
}
