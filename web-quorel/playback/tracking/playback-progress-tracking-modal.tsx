import { useAtomValue } from "jotai"
import { useHasBeen } from "@/ui/foundation/use-has-been"
import { place } from "@/ui/layout/place"
import { FilmAskerContext } from "../streams/film-asker"
import { progressTrackingStateAtom } from "./tracking-state"
import { useProgressTrackingListener } from "./use-progress-tracking-listener"

const ProgressTracking = place(() => import("./progress-tracking").then((module) => module.ProgressTracking))

/** Follows the player on the server's machine from the start; what is to be seen of it loads once it plays. */
export function PlaybackProgressTrackingModal() {
    useProgressTrackingListener()
    const isNeeded = useHasBeen(useAtomValue(progressTrackingStateAtom) !== null)
    return <FilmAskerContext value="program">{isNeeded && <ProgressTracking />}</FilmAskerContext>
}
