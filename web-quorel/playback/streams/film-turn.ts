/**
 * An obstacle that stays is passed by after that time. A disk that wakes up takes about ten seconds, and the film that
 * was chosen last must open last.
 */
const LONGEST_WAIT = 20_000

/** What must be over before the next film is asked for. */
let obstacle: Promise<unknown> = Promise.resolve()

export function holdUpFilms(wait: Promise<unknown>): void {
    const longest = new Promise((resolve) => setTimeout(resolve, LONGEST_WAIT))
    obstacle = Promise.all([obstacle, Promise.race([wait, longest])])
}

/** Waits for what gets into the way meanwhile, too. */
export async function awaitTurn(): Promise<void> {
    let passed: Promise<unknown>
    do {
        passed = obstacle
        await passed
    } while (passed !== obstacle)
}
