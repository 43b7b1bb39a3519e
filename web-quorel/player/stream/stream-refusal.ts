const PATIENCE = 5000
const PLAYLIST_MARK = "#EXTM3U"

/** What an address leads to. */
interface StreamExamination {
    /** Why the server doesn't give the stream. */
    refusal?: string
    isPlaylist?: boolean
}

/** The browser itself reports a refused address, and a playlist, as a format that it can't play. */
export async function examineStream(address: string): Promise<StreamExamination> {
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

/** Nothing when the server gives the stream, or takes its time. */
export async function findStreamRefusal(address: string): Promise<string | undefined> {
    return (await examineStream(address)).refusal
}

/** Reads no further than it must: the film itself isn't wanted. */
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
