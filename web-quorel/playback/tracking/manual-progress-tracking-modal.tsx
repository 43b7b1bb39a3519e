import { useAtomValue, useStore } from "jotai"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { useHasBeen } from "@/ui/foundation/use-has-been"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { place } from "@/ui/layout/place"
import { isTrackedManuallyAtom, manualTrackingOpenAtom, manualTrackingStateAtom } from "./tracking-state"

const ManualProgressTracking = place(() =>
    import("./manual-progress-tracking").then((module) => module.ManualProgressTracking),
)

/**
 * Opens a dialog when manual tracking starts for an episode in an external player. The dialog's code loads when it's
 * first needed.
 */
export function ManualProgressTrackingModal() {
    const store = useStore()
    const isTracked = useAtomValue(isTrackedManuallyAtom)

    useWebsocketMessageListener({
        type: "playback-manager-manual-tracking-playback-state",
        onMessage: useLatestCallback((state) => {
            const isFirst = store.get(manualTrackingStateAtom) === null
            store.set(isTrackedManuallyAtom, true)
            store.set(manualTrackingStateAtom, state ?? null)
            if (isFirst) store.set(manualTrackingOpenAtom, true)
        }),
    })
    useWebsocketMessageListener({
        type: "playback-manager-manual-tracking-stopped",
        onMessage: useLatestCallback(() => {
            store.set(isTrackedManuallyAtom, false)
            store.set(manualTrackingOpenAtom, false)
            store.set(manualTrackingStateAtom, null)
        }),
    })
    return useHasBeen(isTracked) && <ManualProgressTracking />
}
