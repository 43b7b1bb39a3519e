import { Folder } from "lucide-react"
import { Field } from "@/ui/form/field"
import { useFormContext } from "@/ui/form/form"
import { SettingsPageHeader } from "../../frame/settings-page-header"
import { SettingsSaveButton } from "../../frame/settings-save-button"
import { SettingsCard } from "../../settings-card"
import { SettingsSections } from "../settings-sections"
import { AdvancedLibrarySettings } from "./advanced-library-settings"

export function LocalAnimeLibraryPanel() {
    const { getValues } = useFormContext()
    return (
        <>
            <SettingsPageHeader
                title="Local Anime Library"
                description="Manage your local anime library"
                icon={Folder}
            />
            <SettingsCard title="Local library">
                <Field.DirectorySelector
                    name="libraryPath"
                    label="Library directory"
                    help="Path of the directory where your media files are located. (Keep the casing consistent)"
                    shouldExist
                />
                <Field.MultiDirectorySelector
                    name="libraryPaths"
                    label="Additional library directories"
                    help="Include additional directory paths if your library is spread across multiple locations."
                    shouldExist
                />
            </SettingsCard>
            <SettingsCard title="Scanning">
                <Field.Switch
                    side="right"
                    name="autoScan"
                    label="Automatically refresh library"
                    moreHelp="When adding batches, not all files are guaranteed to be picked up."
                />
                <Field.Switch side="right" name="refreshLibraryOnStart" label="Refresh library on startup" />
            </SettingsCard>
            <SettingsSections
                initial={getValues("scannerUseLegacyMatching") ? "advanced" : undefined}
                sections={[
                    {
                        value: "advanced",
                        title: "Advanced",
                        content: <AdvancedLibrarySettings />,
                        marker: { "data-settings-anime-library": "advanced-accordion-trigger" },
                    },
                ]}
            />
            <SettingsSaveButton />
        </>
    )
}
