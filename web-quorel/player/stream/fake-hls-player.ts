/*
 * Stands in for the hls.js player in tests. The mocked methods append a short text to one shared
 * list, so a test can check the order of calls across methods, and `report` hands an event to the
 * listener that was registered for it.
 */
import { vi } from "vitest"
import type { HlsPlayer } from "./hls-player"

/** Creates an HLS player for tests. It records calls and emits events on demand. */
export function createFakeHlsPlayer() {
    // Holds one listener per event: a second `on` for the same event replaces the first.
    const listeners = new Map<string, (event: string, data: unknown) => void>()
    const requests: string[] = []
    const note = (request: string) => vi.fn((..._: unknown[]) => void requests.push(request))
    const player = {
        currentLevel: -1,
        audioTrack: 0,
        on: (event: string, listener: (event: string, data: unknown) => void) => listeners.set(event, listener),
        attachMedia: note("attach"),
        loadSource: vi.fn((url: string) => void requests.push(`load ${url}`)),
        startLoad: vi.fn((position: number) => void requests.push(`start at ${position}`)),
        swapAudioCodec: note("swap codec"),
        recoverMediaError: note("recover"),
        destroy: note("destroy"),
    }
    return {
        player: player as unknown as HlsPlayer,
        requests,
        // Does nothing if the event has no listener.
        report: (event: string, data?: unknown) => listeners.get(event)?.(event, data),
    }
}
