import type { z } from "zod"
import { lookUpDirectory } from "@/core/api/directory-selector"
import { cleanPath } from "@/ui/form/directory-entry"

/** Without an answer until then, the server can't tell. A sleeping disk may take its time. */
const LONGEST_LOOKUP = 15_000

/**
 * A schema for forms that are sent: it asks the server for the directories in the named fields, and refuses those that
 * don't exist. The ones in `stored` stay allowed, since their disk may be asleep.
 */
export function withExistingDirectories<Schema extends z.ZodObject>(
    schema: Schema,
    names: (keyof z.input<Schema> & string)[],
    stored: { [name: string]: unknown } = {},
): Schema {
    const storedPaths = new Set(names.flatMap((name) => listPaths(stored[name])))

    async function refuseMissing(value: unknown, { addIssue }: z.RefinementCtx): Promise<void> {
        const paths = listPaths(value)
        const areMissing = await Promise.all(paths.map((path) => !storedPaths.has(path) && isMissing(path)))
        for (const [index, path] of paths.entries()) {
            if (!areMissing[index]) continue
            addIssue({ code: "custom", message: `${path} does not exist`, path: Array.isArray(value) ? [index] : [] })
        }
    }

    const members = names.map((name) => [name, (schema.shape[name] as z.ZodType).superRefine(refuseMissing)])
    return schema.extend(Object.fromEntries(members)) as unknown as Schema
}

function listPaths(value: unknown): string[] {
    return [value].flat().map((path) => cleanPath(path as string | undefined))
}

/** Where the server can't tell, the path isn't refused: the request that sends the form tells of an outage. */
async function isMissing(path: string): Promise<boolean> {
    if (!path) return false
    const silence = new Promise<null>((resolve) => setTimeout(resolve, LONGEST_LOOKUP, null))
    const found = await Promise.race([lookUpDirectory(path).catch(() => null), silence])
    return found !== null && !found.exists
}
