import { useAtomValue } from "jotai"
import { useHasBeen } from "@/ui/foundation/use-has-been"
import { place } from "@/ui/layout/place"
import { VideoRequesterContext } from "../streams/video-requester"
import { progressTrackingStateAtom } from "./tracking-state"
import { useProgressTrackingListener } from "./use-progress-tracking-listener"

const ProgressTracking = place(() => import("./progress-tracking").then((module) => module.ProgressTracking))

/**
 * Opens a dialog when an episode starts in the media player on the server's machine. The dialog's code loads when it's
 * first needed.
 */
export function PlaybackProgressTrackingModal() {
    useProgressTrackingListener()
    const isNeeded = useHasBeen(useAtomValue(progressTrackingStateAtom) !== null)
    return <VideoRequesterContext value="program">{isNeeded && <ProgressTracking />}</VideoRequesterContext>
}
