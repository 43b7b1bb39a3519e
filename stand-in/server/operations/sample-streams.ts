import { StreamReply } from "../byte-ranges"
import { openFilm } from "../film/film"
import { FILM_ODDITIES } from "../film/film-oddities"
import { changeAddresses, writeMasterPlaylist, writeMediaPlaylist } from "../film/hls-playlists"
import { readSampleFile } from "../film/sample-folder"
import { writeSubtitleFile } from "../film/subtitle-files"
import { convertSubtitles } from "../library/subtitles"
import { type Call, FileReply } from "../operation"
import { RequestFailure } from "../request-failure"
import type { ServerState } from "../server-state"
import { findAnime } from "./anime"

/** In place of the web: what online providers name lies here. */
export const SAMPLE_STREAMS = "/sample-streams/"
/** The same for requests that come from a certain page, which a browser can't pretend; the proxy can. */
export const GUARDED_STREAMS = "/guarded-streams/"
export const GUARDED_STREAMS_REFERRER = "https://night-signal.example/"

const HLS_TYPES: Record<string, string> = { mp4: "video/mp4", m4s: "video/iso.segment" }
const PLAYLIST_TYPE = "application/vnd.apple.mpegurl"
const STREAM_DURATION = 24 * 60

/** The sample once more: as a stream in three sizes, as a file, or only its subtitles. */
function openStream(state: ServerState, name: string): FileReply | StreamReply {
    const [, mediaId, part = ""] = /^film-(\d+)-\d+-(\w+)[\w-]*\.(?:mp4|vtt)$/.exec(name) ?? []
    if (mediaId) {
        // A dubbed film is one whose first sound is left out.
        const { file } = openFilm(
            { name: part === "dubbed" ? FILM_ODDITIES.undecodableSound : "" },
            findAnime(state, mediaId),
        )
        if (name.endsWith(".vtt")) {
            return new FileReply(convertSubtitles(writeSubtitleFile(file, Number(part)), "vtt"), "text/vtt")
        }
        return new StreamReply(file.size, (from, to) => file.read(from, to), "video/mp4")
    }
    return openHls(name, STREAM_DURATION)
}

/** The subtitles at an address of this server; nothing for any other. */
export function readSampleSubtitles(state: ServerState, path: string): string | undefined {
    if (!path.startsWith(SAMPLE_STREAMS) || !path.endsWith(".vtt")) return undefined
    const reply = openStream(state, path.slice(SAMPLE_STREAMS.length))
    return reply instanceof FileReply ? String(reply.body) : undefined
}

/** The sample as an HLS stream of so many seconds: one of its playlists or segments. */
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

/** Leads what a playlist names through the proxy, too. It asks for a token of its own there. */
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
    /** In place of the video site that has the trailers. */
    GetTrailer({ params: { id }, query }: Call<"id">) {
        const sound = query.has("mute") ? "muted" : "controls"
        const film = `${SAMPLE_STREAMS}${encodeURIComponent(id)}.mp4`
        const style = "position: fixed; inset: 0; width: 100%; height: 100%; background: black"
        return new FileReply(`<video src="${film}" ${sound} autoplay loop style="${style}"></video>`, "text/html")
    },
    GetGuardedStream() {
        throw new RequestFailure(403, `Only requests from ${GUARDED_STREAMS_REFERRER} are answered`)
    },
    /** Fetches nothing from outside. */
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
