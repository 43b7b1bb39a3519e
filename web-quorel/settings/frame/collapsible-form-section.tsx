import { type ReactNode, useCallback, useContext } from "react"
import { listEditedFields } from "@/ui/form/edits"
import { FieldMountContext } from "@/ui/form/form-binding"
import { SettingsFormContext, useSettingsEdits } from "./settings-edits"
import { UnsavedMark } from "./unsaved-mark"

interface FormPartProps {
    /** An ID that is unique within the form. */
    part: string
    children: ReactNode
}

/** Maps each field to the part of the form that contains it. Fields remain in the map when their part is collapsed. */
const partsOfFields = new Map<string, string>()

/** Wraps the fields of one part of a form, so that the part's `FormPartTitle` can mark unsaved changes. */
export function CollapsibleFormSection({ part, children }: FormPartProps) {
    const form = useContext(SettingsFormContext)
    const noteField = useCallback((field: string) => partsOfFields.set(`${form}/${field}`, part), [form, part])
    return <FieldMountContext value={noteField}>{children}</FieldMountContext>
}

/** The title of one part of a form. Marks unsaved changes even while the part's fields are hidden. */
export function FormPartTitle({ part, children }: FormPartProps) {
    const form = useContext(SettingsFormContext)
    const [edits] = useSettingsEdits()
    const isEdited = listEditedFields(edits).some((field) => partsOfFields.get(`${form}/${field}`) === part)
    return (
        <span className="flex items-center gap-2">
            {children}
            {isEdited && <UnsavedMark />}
        </span>
    )
}
