import { Alert } from "@/ui/feedback/alert"
import { Field } from "@/ui/form/field"
import { SettingsCard } from "../../settings-card"

export function CovenaPeerSettings({ isHosting }: { isHosting: boolean }) {
    if (isHosting) {
        return <Alert intent="info-basic" description="Cannot connect to a host while in host mode." />
    }
    return (
        <>
            <SettingsCard>
                <Field.Text
                    name="covenaRemoteServerURL"
                    label="Covena Server URL"
                    placeholder="https://{address} or room://{id}"
                    help="The URL of the Covena host to connect to."
                />
                <Field.Text
                    name="covenaRemoteServerPassword"
                    label="Covena Passcode"
                    type="password"
                    placeholder="Passcode"
                    help="The passcode to connect to the Covena host."
                />
            </SettingsCard>
            <SettingsCard title="Settings">
                <Field.Switch
                    side="right"
                    name="includeCovenaAnimeLibrary"
                    label="Use Covena's anime library"
                    help="If enabled, the Covena's anime library will be used as your library if it is being shared."
                />
            </SettingsCard>
        </>
    )
}
