import { Download, Upload } from "lucide-react"
import { useState } from "react"
import { useImportLocalFiles } from "@/core/api/localfiles"
import { getServerBaseUrl } from "@/core/api/server-address"
import { useServerPassword } from "@/core/api/signed-urls"
import { openTab } from "@/core/browser/open-tab"
import { toast } from "@/core/browser/toast"
import { Button } from "@/ui/feedback/button"
import { TextInput } from "@/ui/fields/text-input"
import { Modal } from "@/ui/overlays/modal"

const DUMP = "/api/v1/library/local-files/dump"

/** Exports and imports the server's data about scanned files. */
export function LocalFilesDataSection() {
    const { getHMACTokenQueryParam } = useServerPassword()
    const [path, setPath] = useState("")
    const { mutate: importFiles, isPending } = useImportLocalFiles(() => setPath(""))

    async function exportFiles() {
        try {
            openTab(getServerBaseUrl() + DUMP + (await getHMACTokenQueryParam(DUMP)))
        } catch {
            toast.error("Failed to generate export token")
        }
    }

    return (
        <section className="space-y-3">
            <div>
                <h4 className="font-semibold text-sm">Local files</h4>
                <p className="text-muted text-sm">Scanned local file data.</p>
            </div>
            <div className="flex flex-wrap gap-2">
                <Button
                    intent="gray-subtle"
                    size="sm"
                    leftIcon={<Download />}
                    disabled={isPending}
                    onClick={() => void exportFiles()}
                >
                    Export local file data
                </Button>
                <Modal
                    title="Import local files"
                    trigger={
                        <Button intent="gray-subtle" size="sm" leftIcon={<Upload />} disabled={isPending}>
                            Import local files
                        </Button>
                    }
                >
                    <p className="text-sm">
                        This will overwrite your existing library data, make sure you have a backup.
                    </p>
                    <TextInput
                        label="Data file path"
                        help="The path to the JSON file containing the local file data."
                        value={path}
                        onValueChange={setPath}
                    />
                    <Button
                        rounded
                        className="w-fit"
                        disabled={isPending}
                        onClick={() => path && importFiles({ dataFilePath: path })}
                    >
                        Import
                    </Button>
                </Modal>
            </div>
        </section>
    )
}
