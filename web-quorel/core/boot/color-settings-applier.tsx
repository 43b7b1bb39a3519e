import { useAtomValue } from "jotai"
import { useLayoutEffect } from "react"
import { colorPreviewAtom } from "../state/color-preview"
import { useThemeSettings } from "../state/theme-settings"
import { getColorProperties } from "./color-settings"

/**
 * Applies the user's saved colors to the page, or the colors that are being previewed. Without either, the style
 * sheet's own colors apply.
 */
export function ColorSettingsApplier(): null {
    const saved = useThemeSettings()
    const preview = useAtomValue(colorPreviewAtom)
    const { backgroundColor, accentColor } = preview ?? saved
    const isOn = preview !== undefined || saved.enableColorSettings

    useLayoutEffect(() => {
        if (!isOn) return
        const { style } = document.documentElement
        const properties = getColorProperties(backgroundColor, accentColor)
        for (const [name, value] of Object.entries(properties)) style.setProperty(name, value)
        return () => {
            for (const name of Object.keys(properties)) style.removeProperty(name)
        }
    }, [isOn, backgroundColor, accentColor])

    return null
}
