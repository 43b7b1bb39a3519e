import { useAtomValue } from "jotai"
import { Eye, EyeOff, FileSearch, Link2Off, Trash2 } from "lucide-react"
import { useState } from "react"
import { Button } from "@/ui/feedback/button"
import { countOf } from "@/ui/foundation/count-of"
import { useExplorer } from "./explorer-context"
import { libraryExplorerSelectedPathsAtom, libraryExplorerSelectionModeAtom } from "./explorer-state"
import { pathsOf } from "./explorer-tree"
import { LibraryExplorerSelectionDeleteDialog } from "./library-explorer-selection-delete-dialog"

/** Buttons for the selected files. */
export function LibraryExplorerActionsBar() {
    const isSelecting = useAtomValue(libraryExplorerSelectionModeAtom)
    const selectedPaths = useAtomValue(libraryExplorerSelectedPathsAtom)
    const { fileNodes, isUpdating, updateFiles, matchFiles } = useExplorer()
    const [isDeleting, setIsDeleting] = useState(false)

    const files = isSelecting ? fileNodes.filter(({ path }) => selectedPaths.has(path ?? "")) : []
    const count = countOf(files.length, "file")
    const hasMatched = files.some(({ localFile }) => localFile?.mediaId)
    const canIgnore = files.some(({ localFile }) => localFile && !localFile.ignored)
    const areAllIgnored = files.every(({ localFile }) => localFile?.ignored)

    return (
        <>
            {files.length > 0 && (
                <div className="flex flex-wrap items-center gap-2">
                    {hasMatched ? (
                        <Button
                            size="sm"
                            intent="warning-subtle"
                            leftIcon={<Link2Off />}
                            disabled={isUpdating}
                            onClick={() => updateFiles(files, "unmatch")}
                        >
                            Unmatch {count}
                        </Button>
                    ) : (
                        <Button
                            size="sm"
                            intent="success-subtle"
                            leftIcon={<FileSearch />}
                            disabled={isUpdating}
                            onClick={() => matchFiles([files])}
                        >
                            Match {count}
                        </Button>
                    )}
                    {(canIgnore || areAllIgnored) && (
                        <Button
                            size="sm"
                            intent="gray-subtle"
                            leftIcon={canIgnore ? <EyeOff /> : <Eye />}
                            disabled={isUpdating}
                            onClick={() => updateFiles(files, canIgnore ? "ignore" : "unignore")}
                        >
                            {canIgnore ? "Ignore" : "Un-ignore"} {count}
                        </Button>
                    )}
                    <Button size="sm" intent="alert-subtle" leftIcon={<Trash2 />} onClick={() => setIsDeleting(true)}>
                        Delete {count}
                    </Button>
                </div>
            )}
            <LibraryExplorerSelectionDeleteDialog
                open={isDeleting}
                onOpenChange={setIsDeleting}
                selectedPaths={pathsOf(files)}
            />
        </>
    )
}
