import { type ReactNode, useRef } from "react"
import { useSaveSettings } from "@/core/api/settings"
import { useSaveThemeWithSettings } from "@/core/api/theme"
import type { ServerStatus } from "@/core/records/server-status"
import { buildSettingsFormDefaults } from "@/core/state/settings-form"
import { settingsFormSchema } from "@/core/state/settings-form-schema"
import { Form, type FormMethods } from "@/ui/form/form"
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
                    markAsSaved: () => form.current?.reset(form.current.getValues()),
                })
            }
        >
            <UnsavedChangesBar />
            {children}
        </Form>
    )
}
