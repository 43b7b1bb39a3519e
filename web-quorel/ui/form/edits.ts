import isEqual from "fast-deep-equal"

type Values = { [field: string]: unknown }

/** What the user has changed in a form and the server doesn't have yet, field by field. */
export interface Edits {
    unsaved: Values
    /** On its way to the server. What is changed meanwhile is unsaved again. */
    sent: Values
}

export const NO_EDITS: Edits = { unsaved: {}, sent: {} }

export type SetEdits = (change: (edits: Edits) => Edits) => void

export function listEditedFields({ unsaved, sent }: Edits): string[] {
    return Object.keys({ ...sent, ...unsaved })
}

/** A field that is back at what the server has, or gets, is no edit. */
export function withEdit({ unsaved, sent }: Edits, stored: Values | undefined, field: string, value: unknown): Edits {
    const known = { ...stored, ...sent }
    const others = without(unsaved, [field])
    return { sent, unsaved: isEqual(value, known[field]) ? others : { ...others, [field]: value } }
}

/**
 * Saves some values. When they are refused, they are unsaved again, but for what was changed since. What was changed
 * before, while the values were checked, is unsaved as well: `shown` is what the form has by now.
 */
export async function sendEdits(
    setEdits: SetEdits,
    values: Values,
    save: () => Promise<unknown>,
    shown = values,
): Promise<void> {
    const fields = Object.keys(values)
    const changed = fields.filter((field) => !isEqual(shown[field], values[field]))
    setEdits(({ unsaved, sent }) => ({
        unsaved: { ...without(unsaved, fields), ...Object.fromEntries(changed.map((field) => [field, shown[field]])) },
        sent: { ...sent, ...values },
    }))
    try {
        await save()
        setEdits(({ unsaved, sent }) => ({ unsaved, sent: without(sent, fields) }))
    } catch (error) {
        setEdits(({ unsaved, sent }) => ({ unsaved: { ...values, ...unsaved }, sent: without(sent, fields) }))
        throw error
    }
}

function without(values: Values, fields: string[]): Values {
    return Object.fromEntries(Object.entries(values).filter(([field]) => !fields.includes(field)))
}
