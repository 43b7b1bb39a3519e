import { useServerStatus } from "@/core/state/server-status"
import { Alert } from "@/ui/feedback/alert"
import { Field } from "@/ui/form/field"
import { useWatch } from "@/ui/form/form"
import { SettingsCard } from "../../settings-card"

export function CovenaHostSettings() {
    const isPublic = useServerStatus()?.serverHasPassword !== true
    const isHost: boolean | undefined = useWatch({ name: "covenaIsHost" })
    return (
        <>
            {isPublic && (
                <Alert
                    intent="warning"
                    title="Reminder"
                    description="Add a password to your config file before exposing your server to the internet."
                />
            )}
            <div className="space-y-2 rounded-xl border bg-gray-950 px-5 py-4 text-muted-highlight text-sm">
                <p>Host mode is intended for Tovarin servers that are accessible over the internet.</p>
                <p>
                    However, you can use <b className="font-semibold text-foreground">Cloud Rooms</b> to host watch
                    parties without exposing your server to the internet.
                </p>
            </div>
            <SettingsCard>
                <Field.Switch
                    side="right"
                    name="covenaIsHost"
                    label="Enable host mode"
                    help="If enabled, this server will act as a host for other clients. This requires a host password to be set."
                />
                <Field.Text
                    name="covenaHostPassword"
                    label="Passcode"
                    type="password"
                    placeholder="Passcode"
                    help="Set a passcode to secure your host mode and room. This passcode should be different than your server password."
                />
            </SettingsCard>
            {isHost && (
                <SettingsCard title="Settings">
                    <Field.Switch
                        side="right"
                        name="covenaHostShareLocalAnimeLibrary"
                        label="Share local anime library"
                        help="If enabled, this server will share its local anime library to other clients."
                    />
                    <Field.MediaExclusionSelector
                        name="covenaHostUnsharedAnimeIds"
                        label="Exclude anime from sharing"
                        help="Select anime that you don't want to share with other clients."
                    />
                </SettingsCard>
            )}
        </>
    )
}
