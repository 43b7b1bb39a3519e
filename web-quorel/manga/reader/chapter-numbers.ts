type ChapterText = string | null | undefined

/** The first number in the text, 0 without one. Chapters are ordered by it. */
export function parseDecimalChapterNumber(text: ChapterText): number {
    return Number(/\d+(\.\d+)?/.exec(text ?? "")?.[0] ?? 0)
}

/** The whole number that is compared with the user's progress. */
export function parseChapterNumber(text: ChapterText): number {
    return Math.floor(parseDecimalChapterNumber(text))
}

export const isChapterBefore = (one: ChapterText, other: ChapterText) =>
    parseDecimalChapterNumber(one) < parseDecimalChapterNumber(other)

export const isChapterAfter = (one: ChapterText, other: ChapterText) => isChapterBefore(other, one)
