import isEqual from "fast-deep-equal"
import type { SendOutcome } from "@/ui/form/form"

type Values = { [field: string]: unknown }

/** Changes to a form's fields that the server hasn't stored yet, keyed by field name. */
export interface Edits {
    unsaved: Values
    /** Values that are being saved. Fields that change in the meantime are also in `unsaved`. */
    sent: Values
}

export const NO_EDITS: Edits = { unsaved: {}, sent: {} }

export type SetEdits = (change: (edits: Edits) => Edits) => void

export function listEditedFields({ unsaved, sent }: Edits): string[] {
    return Object.keys({ ...sent, ...unsaved })
}

/**
 * Adds an edit. If the value equals the one that is being saved (or, if none is being saved, the stored one), removes
 * the field's edit instead.
 */
export function withEdit({ unsaved, sent }: Edits, stored: Values | undefined, field: string, value: unknown): Edits {
    const known = { ...stored, ...sent }
    const others = without(unsaved, [field])
    return { sent, unsaved: isEqual(value, known[field]) ? others : { ...others, [field]: value } }
}

/**
 * Marks values as being saved, and returns a function to call with the outcome. If saving fails, these values become
 * unsaved again, except in fields that were changed since.
 */
export function startSending(setEdits: SetEdits, values: Values, stored: Values = {}): (outcome: SendOutcome) => void {
    const fields = Object.keys(values)
    setEdits(({ unsaved, sent }) => ({ unsaved: without(unsaved, fields), sent: { ...sent, ...values } }))

    return (outcome) =>
        setEdits(({ unsaved, sent }) => {
            // Skip fields that have been sent again with another value.
            const settled = fields.filter((field) => sent[field] === values[field])
            const others = without(sent, settled)
            if (outcome === "taken") return { unsaved, sent: others }

            const returned = { ...without(sent, Object.keys(others)), ...unsaved }
            // After a failed request, values that equal the stored ones are still edits, because the server may have
            // saved a part of the request.
            const unchanged = fields.filter((field) => outcome === "unsent" && isEqual(returned[field], stored[field]))
            return { unsaved: without(returned, unchanged), sent: others }
        })
}

/** Saves only the given values, regardless of other edits in the form. */
export async function sendEdits(setEdits: SetEdits, values: Values, save: () => Promise<unknown>): Promise<void> {
    const settle = startSending(setEdits, values)
    try {
        await save()
        settle("taken")
    } catch (error) {
        settle("refused")
        throw error
    }
}

function without(values: Values, fields: string[]): Values {
    return Object.fromEntries(Object.entries(values).filter(([field]) => !fields.includes(field)))
}
