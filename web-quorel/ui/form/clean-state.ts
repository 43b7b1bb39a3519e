import isEqual from "fast-deep-equal"
import type { DefaultValues, FieldValues, Path, PathValue, UseFormReturn } from "react-hook-form"

/** What the user has changed: the values that aren't the form's clean ones. */
export function getEdits<Values extends FieldValues, Output>({
    control,
    getValues,
}: UseFormReturn<Values, unknown, Output>): Partial<Values> {
    const clean = control._defaultValues as Partial<Values>
    const edits = Object.entries(getValues()).filter(([name, value]) => !isEqual(value, clean[name]))
    return Object.fromEntries(edits) as Partial<Values>
}

/** What was saved elsewhere shows up, too. What was edited here stays, as unsaved. */
export function showStoredValues<Values extends FieldValues, Output>(
    form: UseFormReturn<Values, unknown, Output>,
    stored: DefaultValues<Values>,
): void {
    const edits = getEdits(form)
    const shown = form.getValues()
    for (const [name, value] of Object.entries(stored)) {
        if (!(name in edits) && !isEqual(value, shown[name]))
            form.setValue(name as Path<Values>, value as PathValue<Values, Path<Values>>)
    }
    form.resetDefaultValues(stored)
}
