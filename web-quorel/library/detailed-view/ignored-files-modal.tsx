import { useAtom } from "jotai"
import { Eye } from "lucide-react"
import { useUpdateLocalFiles } from "@/core/api/localfiles"
import { success } from "@/core/api/success-steps"
import type { LocalFile } from "@/core/records/local-file"
import { FilepathSelector } from "@/entry/files/filepath-selector"
import { Button } from "@/ui/feedback/button"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { useStatePer } from "@/ui/foundation/use-state-per"
import { Drawer } from "@/ui/overlays/drawer"
import { ignoredFilesModalOpenAtom } from "./ignored-files-modal-state"

/** The files that the library leaves out, to take them back in. */
export function IgnoredFilesModal({ files }: { files: LocalFile[] }) {
    const [isOpen, setOpen] = useAtom(ignoredFilesModalOpenAtom)
    const allPaths = files.flatMap(({ path }) => path ?? [])
    const [paths, setPaths] = useStatePer(files, allPaths)
    const { mutate: updateFiles, isPending } = useUpdateLocalFiles(success("Files un-ignored"))

    function unignore() {
        if (paths.length > 0) updateFiles({ paths, action: "unignore" })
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
                        // All that the drawer has room for, so that only the files scroll.
                        className="max-h-[calc(100dvh-12rem)]"
                        allFilepaths={allPaths}
                        filepaths={paths}
                        onFilepathSelected={setPaths}
                    />
                </>
            )}
        </Drawer>
    )
}
