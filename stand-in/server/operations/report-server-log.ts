const MINUTE = 60_000
/** The sample server's time zone, which is Japan's. */
const ZONE = { name: "+09:00", offset: 9 * 60 * MINUTE }

const DAY_BEFORE = ["INF|app: Starting the server", "TRC|library: Read the local files", "WRN|anilist: Asked to wait"]
const TODAY = [
    "INF|app: A client has connected",
    "ERR|torrent client: Connection refused, trying again\n    at dial (connection:41)\n    at retry (connection:88)",
    "INF|torrent client: Connected",
    "WRN|extensions: A provider took 4.2s to answer",
]

/** Formats a time in the server's time zone. */
const toLocal = (time: number) => new Date(time + ZONE.offset).toISOString().slice(0, 19)

/** Returns the server's log of yesterday and today, and the time of the report, in the server's time zone. */
export function createReportServerLog(now = Date.now()) {
    const write = (lines: string[], begin: number) =>
        lines.map((line, index) => `${toLocal(begin + index * MINUTE).replace("T", " ")} |${line}`)
    const dayBefore = Array.from({ length: 40 }, () => DAY_BEFORE).flat()
    return {
        createdAt: `${toLocal(now)}${ZONE.name}`,
        serverLogs: [
            "Tovarin server",
            ...write(dayBefore, now - 1440 * MINUTE - dayBefore.length * MINUTE),
            ...write(TODAY, now - TODAY.length * MINUTE),
        ].join("\n"),
    }
}
