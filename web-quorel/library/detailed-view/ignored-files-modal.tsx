import { useAtom } from "jotai"
import { Eye } from "lucide-react"
import { useState } from "react"
import { useUpdateLocalFiles } from "@/core/api/localfiles"
import { success } from "@/core/api/success-steps"
import type { LocalFile } from "@/core/records/local-file"
import { FilepathSelector } from "@/entry/files/filepath-selector"
import { Button } from "@/ui/feedback/button"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { Drawer } from "@/ui/overlays/drawer"
import { ignoredFilesModalOpenAtom } from "./ignored-files-modal-state"

interface Choice {
    ticked: ReadonlySet<string>
    /** True once the server has un-ignored these files. They may still be listed for a moment. */
    isDone?: boolean
}

/** Lists the files that the library ignores, and lets the user un-ignore them. */
export function IgnoredFilesModal({ files }: { files: LocalFile[] }) {
    const [isOpen, setOpen] = useAtom(ignoredFilesModalOpenAtom)
    const allPaths = files.flatMap(({ path }) => path ?? [])
    // If undefined, all files are selected, including new ones.
    const [choice, setChoice] = useState<Choice>()
    const paths = choice ? allPaths.filter((path) => choice.ticked.has(path)) : allPaths
    if (choice?.isDone && paths.length === 0) setChoice(undefined)
    const { mutate: updateFiles, isPending } = useUpdateLocalFiles(success("Files un-ignored"))

    function unignore() {
        if (paths.length === 0) return
        updateFiles(
            { paths, action: "unignore" },
            { onSuccess: () => setChoice({ ticked: new Set(paths), isDone: true }) },
        )
    }
    return (
        <Drawer title="Ignored files" size="xl" open={isOpen} onOpenChange={setOpen}>
            {files.length === 0 ? (
                <LuffyError title="">No ignored files</LuffyError>
            ) : (
                <>
                    <div className="flex justify-end">
                        <Button
                            intent="primary-subtle"
                            size="sm"
                            rounded
                            leftIcon={<Eye />}
                            loading={isPending}
                            onClick={unignore}
                        >
                            Un-ignore selection
                        </Button>
                    </div>
                    <FilepathSelector
                        // Fit the selector into the drawer, so that only the file list scrolls.
                        className="max-h-[calc(100dvh-12rem)]"
                        allFilepaths={allPaths}
                        filepaths={paths}
                        onFilepathSelected={(selected) => setChoice({ ticked: new Set(selected) })}
                    />
                </>
            )}
        </Drawer>
    )
}
