import { type ParsedLocation, useLocation } from "@tanstack/react-router"
import { useLayoutEffect, useState } from "react"

/** Each step of the browser's history has its own, also where two lead to the same address. */
export function getHistoryEntryKey({ state, href }: ParsedLocation): string {
    return state.__TSR_key ?? href
}

export function useHistoryEntryKey(): string {
    return useLocation({ select: getHistoryEntryKey })
}

/** The step that led to the page that asks, also while the next page is loading. */
export function usePageVisit(): string {
    const location = useLocation()
    const [own, setOwn] = useState(location)
    const current = location.pathname === own.pathname ? location : own
    if (current !== own) setOwn(current)
    return getHistoryEntryKey(current)
}

/** By history entry. */
const tabsOfVisits = new Map<string, string>()

/**
 * Goes to the tab that the address names, and on the way back to the one that the user left there. True once that is
 * settled, which is before anything is painted.
 */
export function useTabOfAddress<Tab extends string>(
    named: Tab | null | undefined,
    [tab, setTab]: readonly [Tab, (tab: Tab) => void],
): boolean {
    const visit = usePageVisit()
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
