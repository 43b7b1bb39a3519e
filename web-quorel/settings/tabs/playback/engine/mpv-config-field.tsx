/*
 * A text area bound to one field of the MpvCore settings atom. Each edit goes straight into the
 * atom, so there is no save step.
 */
import { useAtom } from "jotai"
import { useId } from "react"
import { mpvCoreSettingsAtom } from "@/core/state/mpv-core-settings"
import { Textarea } from "@/ui/fields/textarea"

/** Edits the user's options for MpvCore, which are stored on this device. */
export function MpvConfigField() {
    // Setting the atom replaces the whole object, so the change handler spreads the current
    // settings first. Without that, an edit would drop the other options.
    const [settings, setSettings] = useAtom(mpvCoreSettingsAtom)
    const id = useId()
    return (
        <div className="space-y-2">
            <label htmlFor={id} className="font-medium text-sm">
                Custom MPV Options
            </label>
            <p className="text-muted text-sm">
                Add custom <code className="rounded bg-subtle px-1 py-0.5">mpv.conf</code> options.
            </p>
            <Textarea
                id={id}
                placeholder="# Add custom settings here"
                spellCheck={false}
                className="h-[300px] font-mono"
                value={settings.customMpvConfig}
                onValueChange={(customMpvConfig) => setSettings({ ...settings, customMpvConfig })}
            />
        </div>
    )
}
