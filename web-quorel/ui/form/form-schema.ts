import type { DefaultValues } from "react-hook-form"
import { z } from "zod"

const ADDRESS_REFUSAL = "Invalid address"
const PHONE_REFUSAL = "Invalid phone number"

export const SCHEMA_PRESETS = {
    name: z.string().min(2).trim(),
    select: z.string().min(1),
    checkboxGroup: z.array(z.string()),
    multiSelect: z.array(z.string()),
    autocomplete: z.object({ label: z.string(), value: z.string().nullable() }),
    /** Rejects text that matches no option, because the `value` of such text is null. */
    validAddress: z.object({ label: z.string(), value: z.string(ADDRESS_REFUSAL) }, ADDRESS_REFUSAL),
    time: z.object({ hour: z.number().min(0).max(23), minute: z.number().min(0).max(59) }),
    phone: z.string(PHONE_REFUSAL).min(10, PHONE_REFUSAL),
    files: z.array(z.file("Expected a file")),
    filesOrEmpty: z.array(z.file("Expected a file")).min(0),
    dateRangePicker: z.object({ from: z.date(), to: z.date() }),
    datePicker: z.date(),
}

interface SchemaTools {
    z: typeof z
    presets: typeof SCHEMA_PRESETS
}

export function buildFormSchema<Schema extends z.ZodObject>(build: (tools: SchemaTools) => Schema): Schema {
    return build({ z, presets: SCHEMA_PRESETS })
}

/**
 * Returns the initial values of a form: the given ones, and otherwise the schema's defaults. Ignores defaults inside
 * another type, such as `z.string().default("").optional()`.
 */
export function withSchemaDefaults<Schema extends z.ZodObject>(
    schema: Schema,
    given?: DefaultValues<z.input<Schema>>,
): DefaultValues<z.input<Schema>> | undefined {
    const defaults = Object.entries(schema.shape).map(([name, member]) => [
        name,
        member instanceof z.ZodDefault ? member.def.defaultValue : undefined,
    ])
    const values = { ...Object.fromEntries(defaults), ...given }
    return Object.keys(values).length > 0 ? values : undefined
}
