import { type RefObject, useEffect } from "react"
import { useKeyBinding } from "@/core/browser/use-key-binding"
import { glide } from "./glide"

const STEP = 100
const LAYER = "[role=dialog]"

/** "up" and "down" scroll the view, whatever has the focus, and so do the browser's own keys when nothing needs them. */
export function useScrollKeys(view: RefObject<HTMLElement | null>): void {
    useEffect(() => takeFreeFocus(view.current), [view])
    useEffect(() => markTabFocus(view.current), [view])

    const scroll = (distance: number) => view.current && glide(view.current, (from) => from + distance)
    usePageKey(view, "up", () => scroll(-STEP))
    usePageKey(view, "down", () => scroll(STEP))
}

/** Does what a key does to the pages, in place of the browser, unless what lies above the reader has the focus. */
export function usePageKey(view: RefObject<HTMLElement | null>, combination: string, act: () => unknown): void {
    function handle(): false | undefined {
        const layer = document.activeElement?.closest(LAYER)
        if (layer && !layer.contains(view.current)) return
        act()
        return false
    }
    useKeyBinding(combination, handle, { whileHeld: true })
}

/** The browser's keys scroll what has the focus. */
function takeFreeFocus(view: HTMLElement | null): (() => void) | undefined {
    const reader = view?.closest(LAYER)
    if (!view || !reader) return
    // New pages take it from the reader's bar, but not from what lies above the reader, such as its settings.
    const layer = document.activeElement?.closest(LAYER)
    if (!layer || layer === reader) view.focus()

    // A list that closes, or a click beside the bar's buttons, leaves it to nobody.
    function handleKey(): void {
        if ([reader, document.body].includes(document.activeElement ?? document.body)) view?.focus()
    }
    window.addEventListener("keydown", handleKey, true)
    return () => window.removeEventListener("keydown", handleKey, true)
}

/** Browsers would show any focus from the next key press on, also what a click or the reader itself has given. */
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
