import { useEffect, useEffectEvent } from "react"

interface HistoryLayer {
    /** Marks the entry. */
    name: string
    /** It covers the page. */
    isOpen: boolean
    onBack: () => void
    onForward: () => void
}

const isEntryOf = (name: string) => (history.state as { [name: string]: unknown } | null)?.[name] === true

/** What covers the page has an entry in the browser's history, so that Back takes it away and keeps the page. */
export function useHistoryLayer({ name, isOpen, onBack, onForward }: HistoryLayer): void {
    useEffect(() => {
        if (!isOpen) return
        // The router, which watches `history.pushState`, would take it for another page.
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
