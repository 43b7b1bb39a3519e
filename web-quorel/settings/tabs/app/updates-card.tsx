import { useServerStatus } from "@/core/state/server-status"
import { Alert } from "@/ui/feedback/alert"
import { Field } from "@/ui/form/field"
import { SettingsCard } from "../../settings-card"

const CHANNELS = [
    { value: "github", label: "GitHub (Default)" },
    { value: "tovarin", label: "Tovarin" },
    { value: "tovarin_nightly", label: "Tovarin (Canary)" },
]

export function UpdatesCard() {
    const channel = useServerStatus()?.settings?.library?.updateChannel
    return (
        <SettingsCard title="Updates">
            <Field.Switch
                side="right"
                name="disableUpdateCheck"
                label="Do not fetch updates"
                help="If enabled, new releases won't be displayed. Tovarin Quorel may still auto-update in the background."
                moreHelp="You cannot disable auto-updates for Tovarin Quorel."
            />
            <div className="space-y-3">
                <Field.Select
                    name="updateChannel"
                    label="Update Channel"
                    help="Also applies to Tovarin Quorel auto-updates."
                    options={CHANNELS}
                />
                {channel === "tovarin" && (
                    <Alert
                        intent="info-basic"
                        description="You are currently using a release channel hosted on Tovarin."
                    />
                )}
                {channel === "tovarin_nightly" && (
                    <Alert
                        intent="warning-basic"
                        description="You are currently using the canary release channel hosted on Tovarin. This channel may receive unstable updates without much testing."
                    />
                )}
            </div>
        </SettingsCard>
    )
}
