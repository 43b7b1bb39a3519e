/*
 * Checks the pure helpers that turn a refresh job into a percentage, a summary sentence, issue
 * texts and lists of media IDs. The jobs are deliberately sparse, since the helpers must cope with
 * absent fields.
 */
import { expect, test } from "vitest"
import type { MangaSourceRefreshJob } from "@/core/records/manga"
import {
    explainSourceRefreshIssue,
    getSourceRefreshPercent,
    listMediaWithIssues,
    summariseSourceRefresh,
} from "./source-refresh-job"

// A total of 0 gives 0 instead of dividing by it, and a missing `current` counts as 0. 2 of 3 is
// 66.7, rounded to 67, and 9 of 8 would be 113 but is capped at 100.
test.each<[job: MangaSourceRefreshJob, percent: number]>([
    [{ current: 3, total: 0 }, 0],
    [{ total: 7 }, 0],
    [{ current: 2, total: 3 }, 67],
    [{ current: 9, total: 8 }, 100],
])("the progress of %j is %d %%", (job, percent) => {
    expect(getSourceRefreshPercent(job)).toBe(percent)
})

test("mentions failures in the summary only if there are any", () => {
    expect(summariseSourceRefresh({ result: { refreshed: 3, found: 1 } })).toBe("3 refreshed, 1 found, 0 changed.")
    expect(summariseSourceRefresh({ result: { notFound: 2, failed: 1 } })).toBe(
        "0 refreshed, 0 found, 0 changed, 2 not found, 1 failed.",
    )
})

test("lists each manga with issues once, and explains each issue", () => {
    const issues = [
        { mediaId: 1, kind: "not_found" as const },
        { mediaId: 2, kind: "provider_error" as const, providers: ["A", "B"] },
        { mediaId: 2, kind: "not_found" as const },
    ]
    // Manga 2 has two issues but appears once, in the order of first occurrence.
    expect(listMediaWithIssues({ result: { issues } })).toEqual([1, 2])
    expect(listMediaWithIssues({ result: { issues } }, "provider_error")).toEqual([2])
    expect(issues.map((issue) => explainSourceRefreshIssue(issue, "refresh_selected"))).toEqual([
        "The saved source returned no chapters.",
        "One or more providers failed. A, B",
        "The saved source returned no chapters.",
    ])
    // For `not_found`, the mode decides the wording.
    expect(explainSourceRefreshIssue({ kind: "not_found" }, "find_missing")).toBe("No matching source was found.")
})
