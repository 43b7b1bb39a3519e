/*
 * Provides two short cards, one for extension security and one for the local account. Their
 * switches are fields of the surrounding form. The account card also reads the server status,
 * which decides whether its backup switch can be used.
 */
import { useServerStatus } from "@/core/state/server-status"
import { Field } from "@/ui/form/field"
import { cn } from "@/ui/foundation/class-names"
import { SettingsCard } from "../../settings-card"
import { UploadToAnilistButton } from "../upload-to-anilist-button"

export function ExtensionsCard() {
    return (
        <SettingsCard title="Extensions">
            <div data-settings-enable-extension-secure-mode>
                <Field.Switch
                    side="right"
                    name="enableExtensionSecureMode"
                    label="Enable Extension Secure Mode"
                    help="If enabled, Tovarin will prompt you for confirmation whenever an extension tries to perform a sensitive action, even if permissions have been granted."
                />
            </div>
        </SettingsCard>
    )
}

export function LocalAccountCard() {
    // The comparison turns a missing status or user into false, so the backup switch stays usable
    // until the server reports a simulated user.
    const isSimulated = useServerStatus()?.user?.isSimulated === true
    // `inert` blocks clicks and keyboard focus in the backup row, and the lower opacity makes that
    // visible. The switch's value isn't changed. The upload button is outside that wrapper and
    // stays usable.
    return (
        <SettingsCard
            title="Local Account"
            description="Local account is used when you're not using an AniList account."
        >
            <div inert={isSimulated} className={cn(isSimulated && "opacity-50")}>
                <Field.Switch
                    side="right"
                    name="autoSyncToLocalAccount"
                    label="Automatically back up AniList lists"
                    help="If enabled, your local lists will be periodically updated by using your AniList data. This will override any local changes you've made since the last sync."
                />
            </div>
            <UploadToAnilistButton>Upload local lists to AniList</UploadToAnilistButton>
        </SettingsCard>
    )
}
