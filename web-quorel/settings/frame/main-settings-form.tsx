import type { ReactNode } from "react"
import { useSaveSettings } from "@/core/api/settings"
import { useSaveThemeWithSettings } from "@/core/api/theme"
import type { ServerStatus } from "@/core/records/server-status"
import { buildSettingsFormDefaults } from "@/core/state/settings-form"
import { settingsFormSchema } from "@/core/state/settings-form-schema"
import { SettingsForm } from "./settings-form"
import { submitSettingsForm } from "./submit-settings-form"

interface MainSettingsFormProps {
    tab: string
    status: ServerStatus
    children: ReactNode
}

/** Wraps the fields of a tab that edits the server's settings. */
export function MainSettingsForm({ tab, status, children }: MainSettingsFormProps) {
    const { mutateAsync: saveSettings } = useSaveSettings()
    const { mutateAsync: saveTheme } = useSaveThemeWithSettings()
    return (
        <SettingsForm
            name={tab}
            schema={settingsFormSchema}
            existingDirectories={["libraryPath", "libraryPaths"]}
            stored={buildSettingsFormDefaults(status)}
            save={(change) => submitSettingsForm(change, { saveSettings, saveTheme })}
        >
            {children}
        </SettingsForm>
    )
}
