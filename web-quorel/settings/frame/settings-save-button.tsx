/*
 * Submits the surrounding settings form. The button pulses while the tab has unsaved edits, and
 * shows that it is loading for as long as the stored edits count as being saved.
 */
import { Save } from "lucide-react"
import { listEditedFields } from "@/ui/form/edits"
import { Field } from "@/ui/form/field"
import { cn } from "@/ui/foundation/class-names"
import { isBeingSaved, useSettingsEdits } from "./settings-edits"

export function SettingsSaveButton() {
    const [edits] = useSettingsEdits()
    return (
        <Field.Submit
            role="save"
            intent="white"
            rounded
            leftIcon={<Save />}
            loading={isBeingSaved(edits)}
            className={cn(listEditedFields(edits).length > 0 && "motion-safe:animate-pulse")}
        >
            Save
        </Field.Submit>
    )
}
