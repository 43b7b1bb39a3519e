/*
 * Asks the browser once per mount for its keyboard layout and hands it to the component, which
 * renders without one until the answer arrives.
 */
import { useEffect, useState } from "react"
import type { KeyboardLayout } from "../../logic/key-labels"

/** Only some browsers have `navigator.keyboard`. */
type KeyboardNavigator = Navigator & { keyboard?: { getLayoutMap?: () => Promise<KeyboardLayout> } }

export function useKeyboardLayout(): KeyboardLayout | undefined {
    const [layout, setLayout] = useState<KeyboardLayout>()
    useEffect(() => {
        const { keyboard } = navigator as KeyboardNavigator
        // Without this API, or if the request is rejected, the layout stays undefined.
        keyboard?.getLayoutMap?.().then(setLayout, () => {})
    }, [])
    return layout
}
