import { useEffect, useState } from "react"
import { useUpdateHomeItems } from "@/core/api/status"
import { createLogger } from "@/core/browser/logger"
import type { HomeItem } from "@/core/records/home-item"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { applyEdits, getKnownItems, type LayoutEdit } from "./home-layout-edits"

const logger = createLogger("Home layout")

/** The dialog is open before a message says that home was updated. */
const CLEAN_UP_DELAY = 500

/** The home screen's layout as the user edits it. Each edit is saved at once. */
export function useHomeLayoutEditor(stored: HomeItem[] | null) {
    const { mutateAsync, isPending: isSaving } = useUpdateHomeItems()
    const [unsaved, setUnsaved] = useState<LayoutEdit[]>([])
    const items = applyEdits(stored, unsaved)
    const layout = getKnownItems(items)

    const save = useLatestCallback(async (edit: LayoutEdit, onSaved?: () => void) => {
        // What the server has refused goes with the next edit.
        const edits = [...unsaved, edit]
        setUnsaved(edits)
        try {
            await mutateAsync((current) => applyEdits(current, edits))
        } catch {
            // The request has reported its failure.
            return
        }
        setUnsaved((current) => current.filter((made) => !edits.includes(made)))
        onSaved?.()
    })

    const hasUnknownItems = layout.length < items.length
    useEffect(() => {
        if (!hasUnknownItems) return
        const timer = setTimeout(() => save(getKnownItems, () => logger.info("Home items updated")), CLEAN_UP_DELAY)
        return () => clearTimeout(timer)
    }, [hasUnknownItems, save])

    return {
        /** Without the items that nothing can draw. */
        layout,
        save,
        isSaving,
    }
}
