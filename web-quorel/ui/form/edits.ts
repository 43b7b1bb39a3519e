import isEqual from "fast-deep-equal"
import type { SendOutcome } from "@/ui/form/form"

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
 * Marks values as on their way to the server, and returns what to call once that is over. What the server hasn't taken
 * is unsaved again, but for what was changed since.
 */
export function startSending(setEdits: SetEdits, values: Values, stored: Values = {}): (outcome: SendOutcome) => void {
    const fields = Object.keys(values)
    setEdits(({ unsaved, sent }) => ({ unsaved: without(unsaved, fields), sent: { ...sent, ...values } }))

    return (outcome) =>
        setEdits(({ unsaved, sent }) => {
            // A field may have been sent again since.
            const settled = fields.filter((field) => sent[field] === values[field])
            const others = without(sent, settled)
            if (outcome === "taken") return { unsaved, sent: others }

            const returned = { ...without(sent, Object.keys(others)), ...unsaved }
            // A refused request may have got there in part: what was stored before is an edit then.
            const unchanged = fields.filter((field) => outcome === "unsent" && isEqual(returned[field], stored[field]))
            return { unsaved: without(returned, unchanged), sent: others }
        })
}

/** Saves some values, whatever the form around them holds. */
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
