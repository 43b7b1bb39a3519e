import { setTimeout as pause } from "node:timers/promises"

/** Bytes that are read between two pauses: about 100 seconds of video. */
const READ_AT_ONCE = 1_000_000
/** Pause in ms, longer than VideoCore waits before it reports that the video has stalled. */
const PAUSE_DURATION = 20_000

export async function* readSlowly(pieces: Iterable<Uint8Array>): AsyncGenerator<Uint8Array> {
    let read = 0
    for (const piece of pieces) {
        if (read > READ_AT_ONCE) {
            await pause(PAUSE_DURATION, undefined, { ref: false })
            read = 0
        }
        read += piece.length
        yield piece
    }
}
