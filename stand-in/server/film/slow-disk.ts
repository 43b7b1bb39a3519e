import { setTimeout as pause } from "node:timers/promises"

/** What comes before the disk rests: a minute and a half of the film. */
const READ_AT_ONCE = 1_000_000
/** Longer than a player waits before it says so. */
const REST = 20_000

export async function* readSlowly(pieces: Iterable<Uint8Array>): AsyncGenerator<Uint8Array> {
    let read = 0
    for (const piece of pieces) {
        if (read > READ_AT_ONCE) {
            await pause(REST, undefined, { ref: false })
            read = 0
        }
        read += piece.length
        yield piece
    }
}
