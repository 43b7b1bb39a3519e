import { useEffect, useMemo, useState } from "react"
import { useGetHomeItems, useUpdateHomeItems } from "@/core/api/status"
import { createLogger } from "@/core/browser/logger"
import type { HomeItem } from "@/core/records/home-item"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { DEFAULT_HOME_ITEMS } from "../home/home-layout"
import { getKnownItems, normalizeHomeItems } from "./home-layout-edits"

const logger = createLogger("Home layout")

/** A newer layout may be on its way when the editor opens. */
const CLEAN_UP_DELAY = 500

/** The home screen's layout as the user edits it. Each edit is saved at once. */
export function useHomeLayoutEditor() {
    const { data: stored, isLoadingError, refetch } = useGetHomeItems()
    const { mutateAsync, isPending: isSaving } = useUpdateHomeItems()
    const [draft, setDraft] = useState<HomeItem[]>()
    const [received, setReceived] = useState(stored)
    if (stored !== received) {
        setReceived(stored)
        // What arrives during a save may be older than the edit.
        if (!isSaving) setDraft(undefined)
    }
    const items = draft ?? stored ?? DEFAULT_HOME_ITEMS
    const layout = useMemo(() => getKnownItems(items), [items])

    const save = useLatestCallback((edited: HomeItem[], onSaved?: () => void) => {
        const normalized = normalizeHomeItems(edited)
        setDraft(normalized)
        // The request has reported its failure. The edit stays, and goes with the next one.
        mutateAsync({ items: normalized }).then(onSaved, () => {})
    })

    const hasUnknownItems = layout.length < items.length
    useEffect(() => {
        if (!hasUnknownItems) return
        const timer = setTimeout(() => save(layout, () => logger.info("Home items updated")), CLEAN_UP_DELAY)
        return () => clearTimeout(timer)
    }, [hasUnknownItems, layout, save])

    return {
        /** Without the items that nothing can draw. */
        layout,
        /** Until the stored layout is known, an edit would overwrite it. */
        isLoaded: stored !== undefined,
        hasFailed: isLoadingError,
        retry: refetch,
        save,
        isSaving,
    }
}
