import { colord } from "colord"
import { useSetAtom } from "jotai"
import { useEffect } from "react"
import { colorPreviewAtom } from "@/core/state/color-preview"
import { useWatch } from "@/ui/form/form"

/**
 * Applies the form's colors to the whole page while mounted, unless the form's color settings are off. Invalid colors
 * are ignored.
 */
export function LiveColorPreview(): null {
    const setPreview = useSetAtom(colorPreviewAtom)
    const [enableColorSettings, backgroundColor, accentColor]: [boolean, string, string] = useWatch({
        name: ["enableColorSettings", "backgroundColor", "accentColor"],
    })

    useEffect(() => {
        if (!enableColorSettings) setPreview(undefined)
        else if (colord(backgroundColor).isValid() && colord(accentColor).isValid()) {
            setPreview({ backgroundColor, accentColor })
        }
    }, [enableColorSettings, backgroundColor, accentColor, setPreview])

    useEffect(() => () => setPreview(undefined), [setPreview])

    return null
}
