export type ForcedPlaybackMethod = "nativeplayer" | "externalPlayerLink" | "playbackmanager"

interface ForcedStart {
    method: ForcedPlaybackMethod
    start: () => void
}

/** How the next start plays, whatever the device's settings say. */
let forcedMethod: ForcedPlaybackMethod | undefined
let isKept = false

const waiting: ForcedStart[] = []

const forcing = {
    /**
     * Lets `start` play by that method. Starts that are asked for together run one after the other, so that each finds
     * its own. One that plays nothing leaves no method to the next.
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
    /** Each start reads the method, then uses it up. */
    resetForcePlaybackMethod(): void {
        forcedMethod = undefined
    },
    /** For a start that first lets the user choose something. Whoever gives that up resets the method. */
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
