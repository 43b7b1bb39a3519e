import { BookOpen } from "lucide-react"
import { useListMangaProviderExtensions } from "@/core/api/extensions"
import { useServerStatus } from "@/core/state/server-status"
import { NO_CHOICE } from "@/core/state/settings-form"
import { listOptionsByName, withUnavailable } from "@/ui/fields/select-option"
import { Field } from "@/ui/form/field"
import { useWatch } from "@/ui/form/form"
import { SettingsPageHeader } from "../../frame/settings-page-header"
import { SettingsSaveButton } from "../../frame/settings-save-button"
import { SettingsCard } from "../../settings-card"
import { OverwriteMangaSources } from "./overwrite-manga-sources"

export function MangaSettingsPanel() {
    return (
        <>
            <SettingsPageHeader title="Manga" description="Manage your manga library" icon={BookOpen} />
            <SettingsCard>
                <Field.Switch
                    side="right"
                    name="enableManga"
                    label="Enable"
                    help="Read manga series, download chapters and track your progress."
                />
                <Field.Switch
                    side="right"
                    name="mangaAutoUpdateProgress"
                    label="Automatically update progress"
                    help="If enabled, your progress will be automatically updated when you reach the end of a chapter."
                />
            </SettingsCard>
            <ProviderCard />
            <SettingsCard title="Local Provider" description="Read manga series from your local directory.">
                <Field.DirectorySelector
                    name="mangaLocalSourceDirectory"
                    label="Local Source Directory"
                    help="Directory where your manga is stored. This is only used by the local manga provider."
                />
            </SettingsCard>
            <SettingsSaveButton />
        </>
    )
}

function ProviderCard() {
    const { data } = useListMangaProviderExtensions()
    const installed = data ?? []
    const options = [{ value: NO_CHOICE, label: "Auto" }, ...listOptionsByName(installed)]
    const savedId = useServerStatus()?.settings?.manga?.defaultMangaProvider
    const chosenId: string | undefined = useWatch({ name: "defaultMangaProvider" })
    const saved = savedId && savedId === chosenId ? installed.find(({ id }) => id === savedId) : undefined
    return (
        <SettingsCard title="Provider">
            <Field.Select
                name="defaultMangaProvider"
                label="Default Provider"
                help="Provider selected by default when opening a new manga series."
                options={data ? withUnavailable(options, [chosenId ?? ""]) : options}
            />
            {saved && <OverwriteMangaSources provider={saved} installed={installed} />}
        </SettingsCard>
    )
}
