import { type RefObject, useEffect, useRef } from "react"
import type { MangaSourceRefreshJob } from "@/core/records/manga"

/** Returns a ref to an element that gets focus when the job's status changes, so that screen readers announce it. */
export function useFocusOnChange<Element extends HTMLElement>({
    id,
    status,
}: MangaSourceRefreshJob): RefObject<Element | null> {
    const element = useRef<Element>(null)
    // biome-ignore lint/correctness/useExhaustiveDependencies: the job's changes are what is to be noticed
    useEffect(() => element.current?.focus(), [id, status])
    return element
}
