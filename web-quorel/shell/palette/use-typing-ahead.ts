import { useSetAtom } from "jotai"
import { useLayoutEffect } from "react"
import { isEditableTarget } from "@/core/browser/editable-target"
import { tovCommandInputAtom, tovCommandOpenAtom } from "@/core/state/tov-command"

/**
 * Adds what the user types to the palette's input while the palette is open but its input doesn't have the focus yet.
 */
export function useTypingAhead(isOpen: boolean): void {
    const setOpen = useSetAtom(tovCommandOpenAtom)
    const setInput = useSetAtom(tovCommandInputAtom)

    useLayoutEffect(() => {
        if (!isOpen) return
        const listening = new AbortController()

        function handleFocus({ target }: Event): void {
            if (isEditableTarget(target)) listening.abort()
        }

        function handlePress(event: KeyboardEvent): void {
            const { key, ctrlKey, metaKey, altKey } = event
            if (ctrlKey || metaKey || altKey || isEditableTarget(event.target)) return
            if (key === "Escape") setOpen(false)
            else if (key === "Backspace") setInput((input) => input.slice(0, -1))
            // Ignore repeated keys, because the user may still hold the shortcut that opened the palette.
            else if (key.length === 1) setInput((input) => (event.repeat ? input : input + key))
            else return
            event.preventDefault()
            event.stopPropagation()
        }

        window.addEventListener("focusin", handleFocus, { signal: listening.signal })
        window.addEventListener("keydown", handlePress, { capture: true, signal: listening.signal })
        return () => listening.abort()
    }, [isOpen, setOpen, setInput])
}

/** Replaces the palette while its code loads, and collects what the user types. */
export function TypingAhead() {
    useTypingAhead(true)
    return null
}
