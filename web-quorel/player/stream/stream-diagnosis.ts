const PATIENCE = 5000
const PLAYLIST_MARK = "#EXTM3U"

/** Result of a request to a stream's URL. */
interface StreamExamination {
    /** Error message if the server rejected the request or can't be reached. */
    refusal?: string
    isPlaylist?: boolean
}

/** Finds out why a URL doesn't play. Browsers report failed requests and playlists alike as an unsupported format. */
export async function diagnoseStream(address: string): Promise<StreamExamination> {
    try {
        const { ok, status, statusText, body } = await fetch(address, {
            cache: "no-store",
            signal: AbortSignal.timeout(PATIENCE),
        })
        if (ok) return { isPlaylist: body !== null && (await beginsAsPlaylist(body)) }
        void body?.cancel()
        return { refusal: `The server refused the stream: ${status} ${statusText}`.trimEnd() }
    } catch (error) {
        const isSlow = error instanceof DOMException && error.name === "TimeoutError"
        return isSlow ? {} : { refusal: "The server that has the stream can't be reached." }
    }
}

/** Returns an error message, or undefined if the server sends the stream or doesn't respond in time. */
export async function findStreamError(address: string): Promise<string | undefined> {
    return (await diagnoseStream(address)).refusal
}

/** Reads only the first bytes, so that the video isn't downloaded. */
async function beginsAsPlaylist(body: ReadableStream<Uint8Array>): Promise<boolean> {
    const reader = body.getReader()
    const decoder = new TextDecoder()
    let text = ""
    while (text.length < PLAYLIST_MARK.length) {
        const { done, value } = await reader.read()
        if (done) break
        text = (text + decoder.decode(value, { stream: true })).trimStart()
    }
    void reader.cancel()
    return text.startsWith(PLAYLIST_MARK)
}
