import { RadioTower } from "lucide-react"
import { useListAnimeTorrentProviderExtensions } from "@/core/api/extensions"
import type { Extension } from "@/core/records/extension"
import { Alert } from "@/ui/feedback/alert"
import { listOptionsByName, withUnavailable } from "@/ui/fields/select-option"
import { Field } from "@/ui/form/field"
import { useWatch } from "@/ui/form/form"
import { SettingsPageHeader } from "../frame/settings-page-header"
import { SettingsSaveButton } from "../frame/settings-save-button"
import { SettingsCard } from "../settings-card"

export function TorrentProviderPanel() {
    const { data: extensions } = useListAnimeTorrentProviderExtensions()
    const provider: string | undefined = useWatch({ name: "torrentProvider" })
    const options = [...listMainProviders(extensions ?? []), { value: "none", label: "None" }]
    const lacksProvider = !!extensions && !extensions.some(({ id }) => id === provider)
    return (
        <>
            <SettingsPageHeader
                title="Torrent Provider"
                description="Configure the torrent provider"
                icon={RadioTower}
            />
            <SettingsCard>
                <Field.Select
                    name="torrentProvider"
                    label="Default Provider"
                    help="Used by the search engine. Select 'None' if you don't need torrent support."
                    options={extensions ? withUnavailable(options, [provider ?? ""]) : options}
                />
                <div data-settings-show-torrent-availability className="space-y-3">
                    <Field.Switch
                        side="right"
                        name="showTorrentAvailability"
                        label="Show torrent availability on recent episodes"
                        help="Adds a badge to recent episodes missing from your library, and to Continue Watching when using torrent or Debrid streaming."
                        disabled={lacksProvider}
                    />
                    {lacksProvider && (
                        <Alert
                            intent="warning-basic"
                            description="Choose a torrent provider to check episode availability."
                        />
                    )}
                </div>
            </SettingsCard>
            <SettingsSaveButton />
        </>
    )
}

function listMainProviders(extensions: (Extension & { settings?: { type?: string | null } | null })[]) {
    return listOptionsByName(extensions.filter(({ settings }) => settings?.type === "main"))
}
