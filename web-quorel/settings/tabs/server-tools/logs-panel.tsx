import { Copy, FolderOpen, Trash2 } from "lucide-react"
import { useState } from "react"
import { useOpenInExplorer } from "@/core/api/explorer"
import { useCopyLatestLogs, useDeleteLogs, useGetLogFilenames } from "@/core/api/status"
import { pathUtils } from "@/core/browser/file-paths"
import { useServerStatus } from "@/core/state/server-status"
import { Button } from "@/ui/feedback/button"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { RequestContent } from "@/ui/feedback/request-content"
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
    const request = useGetLogFilenames()
    const { mutate: deleteLogs, isPending } = useDeleteLogs()
    const names = (request.data ?? []).filter((name) => kind === "-" || name.toLowerCase().includes(kind))
    const chosen = names.filter((name) => ticked.includes(name))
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
                        onClick={() => deleteLogs({ filenames: chosen }, { onSuccess: () => setTicked([]) })}
                    >
                        Delete selected
                    </Button>
                )}
            </div>
            <RequestContent
                request={request}
                placeholder={<LoadingSpinner />}
                title="The logs could not be loaded"
                className="my-4"
            >
                {() =>
                    names.length === 0 ? (
                        <p className="py-4 text-center text-muted text-sm">No logs</p>
                    ) : (
                        // The key returns the list to its top when the user selects another kind.
                        <LogList key={kind} names={names} ticked={ticked} onTickedChange={setTicked} />
                    )
                }
            </RequestContent>
        </SettingsCard>
    )
}

interface LogListProps {
    names: string[]
    /** Names of the selected logs, including those that the filter hides. */
    ticked: string[]
    onTickedChange: (ticked: string[]) => void
}

function LogList({ names, ticked, onTickedChange }: LogListProps) {
    const areAllTicked = names.every((name) => ticked.includes(name))
    const isAnyTicked = names.some((name) => ticked.includes(name))
    const hiddenTicked = ticked.filter((name) => !names.includes(name))
    return (
        <div>
            <Checkbox
                label="Select all"
                fieldClass="h-9 justify-center"
                value={areAllTicked || (isAnyTicked && "indeterminate")}
                onValueChange={() => onTickedChange(areAllTicked ? hiddenTicked : [...hiddenTicked, ...names])}
            />
            <VirtualList items={names} usualRowHeight={36} className="-mx-0.5 max-h-72 px-0.5">
                {(name) => (
                    <div className="flex h-9 items-center gap-3">
                        <Checkbox
                            aria-label={`Select ${name}`}
                            fieldClass="w-fit shrink-0"
                            value={ticked.includes(name)}
                            onValueChange={(isTicked) =>
                                onTickedChange(isTicked ? [...ticked, name] : ticked.filter((other) => other !== name))
                            }
                        />
                        <LogFileViewer name={name} />
                    </div>
                )}
            </VirtualList>
        </div>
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
