/**
 * Time in ms after which a pending file request or stop no longer delays the next video. It's longer than the ten
 * seconds that a disk may need to spin up, because the video that was selected last must open last.
 */
const LONGEST_WAIT = 20_000

/** Resolves when the next video may be requested. */
let obstacle: Promise<unknown> = Promise.resolve()

export function delayVideoRequests(wait: Promise<unknown>): void {
    const longest = new Promise((resolve) => setTimeout(resolve, LONGEST_WAIT))
    obstacle = Promise.all([obstacle, Promise.race([wait, longest])])
}

/** Resolves when nothing delays the next video anymore, including delays that are added during the wait. */
export async function waitForDelays(): Promise<void> {
    let passed: Promise<unknown>
    do {
        passed = obstacle
        await passed
    } while (passed !== obstacle)
}
