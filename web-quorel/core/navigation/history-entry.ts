import { type ParsedLocation, useLocation } from "@tanstack/react-router"
import { useLayoutEffect, useState } from "react"

/** Returns a history entry's key, which differs between visits to the same URL. */
export function getHistoryEntryKey({ state, href }: ParsedLocation): string {
    return state.__TSR_key ?? href
}

export function useHistoryEntryKey(): string {
    return useLocation({ select: getHistoryEntryKey })
}

/** Returns the key of the history entry that the calling page belongs to, even while the next page is loading. */
export function usePageHistoryKey(): string {
    const location = useLocation()
    const [own, setOwn] = useState(location)
    const current = location.pathname === own.pathname ? location : own
    if (current !== own) setOwn(current)
    return getHistoryEntryKey(current)
}

/** The last selected tab of each history entry. */
const tabsOfVisits = new Map<string, string>()

/**
 * Selects the tab that the URL specifies. If the user returns to this URL through the history, restores the tab that
 * they last selected there. Returns false until the tab has been selected, so that the page doesn't render the wrong
 * tab first.
 */
export function useTabOfAddress<Tab extends string>(
    named: Tab | null | undefined,
    [tab, setTab]: readonly [Tab, (tab: Tab) => void],
): boolean {
    const visit = usePageHistoryKey()
    const isLeaving = useHistoryEntryKey() !== visit
    const [settled, setSettled] = useState<string>()
    useLayoutEffect(() => {
        if (isLeaving) return
        if (settled === visit) tabsOfVisits.set(visit, tab)
        else if (named) setTab((tabsOfVisits.get(visit) as Tab | undefined) ?? named)
        setSettled(visit)
    })
    return settled !== undefined
}
