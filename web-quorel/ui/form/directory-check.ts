import type { z } from "zod"
import { lookUpDirectory } from "@/core/api/directory-selector"
import { cleanPath } from "@/ui/form/directory-input"

/** Timeout for looking up a directory, in ms. A sleeping disk takes a while to respond. */
const LONGEST_LOOKUP = 15_000

/**
 * Returns the schema with an additional check: it rejects directories in the named fields that don't exist on the
 * server. Directories in `stored` are accepted without a lookup, because their disk may be asleep.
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

/** Whether the server reports that the directory doesn't exist. False if the lookup fails or takes too long. */
async function isMissing(path: string): Promise<boolean> {
    if (!path) return false
    const silence = new Promise<null>((resolve) => setTimeout(resolve, LONGEST_LOOKUP, null))
    const found = await Promise.race([lookUpDirectory(path).catch(() => null), silence])
    return found !== null && !found.exists
}
