import type { ReactNode } from "react"
import { useSaveSettings } from "@/core/api/settings"
import { loadStatus } from "@/core/api/status"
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

/** The server's settings, of which the tab shows a part. */
export function MainSettingsForm({ tab, status, children }: MainSettingsFormProps) {
    const { mutateAsync: saveSettings } = useSaveSettings()
    const { mutateAsync: saveTheme } = useSaveThemeWithSettings()
    return (
        <SettingsForm
            name={tab}
            schema={settingsFormSchema}
            existingDirectories={["libraryPath", "libraryPaths"]}
            record={status}
            load={loadStatus}
            show={buildSettingsFormDefaults}
            save={(values, current) => submitSettingsForm(values, current, { saveSettings, saveTheme })}
        >
            {children}
        </SettingsForm>
    )
}
