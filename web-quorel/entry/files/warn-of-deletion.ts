/*
 * Builds the warning for a deletion from the number of files.
 */
import { countOf } from "@/ui/foundation/count-of"

export function warnOfDeletion(fileCount: number): string {
    return `${countOf(fileCount, "file")} will be deleted. This action cannot be undone.`
}
