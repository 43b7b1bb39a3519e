/*
 * Parses the text of a filter into conditions and tests a file's metadata against them.
 * `parseMetadataFilter` splits the text at semicolons, and `addSegment` sorts each part into
 * types, AniDB conditions or episode conditions. `matchesMetadataFilter` then needs all of them to
 * hold, so an empty filter matches any file.
 */
import type { EpisodeType, LocalFileMetadata } from "@/core/records/local-file"

const COMPARISONS = {
    ">=": (number: number, value: number) => number >= value,
    "<=": (number: number, value: number) => number <= value,
    ">": (number: number, value: number) => number > value,
    "<": (number: number, value: number) => number < value,
    "=": (number: number, value: number) => number === value,
    "!=": (number: number, value: number) => number !== value,
}

interface Condition {
    operator: keyof typeof COMPARISONS
    value: number
}

/** Conditions for a file's metadata. A file matches the filter if it meets all of them. */
export interface MetadataFilter {
    /**
     * Undefined means no restriction, whereas an empty list matches nothing: "type=extra" names no
     * known type and so excludes all files.
     */
    types?: EpisodeType[]
    excludeTypes?: EpisodeType[]
    episodeConditions: Condition[]
    anidbConditions: (Condition & { prefix: string })[]
}

const EPISODE_TYPES: readonly string[] = ["main", "special", "nc"] satisfies EpisodeType[]

export const isEpisodeType = (text: string): text is EpisodeType => EPISODE_TYPES.includes(text)

/** Parses a filter such as ">=1;!=5;anidb<S3;type=main|special". Parts that aren't conditions are ignored. */
export function parseMetadataFilter(text: string): MetadataFilter {
    const filter: MetadataFilter = { episodeConditions: [], anidbConditions: [] }
    for (const segment of text.split(";")) addSegment(segment.trim().replace(/^!anidb=/, "anidb!="), filter)
    return filter
}

function addSegment(segment: string, filter: MetadataFilter): void {
    const [, isExcluded, types] = /^(!?)type=(.*)/.exec(segment) ?? []
    if (types !== undefined) {
        // A later segment replaces an earlier one of the same kind, so "type=main;type=nc" matches
        // only "nc".
        filter[isExcluded ? "excludeTypes" : "types"] = types.split("|").filter(isEpisodeType)
        return
    }
    // Two-character operators must come first in the pattern. Otherwise ">=5" would be read as ">"
    // followed by "=5", which isn't a number.
    const [, anidbOperator, episodeText] = /^anidb(>=|<=|!=|>|<|=)(.*)/.exec(segment) ?? []
    if (anidbOperator && episodeText !== undefined) {
        const { prefix, number } = parsePrefixedNumber(episodeText)
        filter.anidbConditions.push({ operator: anidbOperator as Condition["operator"], value: number, prefix })
        return
    }
    // The lookahead accepts a bare number without consuming it: "24" gives an empty operator and
    // the number 24, which `toOperator` turns into "=".
    const [, operator, numberText = ""] = /^(>=|<=|!=|>|<|!|=|(?=\d+$))(.*)/.exec(segment) ?? []
    const value = Number.parseInt(numberText, 10)
    if (!Number.isNaN(value)) {
        filter.episodeConditions.push({ operator: toOperator(operator), value })
    }
}

function toOperator(written: string | undefined): Condition["operator"] {
    if (!written) return "="
    return written === "!" ? "!=" : (written as Condition["operator"])
}

/** Splits "S1" into its prefix and number. The prefix is empty unless the text consists of letters and a number. */
export function parsePrefixedNumber(text: string): { prefix: string; number: number } {
    // Text in another form keeps an empty prefix and is read up to its first non-digit: "12b"
    // gives 12, and "" gives 0.
    const [, letters = "", digits = text] = /^([a-z]*)(\d+)$/i.exec(text) ?? []
    return { prefix: letters.toUpperCase(), number: Number.parseInt(digits, 10) || 0 }
}

export function matchesMetadataFilter(
    { episode, type, aniDBEpisode }: LocalFileMetadata,
    { types, excludeTypes, episodeConditions, anidbConditions }: MetadataFilter,
): boolean {
    // Prefixes must be equal even for "!=", so "anidb!=S2" matches "S1" but neither "12" nor "C1".
    // A missing episode number counts as 0.
    const { prefix, number } = parsePrefixedNumber(aniDBEpisode ?? "")
    return (
        episodeConditions.every(({ operator, value }) => COMPARISONS[operator](episode ?? 0, value)) &&
        anidbConditions.every((each) => each.prefix === prefix && COMPARISONS[each.operator](number, each.value)) &&
        (!types || (!!type && types.includes(type))) &&
        !(type && excludeTypes?.includes(type))
    )
}
