/**
 * Longest time in ms that the next video waits for an earlier request. A disk may need ten seconds to spin up, and a
 * file that opens late could replace the next video.
 */
const LONGEST_WAIT = 20_000

/** Resolves when all delays that have been added so far are over. */
let obstacle: Promise<unknown> = Promise.resolve()

export function delayVideoRequests(wait: Promise<unknown>): void {
    const longest = new Promise((resolve) => setTimeout(resolve, LONGEST_WAIT))
    obstacle = Promise.all([obstacle, Promise.race([wait, longest])])
}

/** Waits until all delays are over, including those that are added during the wait. */
export async function waitForDelays(): Promise<void> {
    let passed: Promise<unknown>
    do {
        passed = obstacle
        await passed
    } while (passed !== obstacle)
}
