/*
 * Shows two switches for online streaming and a save button. The panel passes no values or change
 * handlers, so the switches are tied to the settings by their name alone, and the form around the
 * panel has to supply and store the values. A name must therefore match the key of the setting
 * exactly.
 */
import { Tv } from "lucide-react"
import { Field } from "@/ui/form/field"
import { SettingsPageHeader } from "../frame/settings-page-header"
import { SettingsSaveButton } from "../frame/settings-save-button"
import { SettingsCard } from "../settings-card"

export function OnlineStreamingPanel() {
    return (
        <>
            <SettingsPageHeader title="Online Streaming" description="Configure online streaming settings" icon={Tv} />
            <SettingsCard>
                <div data-settings-enable-onlinestream>
                    <Field.Switch
                        side="right"
                        name="enableOnlinestream"
                        label="Enable"
                        help="Watch anime episodes from online sources."
                    />
                </div>
            </SettingsCard>
            <SettingsCard title="Home Screen">
                <Field.Switch
                    side="right"
                    name="includeOnlineStreamingInLibrary"
                    label="Include streaming in anime lists"
                    help="Show currently watching streaming titles in your anime lists."
                />
            </SettingsCard>
            <SettingsSaveButton />
        </>
    )
}
