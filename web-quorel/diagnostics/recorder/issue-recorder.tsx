import { useAtom } from "jotai"
import { Bug, Circle, X } from "lucide-react"
import { useEffect, useRef, useState } from "react"
import { usePathname } from "@/core/navigation/router"
import { Button, IconButton } from "@/ui/feedback/button"
import { Checkbox } from "@/ui/fields/checkbox"
import { cn } from "@/ui/foundation/class-names"
import { issueRecorderOpenAtom, issueRecorderRecordingAtom } from "./issue-recorder-state"
import { RECORDER_UI_CLASS } from "./recorded-logs"
import { RecordingPanel } from "./recording-panel"
import { useFocusBesideDialogs } from "./use-focus-beside-dialogs"
import { useIssueReport } from "./use-issue-report"

/** A panel that lets the user record an issue and save the recording as a report. */
export function IssueRecorder() {
    const [isOpen, setOpen] = useAtom(issueRecorderOpenAtom)
    const [isRecording, setRecording] = useAtom(issueRecorderRecordingAtom)
    const [withScanLogs, setWithScanLogs] = useState(false)
    const lastPathname = useRef(usePathname())
    const { saveReport, isSaving } = useIssueReport()
    const panel = useRef<HTMLElement>(null)
    useFocusBesideDialogs(panel)

    useEffect(() => {
        if (!isOpen) setRecording(false)
    }, [isOpen, setRecording])

    if (!isOpen) return null
    return (
        <section
            ref={panel}
            data-issue-recorder
            aria-label="Issue Recorder"
            className={cn(
                RECORDER_UI_CLASS,
                "surface-float pointer-events-auto fixed bottom-(--lower-edge) left-4 z-recorder mb-4 w-80 lg:left-24 max-w-[calc(100vw-2rem)] space-y-3 rounded-xl p-4",
                // Above the player's controls.
                "over-film:mb-28",
            )}
        >
            {isRecording ? (
                <RecordingPanel
                    isAnimeLibraryIssue={withScanLogs}
                    lastPathname={lastPathname}
                    isSaving={isSaving}
                    onSave={(recording) => {
                        setRecording(false)
                        void saveReport(recording)
                    }}
                    onCancel={() => setRecording(false)}
                />
            ) : (
                <>
                    <header className="flex items-center gap-2">
                        <Bug aria-hidden="true" className="size-4 text-muted" />
                        <h2 className="font-semibold text-sm">Issue Recorder</h2>
                        <IconButton
                            intent="gray-basic"
                            size="xs"
                            icon={<X />}
                            aria-label="Close"
                            className="ml-auto"
                            onClick={() => setOpen(false)}
                        />
                    </header>
                    <Checkbox
                        label="Include library scanner logs"
                        value={withScanLogs}
                        onValueChange={(isTicked) => setWithScanLogs(isTicked === true)}
                    />
                    <Button
                        intent="white"
                        size="sm"
                        loading={isSaving}
                        leftIcon={<Circle className="fill-red-500 text-red-500 motion-safe:animate-pulse" />}
                        className="w-full"
                        onClick={() => setRecording(true)}
                    >
                        {isSaving ? "Saving..." : "Start Recording"}
                    </Button>
                </>
            )}
        </section>
    )
}
