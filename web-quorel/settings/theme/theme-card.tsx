import { useEffect } from "react"
import { Switch } from "@/ui/fields/switch"
import { Field } from "@/ui/form/field"
import { useFormContext, useWatch } from "@/ui/form/form"
import { SettingsCard } from "../settings-card"
import { applyColorPreview } from "./color-preview"
import { PicturedLabel } from "./pictured-label"
import { reloadUiSettings } from "./reload-ui-settings"
import { ThemePresetChips } from "./theme-preset-chips"
import type { ThemePreset } from "./theme-presets"
import { ColorWheelThumbnail } from "./thumbnail"

interface ThemeCardProps {
    hasLivePreview: boolean
    onLivePreviewChange: (isOn: boolean) => void
    savePreset: (preset: Pick<ThemePreset, "backgroundColor" | "accentColor">) => Promise<void>
}

export function ThemeCard({ hasLivePreview, onLivePreviewChange, savePreset }: ThemeCardProps) {
    const { setValue } = useFormContext()
    const [enableColorSettings, backgroundColor, accentColor]: [boolean, string, string] = useWatch({
        name: ["enableColorSettings", "backgroundColor", "accentColor"],
    })

    useEffect(() => {
        if (hasLivePreview) applyColorPreview(backgroundColor, accentColor)
    }, [hasLivePreview, backgroundColor, accentColor])

    function changeLivePreview(isOn: boolean) {
        onLivePreviewChange(isOn)
        if (!isOn) reloadUiSettings()
    }

    function choosePreset({ backgroundColor, accentColor }: ThemePreset) {
        setValue("backgroundColor", backgroundColor)
        setValue("accentColor", accentColor)
        // Whoever sent the request has told of its failure; the colours stay unsaved.
        if (!hasLivePreview) savePreset({ backgroundColor, accentColor }).catch(() => {})
    }

    return (
        <SettingsCard title="Theme">
            <Field.Switch
                side="right"
                name="enableColorSettings"
                label={<PicturedLabel picture={<ColorWheelThumbnail />}>Enable color settings</PicturedLabel>}
            />
            {enableColorSettings && (
                <Switch
                    side="right"
                    label="Live preview"
                    help={hasLivePreview && "Disabling will reload the page without applying the changes."}
                    value={hasLivePreview}
                    onValueChange={changeLivePreview}
                />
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
