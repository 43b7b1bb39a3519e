type ChapterText = string | null | undefined

/** Returns the first number in the string, including its decimals, or 0 if the string contains no number. */
export function parseDecimalChapterNumber(text: ChapterText): number {
    return Number(/\d+(\.\d+)?/.exec(text ?? "")?.[0] ?? 0)
}

/** Returns the chapter number without decimals, for comparison with the user's progress. */
export function parseChapterNumber(text: ChapterText): number {
    return Math.floor(parseDecimalChapterNumber(text))
}

export const isChapterBefore = (one: ChapterText, other: ChapterText) =>
    parseDecimalChapterNumber(one) < parseDecimalChapterNumber(other)

export const isChapterAfter = (one: ChapterText, other: ChapterText) => isChapterBefore(other, one)
