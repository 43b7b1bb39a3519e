import { setTimeout as pause } from "node:timers/promises"
import type { AnimeTorrent } from "@/core/records/torrent"
import type { StreamCandidate, StreamPlaybackType } from "@/core/records/torrent-stream"
import { findReleases, type Release } from "../library/releases"
import type { Call } from "../operation"
import { RequestFailure } from "../request-failure"
import { findAnime } from "./anime"
import { runningExtensions } from "./extensions"

const CANDIDATES = 4

export interface StreamRequest {
    mediaId: number
    episodeNumber: number
    aniDBEpisode: string
    torrent?: AnimeTorrent
    autoSelect: boolean
    playbackType: StreamPlaybackType
}

/** The player on the server's machine is believed to play. Any other would see that there is nothing. */
export const canPlay = ({ playbackType }: StreamRequest) => playbackType === "default"

export const NO_VIDEO = "The sample torrents hold no video"

/** Time for the clients to show a step. It keeps no process alive. */
export const takeTime = (time: number) => pause(time, undefined, { ref: false })

/** The user's torrent, or else the one with the most seeders. */
export async function selectTorrent(call: Call, request: StreamRequest): Promise<AnimeTorrent & { name: string }> {
    if (request.torrent && !request.autoSelect) return { ...request.torrent, name: request.torrent.name ?? "" }
    const anime = findAnime(call.state, request.mediaId)
    const found = runningExtensions(call.state, "anime-torrent-provider")
        .flatMap(({ id }) => findReleases(anime, id, request.episodeNumber))
        .sort((one, other) => other.torrent.seeders - one.torrent.seeders)
        .slice(0, CANDIDATES)
    const [best] = found
    if (!best) throw new RequestFailure(404, "No torrents found for this episode")

    const tell = (active: boolean, stepDetail: string, status: StreamCandidate["status"]) =>
        call.push("stream-auto-select-status", {
            active,
            stepDetail,
            mediaTitle: anime.media.title.userPreferred,
            episode: request.episodeNumber,
            candidates: found.map((each) => describeCandidate(each, each === best ? status : "waiting")),
        })
    tell(true, "Comparing torrents...", "waiting")
    await takeTime(1200)
    tell(true, "Checking the best torrent...", "analyzing")
    await takeTime(1200)
    tell(false, "Torrent selected", "selected")
    return best.torrent
}

const describeCandidate = ({ torrent }: Release, status: StreamCandidate["status"]): StreamCandidate => ({
    name: torrent.name,
    provider: torrent.provider,
    score: torrent.seeders,
    status,
})
