/*
 * Chooses a directory field's icon from its lookup: nothing while loading, a check mark if the
 * directory exists, and an error only where it should exist.
 */
import { CircleCheck, CircleX, FolderPlus } from "lucide-react"
import type { DirectoryInput } from "@/ui/form/directory-input"

interface DirectoryStatusIconProps {
    entry: DirectoryInput
    shouldExist: boolean
    /** Whether an empty field counts as a missing directory. */
    marksEmpty?: boolean
}

export function DirectoryStatusIcon({ entry, shouldExist, marksEmpty = false }: DirectoryStatusIconProps) {
    if (entry.isLoading) return null
    if (entry.exists) return <CircleCheck role="img" aria-label="The directory exists" className="text-green-400" />
    if (!shouldExist) return <FolderPlus aria-hidden="true" />
    // An empty field isn't an error yet, unless the caller asks for it.
    if (!entry.text && !marksEmpty) return null
    return <CircleX role="img" aria-label="The directory does not exist" className="text-red-400" />
}
