import type { QueryClient } from "@tanstack/react-query"
import { redactSecrets } from "@/core/browser/redact-secrets"
import type { QueryLogEntry } from "@/core/records/issue-report"
import type { RecordedLogs } from "../recorded-logs"
import { EXTENSION_PREFERENCES } from "./extension-preferences"
import { getRecordedPageUrl } from "./page-address"
import { takeBeginning } from "./take-beginning"

const LONGEST_PREVIEW = 200
const OWN_REQUEST = "REPORT-save-issue-report"

/** Records changes in the React Query caches. Returns a function that stops the recording. */
export function captureQueries(logs: RecordedLogs, client: QueryClient): () => void {
    function note(type: QueryLogEntry["type"], hash: string, state: { status: string; data: unknown; error: unknown }) {
        logs.reactQueryLogs.push({
            type,
            pageUrl: getRecordedPageUrl(),
            status: state.status as QueryLogEntry["status"],
            hash: redactSecrets(hash),
            error: serializeQueryError(state.error),
            timestamp: new Date().toISOString(),
            dataPreview: hash.includes(EXTENSION_PREFERENCES) ? "" : previewValue(state.data),
            dataType: typeof state.data as QueryLogEntry["dataType"],
        })
    }

    const endQueries = client.getQueryCache().subscribe(({ query }) => {
        if (query.state.status !== "pending") note("query", query.queryHash, query.state)
    })
    const endMutations = client.getMutationCache().subscribe(({ mutation }) => {
        if (!mutation || mutation.state.status === "pending" || mutation.state.status === "idle") return
        const key = mutation.options.mutationKey
        if (!key?.includes(OWN_REQUEST)) note("mutation", JSON.stringify(key) ?? "", mutation.state)
    })
    return () => {
        endQueries()
        endMutations()
    }
}

function previewValue(value: unknown, limit = LONGEST_PREVIEW): string {
    if (typeof value !== "object" || value === null) return redactSecrets(String(value ?? "")).slice(0, limit)
    try {
        return JSON.stringify(redactSecrets(takeBeginning(value, limit))).slice(0, limit)
    } catch {
        return "[unserializable]"
    }
}

function serializeQueryError(error: unknown): QueryLogEntry["error"] {
    if (!error) return null
    if (error instanceof Error) {
        const { name, message, stack } = error
        return redactSecrets({ name, message, stack })
    }
    if (typeof error !== "object") return redactSecrets(String(error))
    const { name, message, code, response } = error as { [member: string]: unknown }
    const { status, data } = (response ?? {}) as { [member: string]: unknown }
    return redactSecrets({ name, message, code, status, data })
}
