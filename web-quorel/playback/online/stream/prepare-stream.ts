import { getServerBaseUrl } from "@/core/api/server-address"
import { createLogger } from "@/core/browser/logger"
import { redactSecrets } from "@/core/browser/redact-secrets"
import type { OnlineStreamVideoSource } from "@/core/records/onlinestream"
import type { SubtitleFileTrack } from "@/core/records/playback-info"
import { detectStreamType, isHlsUrl, isProgressiveVideoUrl } from "@/player/stream/stream-type"
import { isKnownOnlinestreamSourceType } from "../onlinestream-source"

const log = createLogger("ONLINESTREAM")

const PROXY = "/api/v1/proxy"

export interface PreparedStream {
    url: string
    streamType: "hls" | "native"
    subtitleTracks: SubtitleFileTrack[]
}

/** Returns the query parameter that authorizes a request without the token header. */
type SignEndpoint = (endpoint: string, prefix: string) => Promise<string>

/** Returns the URL and the type of a source's stream, with its subtitles. */
export async function prepareStream(source: OnlineStreamVideoSource, sign: SignEndpoint): Promise<PreparedStream> {
    const toAddress = await chooseRoute(source, sign)
    const url = toAddress(source.url)
    const subtitles = source.subtitles ?? []
    const hasDefault = subtitles.some(({ isDefault }) => isDefault)
    return {
        url,
        streamType: await findStreamType(url, source.type),
        subtitleTracks: subtitles.map((subtitle, index) => ({
            index,
            label: subtitle.language,
            src: toAddress(subtitle.url),
            language: subtitle.language,
            default: hasDefault ? subtitle.isDefault === true : index === 0,
        })),
    }
}

/**
 * Returns a function that converts the source's URLs. If the source needs headers, the URLs lead to the server's proxy,
 * because a page can't set all headers itself.
 */
async function chooseRoute({ headers }: OnlineStreamVideoSource, sign: SignEndpoint) {
    if (!headers || Object.keys(headers).length === 0) return (url?: string | null) => url ?? ""
    const sent = encodeURIComponent(JSON.stringify(headers))
    const token = await sign(PROXY, "&")
    return (url?: string | null) =>
        `${getServerBaseUrl()}${PROXY}?url=${encodeURIComponent(url ?? "")}&headers=${sent}${token}`
}

async function findStreamType(url: string, type: OnlineStreamVideoSource["type"]): Promise<"hls" | "native"> {
    if (type === "mp4" && isProgressiveVideoUrl(url)) return "native"
    if (type === "m3u8" && isHlsUrl(url)) return "hls"
    log.warning("Verifying original video source type", type, redactSecrets(url))
    if ((await detectStreamType(url)) === "hls") {
        log.info("Detected HLS source type")
        return "hls"
    }
    if (!isKnownOnlinestreamSourceType(type)) return "native"
    return type === "m3u8" || url.endsWith(".m3u8") ? "hls" : "native"
}
