/**
 * Guesses a subtitle format from the text itself: headers and markers are tried before the style
 * of the times, where a comma means `srt` and a dot `vtt`.
 */
export type SubtitleFormat = "ass" | "vtt" | "ttml" | "stl" | "srt" | "unknown"

const COMMA_TIMES = String.raw`\d{2}:\d{2}:\d{2},\d{3}\s*-->\s*\d{2}:\d{2}:\d{2},\d{3}`

/** The first pattern that matches determines the format. */
const FORMATS: [SubtitleFormat, RegExp][] = [
    ["ass", /^\[(Script Info|V4\+? Styles)\]/im],
    ["vtt", /^\uFEFF?WEBVTT\b/im],
    ["ttml", /^<\?xml[\s\S]*<tt[:\s>]|^<tt[:\s>]/im],
    ["stl", /^\{\d+\}/m],
    ["srt", new RegExp(COMMA_TIMES)],
    ["vtt", new RegExp(COMMA_TIMES.replaceAll(",", String.raw`\.`))],
]

export function detectSubtitleFormat(text: string): SubtitleFormat {
    // `trim` also removes a byte order mark, which would otherwise keep `[Script Info]` from
    // matching at the start of its line.
    const content = text.trim()
    return FORMATS.find(([, pattern]) => pattern.test(content))?.[0] ?? "unknown"
}

export function isSubtitleFileName(name: string): boolean {
    return /\.(srt|ass|ssa|vtt|txt|ttml|stl)$/i.test(name)
}
