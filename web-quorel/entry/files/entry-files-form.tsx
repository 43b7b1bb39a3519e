import { useState } from "react"
import { useLibraryFileUrl } from "@/core/api/library-file-urls"
import { useDeleteLocalFiles, useUpdateLocalFiles } from "@/core/api/localfiles"
import { pathUtils } from "@/core/browser/file-paths"
import { openTab } from "@/core/browser/open-tab"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { Button, type ButtonProps } from "@/ui/feedback/button"
import { Separator } from "@/ui/layout/separator"
import { ConfirmationDialog, useConfirmationDialog } from "@/ui/overlays/confirmation-dialog"
import { SubjectNames } from "@/ui/overlays/subject-names"
import { describeDeletion } from "./describe-deletion"
import type { EntryFileAction } from "./entry-file-dialog-state"
import { FilepathSelector } from "./filepath-selector"

interface Look {
    name: string
    intent: ButtonProps["intent"]
    /** If undefined, the action runs without confirmation. */
    question?: { title: string; describe?: (fileCount: number) => string }
}

const LOOKS: Record<EntryFileAction, Look> = {
    download: { name: "Download", intent: "white" },
    unmatch: { name: "Unmatch", intent: "warning", question: { title: "Unmatch files" } },
    delete: {
        name: "Delete",
        intent: "alert",
        question: { title: "Delete files", describe: describeDeletion },
    },
}

export interface EntryFilesFormProps {
    entry: AnimeEntry
    action: EntryFileAction
    onDone: () => void
}

/**
 * A form for downloading, unmatching or deleting an anime's files. Files that are added to the anime while the form is
 * open aren't selected, so that they aren't deleted by accident.
 */
export function EntryFilesForm({ entry, action, onDone }: EntryFilesFormProps) {
    const allPaths = entry.localFiles?.flatMap(({ path }) => path ?? []) ?? []
    const [ticked, setTicked] = useState(action === "download" ? [] : allPaths)
    // Ignore selected files that no longer belong to the anime, because they aren't displayed.
    const paths = ticked.filter((path) => allPaths.includes(path))
    const openDownloads = useOpenDownloads()
    const unmatching = useUpdateLocalFiles()
    const deletion = useDeleteLocalFiles()
    const isBusy = unmatching.isPending || deletion.isPending

    const runs: Record<EntryFileAction, () => void> = {
        download: () => void openDownloads(paths).then(onDone),
        unmatch: () => unmatching.mutate({ paths, action: "unmatch" }, { onSuccess: onDone }),
        delete: () => deletion.mutate({ paths }, { onSuccess: onDone }),
    }
    const { name, intent, question } = LOOKS[action]
    const confirmation = useConfirmationDialog({
        title: question?.title,
        description: question?.describe?.(paths.length),
        subject: <SubjectNames names={paths.map((path) => pathUtils.basename(path))} />,
        onConfirm: () => {
            // The files may have been removed from the anime while the confirmation was open.
            if (paths.length > 0) runs[action]()
        },
    })

    return (
        <div className="space-y-4">
            {action === "download" && (
                <>
                    <p className="text-muted-highlight text-sm">
                        Tovarin will open a new tab for each file you download. Make sure your browser allows popups.
                    </p>
                    <Separator />
                </>
            )}
            <FilepathSelector
                className="max-h-96"
                filepaths={paths}
                allFilepaths={allPaths}
                onFilepathSelected={setTicked}
                showFullPath
            />
            <div className="flex justify-end gap-2">
                {question && (
                    <Button intent="white-subtle" disabled={isBusy} onClick={onDone}>
                        Cancel
                    </Button>
                )}
                <Button
                    intent={intent}
                    loading={isBusy}
                    disabled={!!question && paths.length === 0}
                    onClick={question ? confirmation.open : runs[action]}
                >
                    {name}
                </Button>
            </div>
            <ConfirmationDialog {...confirmation} />
        </div>
    )
}

/** Returns a function that opens a tab for each file, in order. */
function useOpenDownloads() {
    const getLibraryFileUrl = useLibraryFileUrl()
    return async (paths: string[]) => {
        for (const path of paths) openTab(await getLibraryFileUrl({ path }))
    }
}
