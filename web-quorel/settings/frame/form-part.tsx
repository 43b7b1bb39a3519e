import { type ReactNode, useCallback, useContext } from "react"
import { listEditedFields } from "@/ui/form/edits"
import { FieldListenerContext } from "@/ui/form/form-binding"
import { SettingsFormContext, useSettingsEdits } from "./settings-edits"
import { UnsavedMark } from "./unsaved-mark"

interface FormPartProps {
    /** Unique within the form. */
    part: string
    children: ReactNode
}

/** Where each field was drawn. One that was edited was drawn before, though its part may be closed by now. */
const partsOfFields = new Map<string, string>()

/** Around the fields of a part that can be closed. */
export function FormPart({ part, children }: FormPartProps) {
    const form = useContext(SettingsFormContext)
    const noteField = useCallback((field: string) => partsOfFields.set(`${form}/${field}`, part), [form, part])
    return <FieldListenerContext value={noteField}>{children}</FieldListenerContext>
}

/** In the title of the part, which is there also while it is closed. */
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
