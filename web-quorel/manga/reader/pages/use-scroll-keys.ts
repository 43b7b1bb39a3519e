import { type RefObject, useEffect } from "react"
import { useKeyBinding } from "@/core/browser/use-key-binding"
import { glide } from "./glide"

const STEP = 100
const LAYER = "[role=dialog]"

/**
 * Lets the user scroll the view with keys. The up and down keys work even if a button of the reader has focus, the
 * browser's other scroll keys only if no control has focus.
 */
export function useScrollKeys(view: RefObject<HTMLElement | null>): void {
    useEffect(() => takeFreeFocus(view.current), [view])
    useEffect(() => markTabFocus(view.current), [view])

    const scroll = (distance: number) => view.current && glide(view.current, (from) => from + distance)
    usePageKey(view, "up", () => scroll(-STEP))
    usePageKey(view, "down", () => scroll(STEP))
}

/**
 * Binds a key to an action on the pages, in place of the browser's default action. Does nothing while a dialog above
 * the reader has focus.
 */
export function usePageKey(view: RefObject<HTMLElement | null>, combination: string, act: () => unknown): void {
    function handle(): false | undefined {
        const layer = document.activeElement?.closest(LAYER)
        if (layer && !layer.contains(view.current)) return
        act()
        return false
    }
    useKeyBinding(combination, handle, { whileHeld: true })
}

/**
 * Focuses the view on mount, and whenever a key is pressed while no control has focus, because the browser's scroll
 * keys only affect the focused element.
 */
function takeFreeFocus(view: HTMLElement | null): (() => void) | undefined {
    const reader = view?.closest(LAYER)
    if (!view || !reader) return
    // New pages take focus from the reader's bar, but not from a dialog above the reader, such as its settings.
    const layer = document.activeElement?.closest(LAYER)
    if (!layer || layer === reader) view.focus()

    // Focus may be lost, for example when a list closes or the user clicks next to the bar's buttons.
    function handleKey(): void {
        if ([reader, document.body].includes(document.activeElement ?? document.body)) view?.focus()
    }
    window.addEventListener("keydown", handleKey, true)
    return () => window.removeEventListener("keydown", handleKey, true)
}

/**
 * Marks the view while it has focus from the Tab key. `:focus-visible` would also match focus from a click or from code
 * as soon as a key is pressed.
 */
function markTabFocus(view: HTMLElement | null): (() => void) | undefined {
    if (!view) return
    const listening = new AbortController()
    const { signal } = listening
    view.addEventListener(
        "keyup",
        ({ key, target }) => {
            if (key === "Tab" && target === view) view.dataset.tabbed = ""
        },
        { signal },
    )
    view.addEventListener("blur", () => delete view.dataset.tabbed, { signal })
    return () => listening.abort()
}
