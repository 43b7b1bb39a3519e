import { StreamReply } from "../byte-ranges"
import { convertSubtitles } from "../library/subtitles"
import { type Call, FileReply } from "../operation"
import { RequestFailure } from "../request-failure"
import type { ServerState } from "../server-state"
import { changeAddresses, writeMasterPlaylist, writeMediaPlaylist } from "../video/hls-playlists"
import { readSampleFile } from "../video/sample-folder"
import { SPECIAL_VIDEO_MARKS } from "../video/special-video-marks"
import { writeSubtitleFile } from "../video/subtitle-files"
import { openVideo } from "../video/video"
import { findAnime } from "./anime"

/**
 * Path under which this server provides the videos of online providers and the trailers, so that nothing is loaded from
 * the internet.
 */
export const SAMPLE_STREAMS = "/sample-streams/"
/**
 * Path of streams that simulate a site which only responds to its own pages. Only the proxy can load these streams,
 * because web pages can't send that site's referrer.
 */
export const GUARDED_STREAMS = "/guarded-streams/"
export const GUARDED_STREAMS_REFERRER = "https://night-signal.example/"

const HLS_TYPES: Record<string, string> = { mp4: "video/mp4", m4s: "video/iso.segment" }
const PLAYLIST_TYPE = "application/vnd.apple.mpegurl"
const STREAM_DURATION = 24 * 60

/** Returns the sample video as a file, its subtitles, or a playlist or segment of its HLS stream. */
function openStream(state: ServerState, name: string): FileReply | StreamReply {
    const [, mediaId, part = ""] = /^film-(\d+)-\d+-(\w+)[\w-]*\.(?:mp4|vtt)$/.exec(name) ?? []
    if (mediaId) {
        // The first audio track of dubbed videos is undecodable, so that browsers play the second one.
        const { file } = openVideo(
            { name: part === "dubbed" ? SPECIAL_VIDEO_MARKS.undecodableSound : "" },
            findAnime(state, mediaId),
        )
        if (name.endsWith(".vtt")) {
            return new FileReply(convertSubtitles(writeSubtitleFile(file, Number(part)), "vtt"), "text/vtt")
        }
        return new StreamReply(file.size, (from, to) => file.read(from, to), "video/mp4")
    }
    return openHls(name, STREAM_DURATION)
}

/** Returns the sample subtitles at a path, or undefined for other paths. */
export function readSampleSubtitles(state: ServerState, path: string): string | undefined {
    if (!path.startsWith(SAMPLE_STREAMS) || !path.endsWith(".vtt")) return undefined
    const reply = openStream(state, path.slice(SAMPLE_STREAMS.length))
    return reply instanceof FileReply ? String(reply.body) : undefined
}

/** Returns a playlist or segment of an HLS stream that repeats the sample video. `duration` is in seconds. */
export function openHls(name: string, duration: number): FileReply {
    const [file = "", ending = ""] = name.split(".")
    if (ending === "m3u8") {
        const isMaster = ["master", "original", "dubbed"].includes(file)
        if (isMaster) return new FileReply(writeMasterPlaylist(file === "dubbed"), PLAYLIST_TYPE)
        if (readSampleFile(`hls/${file}-init.mp4`)) {
            return new FileReply(writeMediaPlaylist(file, duration), PLAYLIST_TYPE)
        }
    }
    const segment = readSampleFile(`hls/${name}`)
    if (!segment) throw new RequestFailure(404, `There is no stream ${name}`)
    return new FileReply(segment, HLS_TYPES[ending])
}

/**
 * Changes a playlist's URLs so that the client also requests them through the proxy. Leaves out the token, because the
 * client adds it to each URL.
 */
function leadThroughProxy(playlist: string, address: URL, query: URLSearchParams): string {
    return changeAddresses(playlist, (named) => {
        const parameters = new URLSearchParams(query)
        parameters.delete("token")
        parameters.set("url", String(new URL(named, address)))
        return `/api/v1/proxy?${parameters}`
    })
}

export const sampleStreamOperations = {
    GetSampleStream: ({ state, params: { name } }: Call<"name">) => openStream(state, name),
    /** Simulates the video site that provides the trailers. */
    GetTrailer({ params: { id }, query }: Call<"id">) {
        const sound = query.has("mute") ? "muted" : "controls"
        const address = `${SAMPLE_STREAMS}${encodeURIComponent(id)}.mp4`
        const style = "position: fixed; inset: 0; width: 100%; height: 100%; background: black"
        return new FileReply(`<video src="${address}" ${sound} autoplay loop style="${style}"></video>`, "text/html")
    },
    GetGuardedStream() {
        throw new RequestFailure(403, `Only requests from ${GUARDED_STREAMS_REFERRER} are answered`)
    },
    /** Only serves this server's own streams. Nothing is requested from other servers. */
    GetProxied({ state, query }: Call) {
        const address = new URL(query.get("url") ?? "")
        const headers = JSON.parse(query.get("headers") || "{}")
        const [folder] = /^\/[\w-]+\//.exec(address.pathname) ?? []
        const isGuarded = folder === GUARDED_STREAMS
        if (isGuarded && headers.Referer !== GUARDED_STREAMS_REFERRER) {
            throw new RequestFailure(403, `${address} refuses the request`)
        }
        if (!isGuarded && folder !== SAMPLE_STREAMS) throw new RequestFailure(502, `${address} does not answer`)
        const reply = openStream(state, address.pathname.slice(folder.length))
        if (reply instanceof StreamReply || reply.type !== PLAYLIST_TYPE) return reply
        return new FileReply(leadThroughProxy(String(reply.body), address, query), PLAYLIST_TYPE)
    },
}
