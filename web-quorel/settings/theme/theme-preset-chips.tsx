/*
 * Renders the presets as round buttons with two swatches, marks the one in use and reports a click
 * to the caller, which decides whether to save it or fill in the form.
 */
import { useThemeSettings } from "@/core/state/theme-settings"
import { THEME_PRESETS, type ThemePreset } from "./theme-presets"

export function ThemePresetChips({ onChoose }: { onChoose: (preset: ThemePreset) => void }) {
    // A chip is pressed according to these settings, not the form's values. Both colors must match
    // as strings, so "#000000" does not press the preset that has "#000".
    const saved = useThemeSettings()
    return (
        <div className="flex flex-wrap gap-2">
            {THEME_PRESETS.map((preset) => (
                <button
                    key={preset.name}
                    type="button"
                    aria-label={preset.name}
                    aria-pressed={
                        saved.backgroundColor === preset.backgroundColor && saved.accentColor === preset.accentColor
                    }
                    onClick={() => onChoose(preset)}
                    className="flex cursor-pointer gap-1 rounded-full border p-1.5 outline-2 outline-transparent transition-colors focus-ring hover:bg-subtle-highlight aria-pressed:border-brand aria-pressed:ring-1 aria-pressed:ring-brand"
                >
                    <Swatch color={preset.backgroundColor} />
                    <Swatch color={preset.accentColor} />
                </button>
            ))}
        </div>
    )
}

/**
 * The color is known only at run time, hence an inline style instead of a class.
 */
function Swatch({ color }: { color: string }) {
    return <span className="size-6 rounded-full border" style={{ backgroundColor: color }} />
}
