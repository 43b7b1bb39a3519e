import { diagnoseStream, findStreamError } from "../stream/stream-diagnosis"
import { type HlsFailure, isCodecFailure } from "./hls-playback"

interface MediaErrorDescription {
    text: string
    hint?: string
}

/** Error messages by `MediaError.code`. */
const MEDIA_ERRORS: { [code: number]: MediaErrorDescription } = {
    1: { text: "Media playback aborted" },
    2: { text: "Network error occurred: Check the console and network tab for more details" },
    3: {
        text: "Media decode error: codec not supported or corrupted file",
        hint: "This is likely a codec compatibility issue.",
    },
    4: { text: "Media format not supported", hint: "The video codec/container format is not supported." },
}

export const UNDECODABLE_PICTURE =
    "The player does not support this video codec. Please try another file or use an external player."

const UNDECODABLE_STREAM =
    "The player does not support the codecs of this stream. Please try another one or use an external player."

/**
 * Returns an error message that explains why the video element can't play the URL. Returns `playAsHls` instead if it is
 * given and the URL turns out to be an HLS playlist.
 */
export async function explainMediaError(
    error: MediaError | null,
    address: string,
    playAsHls?: () => void,
): Promise<string | (() => void)> {
    const { refusal, isPlaylist } = await diagnoseStream(address)
    if (isPlaylist && playAsHls) return playAsHls
    if (refusal || !error) return refusal ?? "Unknown error"
    const { text, hint } = MEDIA_ERRORS[error.code] ?? { text: error.message || "Unknown media error" }
    return hint ? `${text}\n\n${hint}` : text
}

export async function explainHlsFailure(failure: HlsFailure, address: string): Promise<string> {
    if (isCodecFailure(failure)) return UNDECODABLE_STREAM
    return (await findStreamError(address)) ?? `HLS error: ${failure.error?.message ?? failure.details}`
}
