/*
 * Turns a sample anime and an episode number into the videos that a simulated streaming provider
 * offers. The provider alone picks the behaviour: playable videos, videos whose files are gone, a
 * long silence that ends in a 504, or an empty list. Each returned entry is built by `describe`,
 * which fills in the fields that don't differ between videos.
 */
import { setTimeout as pause } from "node:timers/promises"
import type { OnlineStreamVideoSource } from "@/core/records/onlinestream"
import { ONLINE_PROVIDERS } from "../library/online-providers"
import type { SampleAnime } from "../library/sample-library"
import type { Call } from "../operation"
import { RequestFailure } from "../request-failure"
import { subtitleTracks } from "../video/video"
import { GUARDED_STREAMS, GUARDED_STREAMS_REFERRER, SAMPLE_STREAMS } from "./sample-streams"

/** Time in ms until the provider `withoutAnswer` fails. Clients stop waiting earlier. */
const SILENCE = 60_000

export async function findVideos(
    { server }: Call,
    provider: string,
    { media }: SampleAnime,
    episodeNumber: number,
    isDubbed: boolean,
): Promise<OnlineStreamVideoSource[]> {
    // A provider that no case names gets an empty list instead of an error, so refusing unknown
    // names is left to the caller.
    switch (provider) {
        case ONLINE_PROVIDERS.playing:
            return listVideos(server, `${media.id}-${episodeNumber}`, isDubbed)
        case ONLINE_PROVIDERS.withDeadVideos:
            return ["mp4", "m3u8"].map((type) => describe("Aerial", `${server}${SAMPLE_STREAMS}gone.${type}`, "auto"))
        case ONLINE_PROVIDERS.withoutAnswer:
            // With `ref: false` the pending timer doesn't keep the Node process alive during this
            // minute.
            await pause(SILENCE, undefined, { ref: false })
            throw new RequestFailure(504, "The provider does not answer")
        default:
            return []
    }
}

/**
 * Adds the episode to each URL, because the client uses a video's URL as the playback's ID. All episodes of an anime
 * have the same video.
 */
function listVideos(server: string, episode: string, isDubbed: boolean) {
    const sound = isDubbed ? "dubbed" : "original"
    // These URLs leave out `sound`, so the dubbed and the original version share their subtitles.
    const subtitles = subtitleTracks().map(({ number, name }, index) => ({
        url: `${server}${SAMPLE_STREAMS}film-${episode}-${number}.vtt`,
        language: name,
        isDefault: index === 0,
    }))
    // Episode 1 of anime 1001 without dubbing gives `film-1001-1-original-1080p.mp4` and the same
    // name with `720p`.
    const files = ["1080p", "720p"].map((quality) =>
        describe("Harbour", `${server}${SAMPLE_STREAMS}film-${episode}-${sound}-${quality}.mp4`, quality, subtitles),
    )
    // Only this video needs a request header. The spread below replaces the empty `headers` from
    // `describe`.
    const stream = describe("Lighthouse", `${server}${GUARDED_STREAMS}${sound}.m3u8?episode=${episode}`, "auto")
    return [...files, { ...stream, headers: { Referer: GUARDED_STREAMS_REFERRER } }]
}

/**
 * The type is searched for inside the URL, not at its end, because a query such as
 * `?episode=1001-1` can follow the extension.
 */
const describe = (
    server: string,
    url: string,
    quality: string,
    subtitles: OnlineStreamVideoSource["subtitles"] = [],
): OnlineStreamVideoSource => ({
    server,
    url,
    quality,
    label: quality,
    type: url.includes(".m3u8") ? "m3u8" : "mp4",
    headers: {},
    subtitles,
})
