/**
 * Builds a readable text for a failed playback from the browser's MediaError, or from the caller's
 * own message when there is no such error.
 */
interface MediaErrorDescription {
    text: string
    hint?: string
}

/** By `MediaError.code`. */
const MEDIA_ERRORS: { [code: number]: MediaErrorDescription } = {
    1: { text: "Media playback aborted" },
    2: { text: "Network error occurred: Check the console and network tab for more details" },
    3: {
        text: "Media decode error: codec not supported or corrupted file",
        hint: "This is likely a codec compatibility issue.",
    },
    4: { text: "Media format not supported", hint: "The video codec/container format is not supported." },
}

/** What went wrong: the element knows more of it than the one who noticed. */
export function describeMediaError(error: MediaError | null | undefined, message: string): string {
    if (!error) return message || "Unknown error"
    // A code outside 1 to 4 falls back to the browser's own message. Code 3 gives its text, a
    // blank line and the codec hint.
    const { text, hint } = MEDIA_ERRORS[error.code] ?? { text: error.message || "Unknown media error" }
    return hint ? `${text}\n\n${hint}` : text
}
