import type { LatestUpdate } from "../records/app-update"

type NoteKind = "critical" | "highlight" | "ordinary" | "detail"

/** Emoji that mark a line's kind. Some only match with U+FE0F, which requests the emoji form of a character. */
const MARKS: [NoteKind, string[]][] = [
    ["critical", ["🚑\uFE0F"]],
    ["highlight", ["🎉", "✨"]],
    ["ordinary", [..."💄🦺🚀🔧🔍🔒🔑🔗🔨🎨📝🔄🩹", ...["⚡", "⬆", "🏗", "♻", "⏪"].map((sign) => `${sign}\uFE0F`)]],
]

/** Returns the list items from the first section of the release notes, with their indentation. */
export function getReleaseNoteLines(update: LatestUpdate | null | undefined): string[] {
    const [section = ""] = (update?.release?.body ?? "").split("---")
    return section.split(/\r?\n/).filter((line) => line.trim().startsWith("-"))
}

/** Returns the kind of a line according to the emoji that it contains. */
export function getNoteKind(line: string): NoteKind {
    return MARKS.find(([, marks]) => marks.some((mark) => line.includes(mark)))?.[0] ?? "detail"
}
