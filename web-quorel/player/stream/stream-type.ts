const HLS_MIME_TYPES = [
    "application/vnd.apple.mpegurl",
    "audio/mpegurl",
    "audio/x-mpegurl",
    "application/x-mpegurl",
    "video/x-mpegurl",
    "video/mpegurl",
    "application/mpegurl",
]

const PROBE_TIMEOUT = 5000

export function isHlsUrl(url: string): boolean {
    return /\.m3u8(\?|$)/i.test(url)
}

export function isProgressiveVideoUrl(url: string): boolean {
    return /\.(mp4|avi|3gp|ogg)(\?|$)/i.test(url)
}

/** Whether the stream is an HLS playlist, according to its URL or type. */
export function isHlsStream(url: string, streamType: string | null | undefined): boolean {
    return streamType === "hls" || isHlsUrl(url)
}

/** Detects HLS by the content type of the response. */
export async function detectStreamType(url: string): Promise<"hls" | "unknown"> {
    try {
        const signal = AbortSignal.timeout(PROBE_TIMEOUT)
        const reply = await fetch(url, { method: "HEAD", cache: "no-store", signal })
        if (!reply.ok) {
            console.warn(`Failed to detect the stream's type: ${reply.status}`)
            return "unknown"
        }
        const type = reply.headers.get("Content-Type")?.toLowerCase() ?? ""
        return HLS_MIME_TYPES.includes(type) ? "hls" : "unknown"
    } catch (error) {
        if (error instanceof DOMException && error.name === "TimeoutError") console.warn("Request timed out")
        else console.error("Failed to detect the stream's type", error)
        return "unknown"
    }
}
