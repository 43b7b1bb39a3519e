import { useAtomValue } from "jotai"
import { useHasBeen } from "@/ui/foundation/use-has-been"
import { place } from "@/ui/layout/place"
import { VideoRequesterContext } from "../streams/video-requester"
import { progressTrackingStateAtom } from "./tracking-state"
import { useProgressTrackingListener } from "./use-progress-tracking-listener"

const ProgressTracking = place(() => import("./progress-tracking").then((module) => module.ProgressTracking))

/** Tracks the media player on the server's machine. The interface loads when that player is first used. */
export function PlaybackProgressTrackingModal() {
    useProgressTrackingListener()
    const isNeeded = useHasBeen(useAtomValue(progressTrackingStateAtom) !== null)
    return <VideoRequesterContext value="program">{isNeeded && <ProgressTracking />}</VideoRequesterContext>
}
