const PERIOD = 500

/** Exits when the parent process has ended, because the desktop app may be killed before it can stop its server. */
export function endWithParent() {
    const parent = process.ppid
    setInterval(() => {
        if (process.ppid !== parent || !isRunning(parent)) process.exit()
    }, PERIOD).unref()
}

/** Needed on Windows, where `process.ppid` stays the same after the parent has ended. */
function isRunning(processId: number) {
    try {
        return process.kill(processId, 0)
    } catch {
        return false
    }
}
