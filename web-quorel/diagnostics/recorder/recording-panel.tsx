import { NotebookPen, Square, X } from "lucide-react"
import { type RefObject, useEffect, useState } from "react"
import { redactSecrets } from "@/core/browser/redact-secrets"
import { toast } from "@/core/browser/toast"
import type { IssueRecording } from "@/core/records/issue-report"
import { Button, IconButton } from "@/ui/feedback/button"
import { Textarea } from "@/ui/fields/textarea"
import { Tooltip } from "@/ui/overlays/tooltip"
import { getRecordedPageUrl } from "./capture/page-address"
import { RECORDER_UI_CLASS } from "./recorded-logs"
import { ScreenshotButton } from "./screenshot-button"
import { useRecordedLogs } from "./use-recorded-logs"

interface RecordingPanelProps {
    isAnimeLibraryIssue: boolean
    lastPathname: RefObject<string>
    /** Whether an earlier recording is still being saved. */
    isSaving: boolean
    onSave: (recording: IssueRecording) => void
    onCancel: () => void
}

/** Records while it's mounted. Unmounting discards the recording unless it was saved. */
export function RecordingPanel({ isAnimeLibraryIssue, lastPathname, isSaving, onSave, onCancel }: RecordingPanelProps) {
    const { logs, endCapture } = useRecordedLogs(lastPathname)
    const [startedAt] = useState(Date.now)
    const seconds = useSecondsSince(startedAt)
    const [description, setDescription] = useState("")
    const [isNoteOpen, setNoteOpen] = useState(false)
    const [imageCount, setImageCount] = useState(0)

    // The logs aren't React state, but `useSecondsSince` re-renders this panel every second, which updates their count.
    const { clickLogs, consoleLogs, networkLogs, reactQueryLogs, navigationLogs } = logs
    const eventCount =
        clickLogs.length + consoleLogs.length + networkLogs.length + reactQueryLogs.length + navigationLogs.length

    function attachScreenshot(data: string, caption: string): void {
        logs.screenshots.push({ data, caption, pageUrl: getRecordedPageUrl(), timestamp: new Date().toISOString() })
        setImageCount(logs.screenshots.length)
        toast.success("Screenshot added to report")
    }

    function save(): void {
        endCapture()
        onSave({
            description,
            ...logs,
            rrwebEvents: redactSecrets(logs.rrwebEvents),
            viewportWidth: innerWidth,
            viewportHeight: innerHeight,
            recordingDurationMs: Date.now() - startedAt,
            isAnimeLibraryIssue,
        })
    }

    return (
        <>
            <div className="flex items-center gap-2 text-sm">
                <span aria-hidden="true" className="size-2.5 rounded-full bg-red-500 motion-safe:animate-pulse" />
                <span className="font-semibold">Recording</span>
                <span className="tabular-nums">{formatClock(seconds)}</span>
                <span className="ml-auto text-muted text-xs tabular-nums">
                    {eventCount} events
                    {imageCount > 0 && ` · ${imageCount} imgs`}
                </span>
            </div>
            <div className="flex gap-2">
                <ScreenshotButton onAttach={attachScreenshot} />
                <Tooltip
                    className={RECORDER_UI_CLASS}
                    trigger={
                        <Button
                            intent="gray-subtle"
                            size="sm"
                            leftIcon={<NotebookPen />}
                            aria-expanded={isNoteOpen}
                            onClick={() => setNoteOpen(!isNoteOpen)}
                        >
                            {description ? "Edit note" : "Add note"}
                        </Button>
                    }
                >
                    Add a description of what you're experiencing
                </Tooltip>
            </div>
            {isNoteOpen && (
                <Textarea
                    autoFocus
                    aria-label="Note"
                    rows={3}
                    className="h-auto"
                    placeholder="Describe the issue you're experiencing..."
                    value={description}
                    onValueChange={setDescription}
                />
            )}
            <div className="flex gap-2">
                <Button
                    intent="white"
                    size="sm"
                    loading={isSaving}
                    leftIcon={<Square />}
                    className="flex-1"
                    onClick={save}
                >
                    {isSaving ? "Saving..." : "Stop & Save"}
                </Button>
                <Tooltip
                    className={RECORDER_UI_CLASS}
                    trigger={
                        <IconButton
                            intent="gray-basic"
                            size="sm"
                            icon={<X />}
                            aria-label="Cancel recording"
                            onClick={onCancel}
                        />
                    }
                >
                    Cancel recording
                </Tooltip>
            </div>
        </>
    )
}

function useSecondsSince(time: number): number {
    const [seconds, setSeconds] = useState(0)
    useEffect(() => {
        const clock = setInterval(() => setSeconds(Math.floor((Date.now() - time) / 1000)), 1000)
        return () => clearInterval(clock)
    }, [time])
    return seconds
}

function formatClock(seconds: number): string {
    return [Math.floor(seconds / 60), seconds % 60].map((part) => String(part).padStart(2, "0")).join(":")
}
