/*
 * Turns a subtitle file into ASS text, either directly or through the converter that the caller
 * passes in. Both ways handle their own failures with a log entry and a toast and then resolve to
 * undefined, so a caller only has to check for undefined.
 */
import { getErrorText } from "@/core/browser/error-text"
import { createLogger } from "@/core/browser/logger"
import { toast } from "@/core/browser/toast"
import type { SubtitleFileTrack } from "@/core/records/playback-info"
import { readSubtitleText } from "../logic/subtitle-text"

const log = createLogger("VIDEO CORE SUBTITLES")

export type ConvertToAss = (src?: string, content?: string) => Promise<string | undefined>

/**
 * Returns the ASS text of a subtitle file. Shows an error and returns undefined if the file can't be loaded or
 * converted.
 */
export async function loadAssText(file: SubtitleFileTrack, convert: ConvertToAss): Promise<string | undefined> {
    return file.type === "ass" ? fetchText(file) : convertText(file, convert)
}

async function fetchText({ src, content }: SubtitleFileTrack): Promise<string | undefined> {
    // Without a URL, the text comes from the track itself. Missing text counts as an empty file,
    // not as an error.
    if (!src) return content ?? ""
    try {
        const reply = await fetch(src)
        // fetch also resolves for a status such as 404, and the body of that reply would otherwise
        // be shown as subtitles.
        if (!reply.ok) throw new Error(`The server responded with ${reply.status}`)
        // Without await, a failure while reading the body would bypass the catch block.
        return await readSubtitleText(reply)
    } catch (error) {
        log.error("Error fetching subtitle content", error)
        toast.error("Failed to load subtitle track")
        return undefined
    }
}

async function convertText({ src, content }: SubtitleFileTrack, convert: ConvertToAss): Promise<string | undefined> {
    try {
        const text = await convert(src ?? undefined, content ?? undefined)
        // An empty result counts as a failed conversion.
        if (text) return text
        log.error("Failed to convert subtitle to ASS format")
        toast.error("Failed to convert subtitle track")
    } catch (error) {
        log.error("Error loading track", error)
        toast.error(`Failed to load subtitle track: ${getErrorText(error)}`)
    }
    return undefined
}
