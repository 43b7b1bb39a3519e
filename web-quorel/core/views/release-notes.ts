import type { LatestUpdate } from "../records/app-update"

type NoteKind = "critical" | "highlight" | "ordinary" | "detail"

/** The marks with U+FE0F count only as pictures, not as text signs. */
const MARKS: [NoteKind, string[]][] = [
    ["critical", ["🚑\uFE0F"]],
    ["highlight", ["🎉", "✨"]],
    ["ordinary", [..."💄🦺🚀🔧🔍🔒🔑🔗🔨🎨📝🔄🩹", ...["⚡", "⬆", "🏗", "♻", "⏪"].map((sign) => `${sign}\uFE0F`)]],
]

/** The items of the notes' first section. Their indentation stays. */
export function getReleaseNoteLines(update: LatestUpdate | null | undefined): string[] {
    const [section = ""] = (update?.release?.body ?? "").split("---")
    return section.split(/\r?\n/).filter((line) => line.trim().startsWith("-"))
}

/** What a line is about, by the mark that its author gave it. */
export function getNoteKind(line: string): NoteKind {
    return MARKS.find(([, marks]) => marks.some((mark) => line.includes(mark)))?.[0] ?? "detail"
}
