import type { IssueReport } from "@/core/records/issue-report"
import { getMemberText } from "../viewer/member-text"

type LogName =
    "clickLogs" | "consoleLogs" | "networkLogs" | "reactQueryLogs" | "navigationLogs" | "screenshots" | "websocketLogs"

type Entry = { [member: string]: unknown }

/** A validated report. Lists that were missing or invalid are empty. */
export type ParsedIssueReport = Omit<
    IssueReport,
    LogName | "rrwebEvents" | "unlockedLocalFiles" | "scanLogs" | "records"
> & {
    [List in LogName | "rrwebEvents" | "unlockedLocalFiles" | "scanLogs"]: NonNullable<IssueReport[List]>
}

/** For each list of the report, the fields whose values are converted to text. */
const TEXT_MEMBERS: { [List in LogName]: string[] } = {
    clickLogs: ["pageUrl", "timestamp", "element", "className", "text"],
    consoleLogs: ["type", "pageUrl", "content", "timestamp"],
    networkLogs: ["type", "method", "url", "pageUrl", "dataPreview", "timestamp", "body"],
    reactQueryLogs: ["type", "pageUrl", "status", "hash", "timestamp", "dataPreview", "dataType"],
    navigationLogs: ["from", "to", "timestamp"],
    screenshots: ["data", "caption", "pageUrl", "timestamp"],
    websocketLogs: ["direction", "eventType", "timestamp"],
}

/** For each list of the report, the fields that may contain a reference, such as "$ref:7", to a value in `records`. */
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

/** Converts unchecked data to a report, without the invalid parts. Throws if the data isn't an object. */
export function readIssueReport(content: unknown): ParsedIssueReport {
    if (!isEntry(content)) throw new Error("The content isn't an issue report")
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
    return report as ParsedIssueReport
}

function expandRecords(entry: Entry, members: string[], records: Entry): Entry {
    const expanded = { ...entry }
    for (const member of members) {
        const value = entry[member]
        if (typeof value !== "string" || !value.startsWith(REFERENCE)) continue
        const key = value.slice(REFERENCE.length)
        // Keep references to missing records.
        if (Object.hasOwn(records, key) && records[key] !== null) expanded[member] = records[key]
    }
    return expanded
}

/** Converts the given members of an entry to text, and omits members without a value. */
function toTexts(entry: Entry, members: string[]): Entry {
    const present = members.filter((member) => entry[member] !== undefined && entry[member] !== null)
    return Object.fromEntries(present.map((member) => [member, getMemberText(entry[member])]))
}

/**
 * Converts the given members of an entry to numbers, and omits members without a value. Invalid numbers become
 * undefined.
 */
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
