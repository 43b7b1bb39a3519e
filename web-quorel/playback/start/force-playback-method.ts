export type ForcedPlaybackMethod = "nativeplayer" | "externalPlayerLink" | "playbackmanager"

interface ForcedStart {
    method: ForcedPlaybackMethod
    start: () => void
}

/** Overrides this device's playback settings for the next video. */
let forcedMethod: ForcedPlaybackMethod | undefined
let isKept = false

/** Calls that haven't finished. They run one after the other, so that each uses its own method. */
const waiting: ForcedStart[] = []

const forcing = {
    /**
     * Calls `start`, and forces `method` for the video that it plays. `start` must request the video synchronously, or
     * call `keepForcePlaybackMethod`.
     */
    forcePlaybackMethodFn(method: ForcedPlaybackMethod | undefined, start: () => void): void {
        if (!method) {
            start()
            return
        }
        waiting.push({ method, start })
        if (waiting.length === 1) handleNext()
    },
    getForcePlaybackMethod: () => forcedMethod,
    /** Call this after reading the method, because it applies to one video only. */
    resetForcePlaybackMethod(): void {
        forcedMethod = undefined
    },
    /**
     * Keeps the method after `start` has returned, because the user must still select something, such as a torrent.
     * Call `resetForcePlaybackMethod` if the user cancels.
     */
    keepForcePlaybackMethod(): void {
        isKept = true
    },
}

export function useForcePlaybackMethod() {
    return forcing
}

function handleNext(): void {
    const [next] = waiting
    if (!next) return
    forcedMethod = next.method
    isKept = false
    queueMicrotask(() => {
        try {
            next.start()
        } finally {
            if (!isKept) forcedMethod = undefined
            waiting.shift()
            handleNext()
        }
    })
}
