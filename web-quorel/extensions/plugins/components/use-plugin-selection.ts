import isEqual from "fast-deep-equal"
import { type SyntheticEvent, useEffect, useRef, useState } from "react"
import { useDebounce } from "@/ui/foundation/use-debounce"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { usePluginHandler } from "./use-plugin-handler"

/** Delay in ms before a changed selection is sent to the plugin. */
const SELECTING_PAUSE = 400

/**
 * Returns a listener that reports the selected text to a plugin's `onSelect` handler. Undefined if there is no handler.
 */
export function usePluginSelection(handler: unknown) {
    const [selection, setSelection] = useState<{ value: string; cursorStart: number; cursorEnd: number }>()
    const settledSelection = useDebounce(selection, SELECTING_PAUSE)
    const lastSent = useRef(selection)
    const trigger = usePluginHandler()

    const tellPlugin = useLatestCallback((settled: typeof selection) => {
        if (!settled || isEqual(settled, lastSent.current)) return
        lastSent.current = settled
        trigger(handler, settled)
    })
    useEffect(() => tellPlugin(settledSelection), [tellPlugin, settledSelection])

    function noteSelection({ currentTarget }: SyntheticEvent<HTMLInputElement | HTMLTextAreaElement>): void {
        const cursorStart = currentTarget.selectionStart ?? 0
        const cursorEnd = currentTarget.selectionEnd ?? 0
        setSelection({ value: currentTarget.value.slice(cursorStart, cursorEnd), cursorStart, cursorEnd })
    }
    return handler ? noteSelection : undefined
}
