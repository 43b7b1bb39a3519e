import type { MangaSourceRefreshIssue, MangaSourceRefreshJob, MangaSourceRefreshMode } from "@/core/records/manga"

type Job = MangaSourceRefreshJob | null | undefined

/** Modes that search all installed providers. */
export const SOURCE_REFRESH_SEARCH_MODES: MangaSourceRefreshMode[] = [
    "find_missing",
    "refresh_and_find",
    "reevaluate_all",
]

/** Whether the refresh has ended. The server still returns the job until the user dismisses its result. */
export const isSourceRefreshOver = (job: Job) =>
    job?.status === "completed" || job?.status === "cancelled" || job?.status === "failed"

export function getSourceRefreshPercent({ current, total }: MangaSourceRefreshJob): number {
    return total ? Math.min(100, Math.round(((current ?? 0) / total) * 100)) : 0
}

/** Returns a string such as "3 refreshed, 1 found, 0 changed, 2 failed." */
export function summariseSourceRefresh({ result }: MangaSourceRefreshJob): string {
    const { refreshed, found, replaced, notFound, failed } = result ?? {}
    const parts = [`${refreshed ?? 0} refreshed`, `${found ?? 0} found`, `${replaced ?? 0} changed`]
    if (notFound) parts.push(`${notFound} not found`)
    if (failed) parts.push(`${failed} failed`)
    return `${parts.join(", ")}.`
}

export function explainSourceRefreshIssue(
    { kind, providers }: MangaSourceRefreshIssue,
    mode: MangaSourceRefreshJob["mode"],
): string {
    const names = providers?.length ? ` ${providers.join(", ")}` : ""
    if (kind !== "not_found") return `One or more providers failed.${names}`
    const reason =
        mode === "refresh_selected" ? "The saved source returned no chapters." : "No matching source was found."
    return reason + names
}

/**
 * Returns the media IDs of all manga with issues, without duplicates. If `kind` is set, other kinds of issues are
 * ignored.
 */
export function listMediaWithIssues(
    { result }: MangaSourceRefreshJob,
    kind?: MangaSourceRefreshIssue["kind"],
): number[] {
    const issues = (result?.issues ?? []).filter((issue) => !kind || issue.kind === kind)
    return [...new Set(issues.flatMap(({ mediaId }) => mediaId ?? []))]
}
