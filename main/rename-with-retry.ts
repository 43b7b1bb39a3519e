import { renameSync } from "node:fs"

/** Error codes on Windows for a file that another program, such as a virus scanner, has open. */
const HELD = ["EPERM", "EACCES", "EBUSY"]
const PATIENCE = 1000

/**
 * Renames a file that was just written. Retries for up to a second, because a virus scanner may have the file open.
 * Synchronous, because the process may be about to exit.
 */
export function renameWithRetry(from: string, to: string) {
    const end = Date.now() + PATIENCE
    for (;;) {
        try {
            return renameSync(from, to)
        } catch (error) {
            if (!HELD.includes((error as NodeJS.ErrnoException).code ?? "") || Date.now() > end) throw error
        }
    }
}
