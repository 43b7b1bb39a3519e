import { useEffect, useEffectEvent } from "react"

interface HistoryLayer {
    /** Key in `history.state` that marks the overlay's history entry. */
    name: string
    isOpen: boolean
    onBack: () => void
    onForward: () => void
}

const isEntryOf = (name: string) => (history.state as { [name: string]: unknown } | null)?.[name] === true

/** Adds a history entry for an overlay that covers the page, so that Back leaves the overlay, not the page. */
export function useHistoryLayer({ name, isOpen, onBack, onForward }: HistoryLayer): void {
    useEffect(() => {
        if (!isOpen) return
        // Call the original method, because the router overrides `history.pushState` and would treat the new entry as
        // another page.
        if (!isEntryOf(name)) History.prototype.pushState.call(history, { ...history.state, [name]: true }, "")
        return () => {
            if (isEntryOf(name)) history.back()
        }
    }, [name, isOpen])

    const followHistory = useEffectEvent(() => {
        if (isOpen && !isEntryOf(name)) onBack()
        if (!isOpen && isEntryOf(name)) onForward()
    })
    useEffect(() => {
        const handlePopState = () => followHistory()
        window.addEventListener("popstate", handlePopState)
        return () => window.removeEventListener("popstate", handlePopState)
    }, [])
}
