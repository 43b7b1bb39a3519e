import { useCallback, useEffect, useReducer } from "react"
import { useHomeItemsChangesUnderWay, useUpdateHomeItems } from "@/core/api/status"
import { createLogger } from "@/core/browser/logger"
import { toast } from "@/core/browser/toast"
import type { HomeItem } from "@/core/records/home-item"
import { DEFAULT_HOME_ITEMS } from "../home/home-layout"
import { applyEdit, getKnownItems, type LayoutEdit } from "./home-layout-edits"

const logger = createLogger("Home layout")

/**
 * Delay in ms before items of unknown types are removed from the server, so that the dialog is open before the success
 * message appears.
 */
const CLEAN_UP_DELAY = 500

/**
 * Returns the home screen's layout for editing. Each edit is saved immediately, and reverted if the server rejects it.
 */
export function useHomeLayoutEditor(stored: HomeItem[] | null) {
    const { mutateAsync } = useUpdateHomeItems()
    const underWay = useHomeItemsChangesUnderWay()
    const items = underWay.reduce((current, change) => change(current), stored ?? DEFAULT_HOME_ITEMS)

    const [, redraw] = useReducer((count: number) => count + 1, 0)

    /** Resolves to true if the server has saved the edit. */
    const save = useCallback(
        async (edit: LayoutEdit, savedText = "Home screen updated"): Promise<boolean> => {
            const saving = mutateAsync((current) => applyEdit(edit, current))
            // Re-render now. Otherwise the change appears later, and a dropped row jumps back until then.
            redraw()
            try {
                await saving
            } catch {
                // The mutation has already reported the error.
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
        /** Excludes items of unknown types. */
        layout: getKnownItems(items),
        save,
        isSaving: underWay.length > 0,
    }
}
