import { UserRound } from "lucide-react"
import { useServerStatus } from "@/core/state/server-status"
import { Field } from "@/ui/form/field"
import { cn } from "@/ui/foundation/class-names"
import { SettingsPageHeader } from "../frame/settings-page-header"
import { SettingsSaveButton } from "../frame/settings-save-button"
import { SettingsCard } from "../settings-card"
import { UploadToAnilistButton } from "./upload-to-anilist-button"

/** The panel's tab isn't in the list of tabs, but `/settings?tab=local` opens it. */
export function LocalAccountSettingsPanel() {
    const isSimulated = useServerStatus()?.user?.isSimulated === true
    return (
        <>
            <SettingsPageHeader
                title="Local Account"
                description="Local anime and manga list managed by Tovarin"
                icon={UserRound}
            />
            <SettingsCard title="AniList">
                <div inert={isSimulated} className={cn(isSimulated && "opacity-50")}>
                    <Field.Switch
                        side="right"
                        name="autoSyncToLocalAccount"
                        label="Auto sync from AniList"
                        help="Periodically update your local collection by using your AniList data."
                    />
                </div>
                <UploadToAnilistButton />
            </SettingsCard>
            <SettingsSaveButton />
        </>
    )
}
