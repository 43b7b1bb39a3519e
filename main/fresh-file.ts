import { renameSync } from "node:fs"

/** What Windows says while another program, as a virus scanner, holds a file. */
const HELD = ["EPERM", "EACCES", "EBUSY"]
const PATIENCE = 1000

/**
 * Renames a file that was just written, which a virus scanner may hold for a moment. Synchronous, for a process that may
 * be about to end.
 */
export function renameFreshFile(from: string, to: string) {
    const end = Date.now() + PATIENCE
    for (;;) {
        try {
            return renameSync(from, to)
        } catch (error) {
            if (!HELD.includes((error as NodeJS.ErrnoException).code ?? "") || Date.now() > end) throw error
        }
    }
}
