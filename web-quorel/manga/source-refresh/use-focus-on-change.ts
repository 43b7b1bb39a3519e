import { type RefObject, useEffect, useRef } from "react"
import type { MangaSourceRefreshJob } from "@/core/records/manga"

/** Leads the keyboard, and a screen reader, to what has become of the job. */
export function useFocusOnChange<Element extends HTMLElement>({
    id,
    status,
}: MangaSourceRefreshJob): RefObject<Element | null> {
    const element = useRef<Element>(null)
    // biome-ignore lint/correctness/useExhaustiveDependencies: the job's changes are what is to be noticed
    useEffect(() => element.current?.focus(), [id, status])
    return element
}
