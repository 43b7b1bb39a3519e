/*
 * Offers two switches for keeping offline data up to date, both fields of the surrounding form.
 */
import { Field } from "@/ui/form/field"
import { SettingsCard } from "../../settings-card"

/**
 * The note about AniList is only text. This card doesn't look at the account, so the switches are
 * shown and can be changed whether or not the user is signed in.
 */
export function OfflineModeCard() {
    return (
        <SettingsCard title="Offline mode" description="Only available when authenticated with AniList.">
            <Field.Switch
                side="right"
                name="autoSyncOfflineLocalData"
                label="Auto-refresh offline media"
                help="If disabled, you will need to manually refresh your local metadata by clicking 'Sync now' in the offline mode page."
                moreHelp="Will be paused if you have made changes offline and have not synced them to AniList yet."
            />
            <Field.Switch
                side="right"
                name="autoSaveCurrentMediaOffline"
                label="Auto-save currently watched/read media"
                help="If enabled, Tovarin will automatically save all media you're currently watching/reading for offline use."
            />
        </SettingsCard>
    )
}
