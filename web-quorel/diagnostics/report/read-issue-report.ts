import type { IssueReport } from "@/core/records/issue-report"
import { getMemberText } from "../viewer/member-text"

type LogName =
    "clickLogs" | "consoleLogs" | "networkLogs" | "reactQueryLogs" | "navigationLogs" | "screenshots" | "websocketLogs"

type Entry = { [member: string]: unknown }

/** A report that was read: its lists are there and hold what they should. */
export type ReadIssueReport = Omit<
    IssueReport,
    LogName | "rrwebEvents" | "unlockedLocalFiles" | "scanLogs" | "records"
> & {
    [List in LogName | "rrwebEvents" | "unlockedLocalFiles" | "scanLogs"]: NonNullable<IssueReport[List]>
}

/** The members of each list's entries that are texts. */
const TEXT_MEMBERS: { [List in LogName]: string[] } = {
    clickLogs: ["pageUrl", "timestamp", "element", "className", "text"],
    consoleLogs: ["type", "pageUrl", "content", "timestamp"],
    networkLogs: ["type", "method", "url", "pageUrl", "dataPreview", "timestamp", "body"],
    reactQueryLogs: ["type", "pageUrl", "status", "hash", "timestamp", "dataPreview", "dataType"],
    navigationLogs: ["from", "to", "timestamp"],
    screenshots: ["data", "caption", "pageUrl", "timestamp"],
    websocketLogs: ["direction", "eventType", "timestamp"],
}

/** Those in place of which a report may name a record that it holds only once. */
const REFERRING_MEMBERS: { [List in LogName]: string[] } = {
    clickLogs: ["pageUrl", "className"],
    consoleLogs: ["content", "pageUrl"],
    networkLogs: ["dataPreview", "body", "url", "pageUrl"],
    reactQueryLogs: ["dataPreview", "pageUrl"],
    navigationLogs: ["from", "to"],
    screenshots: [],
    websocketLogs: ["payload"],
}

const NUMBER_MEMBERS: { [List in LogName]?: string[] } = { networkLogs: ["status", "duration"] }

const REPORT_NUMBERS = ["viewportWidth", "viewportHeight", "recordingDurationMs"]
const REPORT_TEXTS = ["description", "appVersion", "os", "arch", "userAgent", "createdAt", "status", "serverLogs"]

const REFERENCE = "$ref:"

/** Takes whatever a file held for a report, as far as it is one. Fails when there is nothing of one. */
export function readIssueReport(content: unknown): ReadIssueReport {
    if (!isEntry(content)) throw new Error("This is no issue report")
    const { records, ...members } = content
    const report: Entry = { ...members, ...toTexts(members, REPORT_TEXTS), ...toNumbers(members, REPORT_NUMBERS) }
    for (const [list, texts] of Object.entries(TEXT_MEMBERS)) {
        const referring = REFERRING_MEMBERS[list as LogName]
        report[list] = toList(members[list], isEntry).map((entry) => {
            const expanded = isEntry(records) ? expandRecords(entry, referring, records) : entry
            const numbers = toNumbers(expanded, NUMBER_MEMBERS[list as LogName] ?? [])
            return { ...expanded, ...toTexts(expanded, texts), ...numbers }
        })
    }
    report.rrwebEvents = toList(members.rrwebEvents, isEntry).filter(({ timestamp }) => typeof timestamp === "number")
    report.unlockedLocalFiles = toList(members.unlockedLocalFiles, isEntry).map((file) => ({
        ...toTexts(file, ["path"]),
        ...toNumbers(file, ["mediaId"]),
    }))
    report.scanLogs = toList(members.scanLogs, (log) => typeof log === "string")
    return report as ReadIssueReport
}

function expandRecords(entry: Entry, members: string[], records: Entry): Entry {
    const expanded = { ...entry }
    for (const member of members) {
        const value = entry[member]
        if (typeof value !== "string" || !value.startsWith(REFERENCE)) continue
        const key = value.slice(REFERENCE.length)
        // One that leads nowhere stays as it is.
        if (Object.hasOwn(records, key) && records[key] !== null) expanded[member] = records[key]
    }
    return expanded
}

/** Those of the members that are there and should be texts, as texts. */
function toTexts(entry: Entry, members: string[]): Entry {
    const present = members.filter((member) => entry[member] !== undefined && entry[member] !== null)
    return Object.fromEntries(present.map((member) => [member, getMemberText(entry[member])]))
}

/** Those of the members that are there and should be numbers; what is none is taken out. */
function toNumbers(entry: Entry, members: string[]): Entry {
    const present = members.filter((member) => entry[member] !== undefined && entry[member] !== null)
    return Object.fromEntries(
        present.map((member) => {
            const number = typeof entry[member] === "object" ? Number.NaN : Number(entry[member])
            return [member, Number.isNaN(number) ? undefined : number]
        }),
    )
}

function toList<Item>(value: unknown, isItem: (item: unknown) => item is Item): Item[] {
    return Array.isArray(value) ? value.filter(isItem) : []
}

function isEntry(value: unknown): value is Entry {
    return typeof value === "object" && value !== null && !Array.isArray(value)
}
