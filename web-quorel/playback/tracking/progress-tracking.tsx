import { useAtom, useAtomValue } from "jotai"
import { useEffect } from "react"
import { useGetAnimeEntry } from "@/core/api/anime-entries"
import { useKeyBinding } from "@/core/browser/use-key-binding"
import { useServerStatus } from "@/core/state/server-status"
import { Button } from "@/ui/feedback/button"
import { ProgressBar } from "@/ui/feedback/progress-bar"
import { ConfirmationDialog, useConfirmationDialog } from "@/ui/overlays/confirmation-dialog"
import { Modal } from "@/ui/overlays/modal"
import { AutoplayCountdownModal } from "./autoplay-countdown-modal"
import { PlaybackManagerPlaylist } from "./playback-manager-playlist"
import { TrackedEpisode } from "./tracked-episode"
import {
    finishedEpisodeAtom,
    isMostlyWatched,
    isProgressTrackedAtom,
    isTrackedEpisodeCompletedAtom,
    playbackManagerPlaylistAtom,
    progressTrackingOpenAtom,
    progressTrackingStateAtom,
} from "./tracking-state"
import { useAutoplay, useNextMainEpisode } from "./use-autoplay"
import { type TrackedPlayback, useTrackedPlayback } from "./use-tracked-playback"

/**
 * Shows the progress of the media player on the server's machine, and offers to update the list and play the next
 * episode.
 */
export function ProgressTracking() {
    const state = useAtomValue(progressTrackingStateAtom)
    const isTracked = useAtomValue(isProgressTrackedAtom)
    const isCompleted = useAtomValue(isTrackedEpisodeCompletedAtom)
    const [isOpen, setOpen] = useAtom(progressTrackingOpenAtom)
    const playback = useTrackedPlayback()
    const { state: autoplay, startAutoplay, cancelAutoplay } = useAutoplay()
    useAutoplayAfterClosing(startAutoplay)
    const isShown = isOpen && (isTracked || isCompleted)
    useTrackingKeys(isTracked || isShown, playback, cancelAutoplay)

    return (
        <>
            <AutoplayCountdownModal autoplayState={autoplay} onCancel={cancelAutoplay} />
            <Modal
                data-progress-tracking-modal
                open={isShown}
                onOpenChange={setOpen}
                title="Currently watching"
                titleClass="sr-only"
                contentClass="overflow-hidden"
            >
                {!!state?.completionPercentage && (
                    <ProgressBar
                        size="xs"
                        value={state.completionPercentage * 100}
                        aria-label="Watched"
                        className="absolute inset-x-0 top-0 rounded-none"
                    />
                )}
                {state && (
                    <div className="space-y-5 pt-2">
                        <TrackedEpisode state={state} />
                        <ProgressNote isUpdated={state.progressUpdated === true} />
                        <ProgressActions playback={playback} onAct={cancelAutoplay} />
                        <PlaybackManagerPlaylist playback={playback} onAct={cancelAutoplay} />
                    </div>
                )}
            </Modal>
        </>
    )
}

function ProgressNote({ isUpdated }: { isUpdated: boolean }) {
    const isAutomatic = useServerStatus()?.settings?.library?.autoUpdateProgress === true
    if (!isUpdated && !isAutomatic) return null
    return (
        <p className="text-center text-muted text-sm">
            {isUpdated ? "Progress updated" : "Your progress will be automatically updated"}
        </p>
    )
}

interface ActionsProps {
    playback: TrackedPlayback
    /** Called when the user clicks to play the next episode. */
    onAct: () => void
}

function ProgressActions({ playback: { updateProgress, playNextEpisode }, onAct }: ActionsProps) {
    const state = useAtomValue(progressTrackingStateAtom)
    const hasPlaylist = useAtomValue(playbackManagerPlaylistAtom) !== null
    const nextEpisodeDialog = useConfirmationDialog({
        title: "Play next episode",
        description: "Are you sure you want to play the next episode?",
        actionText: "Confirm",
        actionIntent: "success",
        onConfirm: playNextEpisode.run,
    })
    if (!isMostlyWatched(state)) return null
    return (
        <div className="flex flex-wrap justify-center gap-2">
            {!state?.progressUpdated && (
                <Button
                    className="animate-notice"
                    loading={updateProgress.isPending}
                    disabled={updateProgress.isPending}
                    onClick={() => updateProgress.mutate()}
                >
                    Update progress now
                </Button>
            )}
            {state?.canPlayNext && !hasPlaylist && (
                <Button
                    intent="gray-subtle"
                    loading={playNextEpisode.isPending}
                    disabled={playNextEpisode.isDone}
                    onClick={() => {
                        onAct()
                        nextEpisodeDialog.open()
                    }}
                >
                    Play next episode
                </Button>
            )}
            <ConfirmationDialog {...nextEpisodeDialog} />
        </div>
    )
}

function useAutoplayAfterClosing(startAutoplay: ReturnType<typeof useAutoplay>["startAutoplay"]): void {
    const [finished, setFinished] = useAtom(finishedEpisodeAtom)
    const state = useAtomValue(progressTrackingStateAtom) ?? finished
    const nextEpisode = useNextMainEpisode(state?.mediaId, state?.episodeNumber)
    const { data: entry } = useGetAnimeEntry(state?.mediaId)
    const played = entry?.episodes?.find(({ localFile }) => !!state?.filename && localFile?.name === state.filename)
    // Don't continue after a special. The next episode is found by number, so a main episode would follow the special.
    const isFollowed = !played || played.type === "main"

    useEffect(() => {
        if (!finished) return
        setFinished(null)
        if (isFollowed) startAutoplay(finished, nextEpisode)
    }, [finished, setFinished, isFollowed, nextEpisode, startAutoplay])
}

/**
 * Adds keyboard shortcuts to update the progress and to play the next episode. They work once most of the episode has
 * been watched, while the media player runs or the progress dialog is open.
 */
function useTrackingKeys(isActive: boolean, playback: TrackedPlayback, cancelAutoplay: () => void): void {
    const state = useAtomValue(progressTrackingStateAtom)
    const playlist = useAtomValue(playbackManagerPlaylistAtom)
    const { updateProgress, playNextEpisode, playNextFile } = playback
    const isUsable = isActive && isMostlyWatched(state) && !updateProgress.isPending

    useKeyBinding(isUsable ? "u" : null, () => updateProgress.mutate())
    useKeyBinding(isUsable ? "space" : null, () => {
        cancelAutoplay()
        if (playlist?.next) playNextFile.run()
        else if (state?.canPlayNext && !playlist) playNextEpisode.run()
    })
}
