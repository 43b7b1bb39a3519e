/*
 * Shows the color switch, the two color pickers and the preset chips of the settings form. A
 * chosen preset takes one of two paths: with the live preview on, it only fills in the form; with
 * it off, it is saved to the server at once. The parent owns the live preview state and receives
 * its changes through the callback.
 */
import { useUpdateTheme } from "@/core/api/theme"
import type { ThemeSettings } from "@/core/records/theme-settings"
import { Switch } from "@/ui/fields/switch"
import { sendEdits } from "@/ui/form/edits"
import { Field } from "@/ui/form/field"
import { useFormContext, useWatch } from "@/ui/form/form"
import { useSettingsEdits } from "../frame/settings-edits"
import { SettingsCard } from "../settings-card"
import { PicturedLabel } from "./pictured-label"
import { ThemePresetChips } from "./theme-preset-chips"
import type { ThemePreset } from "./theme-presets"
import { ColorWheelThumbnail } from "./thumbnail"

interface ThemeCardProps {
    hasLivePreview: boolean
    onLivePreviewChange: (isOn: boolean) => void
}

export function ThemeCard({ hasLivePreview, onLivePreviewChange }: ThemeCardProps) {
    const { setValue } = useFormContext()
    const savePreset = useSavePreset()
    // Follows the form, not the saved settings, so the pickers appear as soon as the switch is
    // flipped.
    const enableColorSettings: boolean = useWatch({ name: "enableColorSettings" })

    function choosePreset({ backgroundColor, accentColor }: ThemePreset) {
        if (!hasLivePreview) {
            // The switch may be on in the form but not yet saved, so it is sent along; otherwise
            // the server could store colors that are turned off.
            savePreset({ backgroundColor, accentColor, enableColorSettings: true })
            return
        }
        // Both colors stay unsaved edits until the form is submitted.
        setValue("backgroundColor", backgroundColor)
        setValue("accentColor", accentColor)
    }

    return (
        <SettingsCard title="Theme">
            <Field.Switch
                side="right"
                name="enableColorSettings"
                label={<PicturedLabel picture={<ColorWheelThumbnail />}>Enable color settings</PicturedLabel>}
            />
            {enableColorSettings && (
                <Switch side="right" label="Live preview" value={hasLivePreview} onValueChange={onLivePreviewChange} />
            )}
            {enableColorSettings && (
                <div className="space-y-5">
                    <div className="grid gap-4 md:grid-cols-2">
                        <Field.ColorPicker name="backgroundColor" label="Background color" help="Default: #070707" />
                        <Field.ColorPicker name="accentColor" label="Accent color" help="Default: #6152df" />
                    </div>
                    <ThemePresetChips onChoose={choosePreset} />
                </div>
            )}
        </SettingsCard>
    )
}

/** Returns a function that saves only the given colors, without other unsaved changes. */
function useSavePreset() {
    const [, setEdits] = useSettingsEdits()
    const { mutateAsync: saveTheme } = useUpdateTheme()
    // Returns nothing to wait for: the click handler goes on while sendEdits runs the request. It
    // gets the same colors as the request, so that just these count as being sent.
    return (colors: Partial<ThemeSettings>) => {
        // The request has already shown an error, and the colors stay unsaved.
        sendEdits(setEdits, colors, () => saveTheme(colors)).catch(() => {})
    }
}
