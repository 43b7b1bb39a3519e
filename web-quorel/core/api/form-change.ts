import { pickChanges } from "./record-change"

export interface FormChange<Stored> {
    /** The form's initial values. */
    before: Partial<Stored>
    /** All current values of the form. */
    after: Stored
}

/** Merges a form's changes into the stored record. Members that the record lacks are taken from the form. */
export function mergeFormChange<Stored extends object>(
    stored: Partial<Stored> | null | undefined,
    { before, after }: FormChange<Stored>,
): Stored {
    return { ...after, ...stored, ...pickChanges(before, after) }
}
