import { type RefObject, useEffect, useRef } from "react"
import type { MangaSourceRefreshJob } from "@/core/records/manga"

/**
 * Returns a ref for an element that gets focus on mount and whenever the job or its status changes, for keyboard and
 * screen reader users.
 */
export function useFocusOnChange<Element extends HTMLElement>({
    id,
    status,
}: MangaSourceRefreshJob): RefObject<Element | null> {
    const element = useRef<Element>(null)
    // biome-ignore lint/correctness/useExhaustiveDependencies: must run when the job or its status changes
    useEffect(() => element.current?.focus(), [id, status])
    return element
}
