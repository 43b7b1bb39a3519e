import { useLayoutEffect } from "react"
import { useThemeSettings } from "../state/theme-settings"
import { getColorProperties } from "./color-settings"

/** Without the colour settings the style sheet's own colours hold. */
export function ColorSettingsApplier(): null {
    const { enableColorSettings, backgroundColor, accentColor } = useThemeSettings()

    useLayoutEffect(() => {
        if (!enableColorSettings) return
        const { style } = document.documentElement
        const properties = getColorProperties(backgroundColor, accentColor)
        for (const [name, value] of Object.entries(properties)) style.setProperty(name, value)
        return () => {
            for (const name of Object.keys(properties)) style.removeProperty(name)
        }
    }, [enableColorSettings, backgroundColor, accentColor])

    return null
}
