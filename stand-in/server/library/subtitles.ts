/**
 * Converts subtitles by reading them into cues with times in seconds and writing these as WebVTT
 * or ASS. The content decides on the reader: a line that starts with "Dialogue:" means ASS,
 * anything else is read as blocks separated by empty lines.
 */
interface Cue {
    /** Seconds. */
    start: number
    end: number
    text: string
}

const ASS_HEAD = `[Script Info]
ScriptType: v4.00+
PlayResX: 1920
PlayResY: 1080

[V4+ Styles]
Format: Name, Fontname, Fontsize, PrimaryColour, OutlineColour, Bold, BorderStyle, Outline, Shadow, Alignment, MarginV
Style: Default,Arial,64,&H00FFFFFF,&H00000000,0,1,3,1,2,60

[Events]
Format: Layer, Start, End, Style, Name, MarginL, MarginR, MarginV, Effect, Text
`

/** Converts SubRip, WebVTT or ASS subtitles. */
export function convertSubtitles(source: string, target: "vtt" | "ass"): string {
    const text = source.replace(/^\uFEFF/, "").replaceAll("\r\n", "\n")
    const cues = /^Dialogue:/m.test(text) ? readAss(text) : readBlocks(text)
    if (target === "vtt") {
        const blocks = cues.map(({ start, end, text }) => `${writeTime(start, 3)} --> ${writeTime(end, 3)}\n${text}\n`)
        return ["WEBVTT\n", ...blocks].join("\n")
    }
    const lines = cues.map(({ start, end, text }) => {
        // ASS writes hours with one digit, so "00:01:02.50" loses its first character.
        const times = [start, end].map((time) => writeTime(time, 2).slice(1)).join(",")
        return `Dialogue: 0,${times},Default,,0,0,0,,${text.replaceAll("\n", "\\N")}\n`
    })
    return ASS_HEAD + lines.join("")
}

function readBlocks(text: string): Cue[] {
    return text.split(/\n{2,}/).flatMap((block) => {
        // Cue numbers before the times and settings after them are skipped. Blocks without times,
        // such as the WEBVTT header, yield no cue.
        const [, start = "", end = "", words = ""] = /([\d:.,]+) --> ([\d:.,]+)[^\n]*\n(.*)/s.exec(block) ?? []
        return words ? [{ start: readTime(start), end: readTime(end), text: words.trim() }] : []
    })
}

function readAss(text: string): Cue[] {
    // Skips exactly six fields after the end time, so commas in the text survive.
    return [...text.matchAll(/^Dialogue:[^,]*,([^,]+),([^,]+),(?:[^,]*,){6}(.*)$/gm)].map(
        ([, start = "", end = "", words = ""]) => ({
            start: readTime(start),
            end: readTime(end),
            text: words.replace(/\{[^}]*\}/g, "").replaceAll("\\N", "\n"),
        }),
    )
}

const readTime = (text: string) =>
    text
        .replace(",", ".")
        .split(":")
        .reduce((seconds, part) => seconds * 60 + Number(part), 0)

function writeTime(seconds: number, decimals: number): string {
    const unit = 10 ** decimals
    // Rounds before splitting, so that 59.9996 becomes 00:01:00.000 and the seconds never show 60.
    const units = Math.round(seconds * unit)
    const pad = (value: number, length = 2) => String(Math.floor(value)).padStart(length, "0")
    const whole = Math.floor(units / unit)
    return `${pad(whole / 3600)}:${pad((whole / 60) % 60)}:${pad(whole % 60)}.${pad(units % unit, decimals)}`
}
