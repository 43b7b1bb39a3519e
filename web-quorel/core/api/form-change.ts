import { pickChanges } from "./record-change"

export interface FormChange<Stored> {
    /** What the form began with. */
    before: Partial<Stored>
    /** All that it shows now. */
    after: Stored
}

/** Lays a form's changes over what is stored. What that lacks is as the form shows it. */
export function layFormOver<Stored extends object>(
    stored: Partial<Stored> | null | undefined,
    { before, after }: FormChange<Stored>,
): Stored {
    return { ...after, ...stored, ...pickChanges(before, after) }
}
