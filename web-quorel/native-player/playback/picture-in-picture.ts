/*
 * Asks the engine to enter or leave picture-in-picture; a failure ends in the log and a toast, so
 * callers never see a rejection.
 */
import { getErrorText } from "@/core/browser/error-text"
import { createLogger } from "@/core/browser/logger"
import { toast } from "@/core/browser/toast"
import { mpvCorePipAtom } from "@/core/state/mpv-core"
import type { NativePlayback } from "./native-playback"
import { nativeEngineAtom } from "./playback-values"

const log = createLogger("MPV CORE")

/** Toggles picture-in-picture if `isWanted` is omitted. */
export async function togglePip({ store }: NativePlayback, isWanted = !store.get(mpvCorePipAtom)): Promise<void> {
    const engine = store.get(nativeEngineAtom)
    try {
        // Without an engine this does nothing. The atom isn't set here either way.
        await (isWanted ? engine?.enterPip() : engine?.exitPip())
    } catch (error) {
        log.error("Failed to toggle PiP:", error)
        toast.error(getErrorText(error, "Failed to toggle PiP"))
    }
}
