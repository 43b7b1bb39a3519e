const PERIOD = 500

/** The desktop application may be killed before it can stop its server. */
export function endWithParent() {
    const parent = process.ppid
    setInterval(() => {
        if (process.ppid !== parent || !isRunning(parent)) process.exit()
    }, PERIOD).unref()
}

/** On Windows the parent's id stays the same when the parent has ended. */
function isRunning(processId: number) {
    try {
        return process.kill(processId, 0)
    } catch {
        return false
    }
}
