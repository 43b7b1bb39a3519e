import { type ParsedLocation, useLocation } from "@tanstack/react-router"
import { useState } from "react"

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
