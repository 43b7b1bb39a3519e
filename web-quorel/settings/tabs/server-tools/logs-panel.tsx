import { Copy, FolderOpen, Trash2 } from "lucide-react"
import { useState } from "react"
import { useOpenInExplorer } from "@/core/api/explorer"
import { useCopyLatestLogs, useDeleteLogs, useGetLogFilenames } from "@/core/api/status"
import { pathUtils } from "@/core/browser/file-paths"
import { useServerStatus } from "@/core/state/server-status"
import { Button } from "@/ui/feedback/button"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { Checkbox } from "@/ui/fields/checkbox"
import { Select } from "@/ui/fields/select"
import { VirtualList } from "@/ui/layout/virtual-list"
import { RecordIssueButton } from "../../places"
import { SettingsCard } from "../../settings-card"
import { LogFileViewer } from "./log-file-viewer"

const KINDS = [
    { value: "-", label: "All" },
    { value: "tovarin-", label: "Server" },
    { value: "-scan", label: "Scanner" },
]

export function LogsPanel() {
    const [kind, setKind] = useState("-")
    const [ticked, setTicked] = useState<string[]>([])
    const { data, isLoading } = useGetLogFilenames()
    const { mutate: deleteLogs, isPending } = useDeleteLogs(() => setTicked([]))
    const names = (data ?? []).filter((name) => kind === "-" || name.toLowerCase().includes(kind))
    const chosen = names.filter((name) => ticked.includes(name))
    const areAllChosen = chosen.length === names.length
    return (
        <SettingsCard>
            <LogActions />
            <div className="flex items-end gap-2">
                <Select label="Logs" options={KINDS} value={kind} onValueChange={setKind} fieldClass="max-w-60" />
                {chosen.length > 0 && (
                    <Button
                        intent="alert"
                        leftIcon={<Trash2 />}
                        loading={isPending}
                        onClick={() => deleteLogs({ filenames: chosen })}
                    >
                        Delete selected
                    </Button>
                )}
            </div>
            {isLoading ? (
                <LoadingSpinner />
            ) : names.length === 0 ? (
                <p className="py-4 text-center text-muted text-sm">No logs</p>
            ) : (
                <div>
                    <Checkbox
                        label="Select all"
                        fieldClass="h-9 justify-center"
                        value={areAllChosen || (chosen.length > 0 && "indeterminate")}
                        onValueChange={() => setTicked(areAllChosen ? [] : names)}
                    />
                    <VirtualList items={names} usualRowHeight={36} className="-mx-0.5 max-h-72 px-0.5">
                        {(name) => (
                            <div className="flex h-9 items-center gap-3">
                                <Checkbox
                                    aria-label={`Select ${name}`}
                                    fieldClass="w-fit shrink-0"
                                    value={ticked.includes(name)}
                                    onValueChange={(isTicked) =>
                                        setTicked(
                                            isTicked ? [...ticked, name] : ticked.filter((other) => other !== name),
                                        )
                                    }
                                />
                                <LogFileViewer name={name} />
                            </div>
                        )}
                    </VirtualList>
                </div>
            )}
        </SettingsCard>
    )
}

function LogActions() {
    const dataDir = useServerStatus()?.dataDir
    const { handleCopyLatestLogs } = useCopyLatestLogs()
    const { mutate: openInExplorer } = useOpenInExplorer()
    return (
        <div className="flex flex-wrap gap-2">
            <Button intent="gray-subtle" size="sm" leftIcon={<Copy />} onClick={handleCopyLatestLogs}>
                Copy current server logs
            </Button>
            {dataDir && (
                <Button
                    intent="gray-subtle"
                    size="sm"
                    leftIcon={<FolderOpen />}
                    onClick={() => openInExplorer({ path: pathUtils.joinSafe(dataDir, "logs") })}
                >
                    Open logs directory
                </Button>
            )}
            <RecordIssueButton intent="warning-subtle" />
        </div>
    )
}
