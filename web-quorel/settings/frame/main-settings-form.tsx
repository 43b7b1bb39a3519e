import { type ReactNode, useEffect, useRef } from "react"
import { useSaveSettings } from "@/core/api/settings"
import { useSaveThemeWithSettings } from "@/core/api/theme"
import type { ServerStatus } from "@/core/records/server-status"
import { buildSettingsFormDefaults } from "@/core/state/settings-form"
import { settingsFormSchema } from "@/core/state/settings-form-schema"
import { showStoredValues } from "@/ui/form/clean-state"
import { Form, type FormMethods } from "@/ui/form/form"
import { withSchemaDefaults } from "@/ui/form/form-schema"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { markAsSaved } from "./clean-state"
import { tellOfHiddenError } from "./hidden-error"
import { submitSettingsForm } from "./submit-settings-form"
import { UnsavedChangesBar } from "./unsaved-changes-bar"

interface MainSettingsFormProps {
    status: ServerStatus
    children: ReactNode
}

/** The server's settings as one form, of which each tab shows a part. */
export function MainSettingsForm({ status, children }: MainSettingsFormProps) {
    const { mutateAsync: saveSettings } = useSaveSettings()
    const { mutateAsync: saveTheme } = useSaveThemeWithSettings()
    const form = useRef<FormMethods<typeof settingsFormSchema>>(null)
    useNewerSettings(status, () => {
        const stored = withSchemaDefaults(settingsFormSchema, buildSettingsFormDefaults(status))
        if (form.current && stored) showStoredValues(form.current, stored)
    })
    return (
        <Form
            schema={settingsFormSchema}
            defaultValues={buildSettingsFormDefaults(status)}
            mRef={form}
            stackClass="space-y-8"
            onError={tellOfHiddenError}
            onSubmit={(values) =>
                submitSettingsForm(values, status, {
                    saveSettings,
                    saveTheme,
                    markAsSaved: () => form.current && markAsSaved(form.current, values),
                })
            }
        >
            <UnsavedChangesBar />
            {children}
        </Form>
    )
}

/** Runs when the server has other settings than those that were shown at first. */
function useNewerSettings({ settings, themeSettings }: ServerStatus, show: () => void): void {
    const date = `${settings?.updatedAt}:${themeSettings?.updatedAt}`
    const shownDate = useRef(date)
    const showSettings = useLatestCallback(show)
    useEffect(() => {
        if (shownDate.current === date) return
        shownDate.current = date
        showSettings()
    }, [date, showSettings])
}
