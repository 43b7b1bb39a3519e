import { splitList } from "./split-list"

interface Labelled {
    label: string | null
}

interface SearchOptions {
    /** If true, the ending is ignored in videos that have an intro but no opening. On by default. */
    guardIntro?: boolean
}

export type ChapterClass = "Opening" | "Ending" | "Intro" | "Outro"

const CLASSES: [ChapterClass, RegExp][] = [
    ["Opening", /opening$|^opening\s|^op$/im],
    ["Ending", /ending$|^ending\s|^ed$|^credits/im],
    ["Intro", /^intro$|recap/im],
    ["Outro", /^outro$/im],
]

export function classifyChapterLabel(label: string | null | undefined): ChapterClass | undefined {
    return label ? CLASSES.find(([, pattern]) => pattern.test(label))?.[0] : undefined
}

export function findOpeningAndEndingChapters<Chapter extends Labelled>(
    chapters: Chapter[],
    { guardIntro = true }: SearchOptions = {},
): { opening: Chapter | null; ending: Chapter | null } {
    const find = (wanted: ChapterClass) => chapters.find(({ label }) => classifyChapterLabel(label) === wanted) ?? null
    const opening = find("Opening")
    if (guardIntro && !opening && find("Intro")) return { opening: null, ending: null }
    return { opening, ending: find("Ending") }
}

/**
 * Returns the opening and ending found by `findOpeningAndEndingChapters`, and all chapters whose label matches one of
 * the user's patterns.
 */
export function filterSkippableChapters<Chapter extends Labelled>(
    chapters: Chapter[],
    skipPatterns: string,
    options?: SearchOptions,
): Chapter[] {
    const { opening, ending } = findOpeningAndEndingChapters(chapters, options)
    const patterns = splitList(skipPatterns).flatMap((text) => compile(text) ?? [])
    return chapters.filter(
        (chapter) =>
            chapter === opening ||
            chapter === ending ||
            (chapter.label && patterns.some((pattern) => pattern.test(chapter.label ?? ""))),
    )
}

/** Returns an error message for the first invalid pattern, or an empty string if all are valid. */
export function validateSkipPatterns(skipPatterns: string): string {
    const invalid = splitList(skipPatterns).find((text) => !compile(text))
    return invalid === undefined ? "" : `Invalid regex: ${invalid}`
}

function compile(text: string): RegExp | undefined {
    try {
        return new RegExp(text, "i")
    } catch {
        return undefined
    }
}

export function getChapterDisplayName(label: string | null | undefined): string {
    const name = classifyChapterLabel(label)
    return name === "Opening" || name === "Ending" ? name : label?.trim() || "Chapter"
}
