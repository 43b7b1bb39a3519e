import { useEffect } from "react"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

const MARK = "videoCoreDrawer"

const isPlayerOpenHere = () => (history.state as { [MARK]?: boolean } | null)?.[MARK] === true

interface PlayerHistory {
    /** The player covers the page. */
    isFull: boolean
    /** The player is there, in either size. */
    isOpen: boolean
    onShrink: () => void
    onExpand: () => void
}

/** A player that covers the page has an entry in the browser's history, so that Back shrinks it and keeps the page. */
export function usePlayerHistory({ isFull, isOpen, onShrink, onExpand }: PlayerHistory): void {
    const shrink = useLatestCallback(onShrink)
    const expand = useLatestCallback(onExpand)

    useEffect(() => {
        if (!isFull) return
        // The router, which watches `history.pushState`, would take it for another page.
        if (!isPlayerOpenHere()) History.prototype.pushState.call(history, { ...history.state, [MARK]: true }, "")
        return () => {
            if (isPlayerOpenHere()) history.back()
        }
    }, [isFull])

    useEffect(() => {
        if (!isOpen) return
        const followHistory = () => (isPlayerOpenHere() ? expand() : shrink())
        window.addEventListener("popstate", followHistory)
        return () => window.removeEventListener("popstate", followHistory)
    }, [isOpen, shrink, expand])
}
