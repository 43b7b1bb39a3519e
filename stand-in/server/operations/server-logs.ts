import type { Call } from "../operation"
import { RequestFailure } from "../request-failure"
import type { ServerState } from "../server-state"
import { truncateScanLog, writeScanLog } from "./scan-log"

const LINES = [
    "INF|app: Starting the server",
    "INF|database: Opened",
    "INF|anilist: Fetched the anime collection",
    "TRC|library: Read the local files",
    "WRN|extensions: A provider took 4.2s to answer",
    "INF|app: Listening",
    "ERR|torrent client: Connection refused, trying again",
    "INF|torrent client: Connected",
]
const HOUR = 3_600_000

/** Contents of the log files by name, latest first. */
export function serverLogs(state: ServerState): Map<string, string> {
    const now = Date.now()
    const scanLog = writeScanLog(state)
    const scanLogs = new Map([
        [2, scanLog],
        [5, truncateScanLog(scanLog)],
    ])
    return new Map(
        [1, 20, 21, 45, 68, 69, 93].map((hoursAgo, index) => {
            const begin = new Date(now - hoursAgo * HOUR)
            const stamp = begin.toISOString().slice(0, 19).replace("T", "_").replaceAll(":", "-")
            const scan = scanLogs.get(index)
            return scan === undefined ? [`tovarin-${stamp}.log`, writeLog(LINES, begin)] : [`${stamp}-scan.log`, scan]
        }),
    )
}

const writeLog = (lines: string[], begin: Date) =>
    lines.map((line, index) => `${new Date(begin.getTime() + index * 700).toISOString()} |${line}`).join("\n")

export const latestLog = (state: ServerState) => [...state.get(serverLogs).values()][0] ?? ""

export function deleteLogs(state: ServerState, names: string[]) {
    for (const name of names) state.get(serverLogs).delete(name)
}

export const logOperations = {
    GetLogContent({ state, params }: Call<"filename">) {
        const text = state.get(serverLogs).get(params.filename)
        if (text === undefined) throw new RequestFailure(404, `There is no log ${params.filename}`)
        return text
    },
}
