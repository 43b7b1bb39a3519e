/*
 * Shows how far a running refresh has come and lets the user stop it or close the modal.
 * Everything displayed is derived from the `job` prop, so the view advances only when the parent
 * passes a newer job. Closing merely calls `onClose` and leaves the job alone, while stopping
 * sends a request and then waits for the job's status to change.
 */
import { useStopMangaSourceRefresh } from "@/core/api/manga-chapters"
import type { MangaSourceRefreshJob } from "@/core/records/manga"
import { Button } from "@/ui/feedback/button"
import { ProgressBar } from "@/ui/feedback/progress-bar"
import { SourceRefreshFooter } from "./source-refresh-footer"
import { getSourceRefreshPercent } from "./source-refresh-job"
import { useFocusOnChange } from "./use-focus-on-change"

interface SourceRefreshProgressProps {
    job: MangaSourceRefreshJob
    onClose: () => void
}

export function SourceRefreshProgress({ job, onClose }: SourceRefreshProgressProps) {
    const { mutate: stop, isPending } = useStopMangaSourceRefresh()
    // The status line gets focus again when the status turns to `stopping`, but not when only the
    // counts change.
    const line = useFocusOnChange<HTMLParagraphElement>(job)
    // Covers the time after the stop request has been answered but the job hasn't ended yet.
    // `isPending` covers the request itself, so together they keep the button disabled without a
    // gap.
    const isStopping = job.status === "stopping"
    return (
        <>
            <div aria-live="polite" className="space-y-3 text-sm">
                <div className="flex justify-between gap-4">
                    <p ref={line} tabIndex={-1} className="font-medium outline-none">
                        {isStopping
                            ? "Stopping after the current request"
                            : job.stage === "refreshing"
                              ? "Refreshing selected sources"
                              : "Searching installed sources"}
                    </p>
                    <p className="shrink-0 text-muted tabular-nums">
                        {job.current ?? 0} of {job.total ?? 0}
                    </p>
                </div>
                <ProgressBar aria-label="Source refresh progress" value={getSourceRefreshPercent(job)} size="sm" />
                <p className="text-muted">You can close this modal. The refresh will continue in the background.</p>
            </div>
            <SourceRefreshFooter>
                <Button intent="gray-subtle" onClick={onClose}>
                    Close
                </Button>
                <Button
                    intent="alert-subtle"
                    loading={isStopping || isPending}
                    disabled={isStopping || isPending}
                    onClick={() => stop()}
                >
                    {isStopping || isPending ? "Stopping..." : "Stop refresh"}
                </Button>
            </SourceRefreshFooter>
        </>
    )
}
