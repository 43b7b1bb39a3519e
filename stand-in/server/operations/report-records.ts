import type { IssueRecording } from "@/core/records/issue-report"

const SHORT = 20

/**
 * Stores long strings of some log entries once in `records` and replaces them with references, as a real server does.
 */
export function moveIntoRecords({ networkLogs, reactQueryLogs, ...recording }: IssueRecording) {
    const records: { [key: string]: unknown } = {}
    const keys = new Map<string, string>()

    function refer(text: string): string {
        if (text.length < SHORT) return text
        const key = keys.get(text) ?? `r${keys.size}`
        keys.set(text, key)
        records[key] = text
        return `$ref:${key}`
    }

    return {
        ...recording,
        networkLogs: networkLogs.map((entry) => ({
            ...entry,
            pageUrl: refer(entry.pageUrl),
            dataPreview: refer(entry.dataPreview),
        })),
        reactQueryLogs: reactQueryLogs.map((entry) => ({ ...entry, pageUrl: refer(entry.pageUrl) })),
        records,
    }
}
