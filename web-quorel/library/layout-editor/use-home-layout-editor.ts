import { useCallback, useEffect, useReducer } from "react"
import { useHomeItemsChangesUnderWay, useUpdateHomeItems } from "@/core/api/status"
import { createLogger } from "@/core/browser/logger"
import { toast } from "@/core/browser/toast"
import type { HomeItem } from "@/core/records/home-item"
import { DEFAULT_HOME_ITEMS } from "../home/home-layout"
import { applyEdit, getKnownItems, type LayoutEdit } from "./home-layout-edits"

const logger = createLogger("Home layout")

/** The dialog is open before a message says that home was updated. */
const CLEAN_UP_DELAY = 500

/** The home screen's layout as the user edits it. Each edit is saved at once; a refused one is gone from the layout. */
export function useHomeLayoutEditor(stored: HomeItem[] | null) {
    const { mutateAsync } = useUpdateHomeItems()
    const underWay = useHomeItemsChangesUnderWay()
    const items = underWay.reduce((current, change) => change(current), stored ?? DEFAULT_HOME_ITEMS)

    const [, redraw] = useReducer((count: number) => count + 1, 0)

    /** Answers whether the server has taken the edit. */
    const save = useCallback(
        async (edit: LayoutEdit, savedText = "Home screen updated"): Promise<boolean> => {
            const saving = mutateAsync((current) => applyEdit(edit, current))
            // Otherwise the change is drawn a moment later, and a dropped row jumps back until then.
            redraw()
            try {
                await saving
            } catch {
                // The request has reported its failure.
                return false
            }
            toast.success(savedText)
            return true
        },
        [mutateAsync],
    )

    useEffect(() => {
        if (!stored || getKnownItems(stored).length === stored.length) return
        const timer = setTimeout(async () => {
            if (await save(getKnownItems)) logger.info("Home items updated")
        }, CLEAN_UP_DELAY)
        return () => clearTimeout(timer)
    }, [stored, save])

    return {
        /** Without the items that nothing can draw. */
        layout: getKnownItems(items),
        save,
        isSaving: underWay.length > 0,
    }
}
