import { useAtom, useAtomValue } from "jotai"
import { usePlaybackCancelManualTracking, usePlaybackSyncCurrentProgress } from "@/core/api/playback-manager"
import { openTab } from "@/core/browser/open-tab"
import { Button } from "@/ui/feedback/button"
import { Modal } from "@/ui/overlays/modal"
import { externalPlayerUrlAtom } from "../start/external-player-url"
import { TrackedEpisode } from "./tracked-episode"
import { isTrackedManuallyAtom, manualTrackingOpenAtom, manualTrackingStateAtom } from "./tracking-state"

/** Lets the user update the list manually, because external players don't report their progress. */
export function ManualProgressTracking() {
    const [isOpen, setOpen] = useAtom(manualTrackingOpenAtom)
    const [isTracked, setTracked] = useAtom(isTrackedManuallyAtom)
    const [state, setState] = useAtom(manualTrackingStateAtom)
    const playerUrl = useAtomValue(externalPlayerUrlAtom)
    const updateProgress = usePlaybackSyncCurrentProgress()
    const stop = usePlaybackCancelManualTracking(() => {
        setOpen(false)
        setState(null)
        setTracked(false)
    })
    const isBusy = updateProgress.isPending || stop.isPending

    return (
        <Modal
            data-manual-progress-tracking-modal
            open={isOpen && isTracked}
            onOpenChange={setOpen}
            title="Playing externally"
            titleClass="text-center"
        >
            <div className="space-y-5">
                {state && <TrackedEpisode state={state} />}
                <div className="flex justify-center gap-2">
                    <Button
                        loading={updateProgress.isPending}
                        disabled={isBusy}
                        onClick={() => updateProgress.mutate()}
                    >
                        Update progress now
                    </Button>
                    <Button
                        intent="alert-subtle"
                        loading={stop.isPending}
                        disabled={isBusy}
                        onClick={() => stop.mutate()}
                    >
                        Stop
                    </Button>
                </div>
                {playerUrl && (
                    <div className="text-center">
                        <Button intent="gray-link" size="sm" onClick={() => openTab(playerUrl)}>
                            Open in external player
                        </Button>
                    </div>
                )}
            </div>
        </Modal>
    )
}
