import type { Call, Operations } from "../operation"
import { libraryFiles } from "../server-state"
import { scanSummaries, summariseScan } from "./scan-summary"
import { serverSettings } from "./stored-settings"

interface ScanRequest {
    skipLockedFiles: boolean
    skipIgnoredFiles: boolean
}

const SCAN_TIME = 20_000
const TICKS = 50
const STEPS = [
    "Reading the library folder...",
    "Reading file names...",
    "Fetching media...",
    "Matching files...",
    "Fetching episode metadata...",
    "Saving the library...",
]

const scanner = () => ({ running: undefined as Promise<void> | undefined })

/** Starts a scan, or waits for the one that is already running. */
function scanLibrary(call: Call, request: ScanRequest): Promise<void> {
    const state = call.state.get(scanner)
    state.running ??= scan(call, request).finally(() => {
        state.running = undefined
    })
    return state.running
}

async function scan({ state, push }: Call, { skipLockedFiles, skipIgnoredFiles }: ScanRequest) {
    for (let tick = 0; tick < TICKS; tick++) {
        const step = (tick / TICKS) * STEPS.length
        const status = STEPS[Math.floor(step)]
        if (status && step % 1 < STEPS.length / TICKS) push("scan-status", status)
        push("scan-progress", Math.round((tick / TICKS) * 100))
        await new Promise((resolve) => setTimeout(resolve, SCAN_TIME / TICKS))
    }
    const files = state.get(libraryFiles)
    const summaries = state.get(scanSummaries)
    const found = files.unscanned.splice(0)
    const seenAgain = files.scanned.filter(
        ({ locked, ignored }) => !(locked && skipLockedFiles) && !(ignored && skipIgnoredFiles),
    )
    files.scanned.push(...found)
    summaries.push(summariseScan(state, [...found, ...seenAgain]))
    push("scan-progress", 100)
}

/**
 * Handles a new file in the library's folder: starts a scan if the user has enabled automatic scans, otherwise notifies
 * the clients.
 */
export async function noticeNewFile(call: Call, path: string) {
    if (!call.state.get(serverSettings).library?.autoScan) return call.push("library-watcher-file-added", path)
    call.push("auto-scan-started", null)
    await scanLibrary(call, { skipLockedFiles: true, skipIgnoredFiles: true })
    call.push("auto-scan-completed", null)
}

export const scanOperations: Operations<"SCAN"> = {
    ScanLocalFiles: (call, request: ScanRequest) => scanLibrary(call, request),
}
