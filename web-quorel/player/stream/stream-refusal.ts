const PATIENCE = 5000

/**
 * Why the server doesn't give a stream; nothing when it does, or takes its time. The browser itself reports a refused
 * address as a format that it can't play.
 */
export async function findStreamRefusal(address: string): Promise<string | undefined> {
    try {
        const { ok, status, statusText, body } = await fetch(address, {
            cache: "no-store",
            signal: AbortSignal.timeout(PATIENCE),
        })
        // The film itself isn't wanted.
        void body?.cancel()
        return ok ? undefined : `The server refused the stream: ${status} ${statusText}`.trimEnd()
    } catch (error) {
        const isSlow = error instanceof DOMException && error.name === "TimeoutError"
        return isSlow ? undefined : "The server that has the stream can't be reached."
    }
}
