type Maybe<Value> = Value | null | undefined

/** Converts AniList's mean score from a scale of 100 to one of 10. */
export function formatMeanScore(meanScore: Maybe<number>): string {
    return meanScore ? (meanScore / 10).toFixed(1) : "-"
}

export function formatScoreAvg(meanScore: Maybe<number>): string | undefined {
    return meanScore ? `Score Avg ${formatMeanScore(meanScore)}` : undefined
}

/** Formats a score on a scale of 10. Scores above 10 are assumed to be out of 100. */
export function formatScoreLabel(score: Maybe<number>): string {
    if (!score) return "-"
    return String(score > 10 ? score / 10 : score)
}

export function formatCount(count: Maybe<number>): string {
    return (count ?? 0).toLocaleString()
}

export function formatTitles(count: Maybe<number>): string {
    return `${formatCount(count)} titles`
}

export function toHours(minutes: Maybe<number>): number {
    return Math.round((minutes ?? 0) / 60)
}

export function joinStatParts(...parts: Maybe<string>[]): string | undefined {
    return parts.filter(Boolean).join(" - ") || undefined
}
