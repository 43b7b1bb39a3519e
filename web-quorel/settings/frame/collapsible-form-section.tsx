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

/**
 * The part that contains each field, stored when the field renders. This includes every edited field, even if its part
 * is closed, because it must have been rendered before.
 */
const partsOfFields = new Map<string, string>()

/** Wraps the fields of a collapsible part, so that `FormPartTitle` can mark unsaved changes. */
export function CollapsibleFormSection({ part, children }: FormPartProps) {
    const form = useContext(SettingsFormContext)
    const noteField = useCallback((field: string) => partsOfFields.set(`${form}/${field}`, part), [form, part])
    return <FieldMountContext value={noteField}>{children}</FieldMountContext>
}

/** The title of a collapsible part. It marks unsaved changes even while the part is closed. */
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
