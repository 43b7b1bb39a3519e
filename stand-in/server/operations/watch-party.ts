import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import type { PlaybackPosition, VideoCoreEvent } from "@/core/records/video-core-messages"
import type { MessageCall } from "../operation"
import type { ServerState } from "../server-state"
import { findStreamedFile } from "./file-streams"
import { type Follower, type Position, sharedPlayback } from "./shared-playback"
import { openInPlayer } from "./video-opening"
import { closePlayer, currentPlayback, sendPlayerCommand } from "./video-playback"

/** Seconds that a follower may be ahead of or behind the host. */
const TOLERANCE = 3

const playbackOf = ({ state }: MessageCall) => state.host.get(sharedPlayback)

const toPosition = ({ currentTime, paused }: Pick<PlaybackPosition, "currentTime" | "paused">): Position => ({
    currentTime,
    paused,
    at: Date.now(),
})

const timeAt = ({ currentTime, at, paused }: Position, now: number) =>
    paused ? currentTime : currentTime + (now - at) / 1000

export const openParty = (host: ServerState) => void Object.assign(host.get(sharedPlayback), { isPartyOpen: true })

export function closeParty(call: MessageCall) {
    const playback = playbackOf(call)
    playback.isPartyOpen = false
    playback.followers.clear()
}

/** Adds a follower. If the host already plays a video, it also opens for the follower. */
export function follow(call: MessageCall, peerId: string) {
    const { followers, stream } = playbackOf(call)
    const follower = { call }
    followers.set(peerId, follower)
    if (stream) openFor(call, stream)
}

export const unfollow = (call: MessageCall, peerId: string) => playbackOf(call).followers.delete(peerId)

function openFor(call: MessageCall, { onlinestreamParams, localFile, streamPath }: VideoCorePlaybackInfo) {
    const path = localFile?.path ?? streamPath
    if (path) return openInPlayer(call, findStreamedFile(call.state, path), "covena")
    if (!onlinestreamParams) return
    const { mediaId = 0, episodeNumber = 0, provider, server, quality, dubbed } = onlinestreamParams
    const payload = {
        mediaId: Number(mediaId),
        episodeNumber: Number(episodeNumber),
        provider: provider ?? "",
        server: server ?? "",
        quality: quality ?? "",
        dubbed: Boolean(dubbed),
    }
    call.tell("videocore", { type: "start-onlinestream-watch-party", payload })
}

/** Adjusts the position and pause state of a follower's player to the host's. */
function align(follower: Follower, host: Position | undefined) {
    const { call, position } = follower
    if (!host || !position) return
    const now = Date.now()
    const currentTime = timeAt(host, now)
    if (Math.abs(currentTime - timeAt(position, now)) > TOLERANCE) {
        sendPlayerCommand(call, { type: "seek-to", payload: currentTime })
    }
    if (host.paused !== position.paused) sendPlayerCommand(call, { type: host.paused ? "pause" : "resume" })
    follower.position = { ...host, currentTime, at: now }
}

/** Handles the events of all players. The host's events control the followers' players. */
export function shareWithWatchParty(call: MessageCall, event: VideoCoreEvent) {
    const playback = playbackOf(call)
    if (call.state.guestNumber) {
        const follower = [...playback.followers.values()].find((each) => each.call.client.id === call.client.id)
        if (!follower || event.type !== "video-status" || !event.payload.duration) return
        follower.position = toPosition(event.payload)
        return align(follower, playback.position)
    }
    if (event.type === "video-loaded") {
        const { playbackInfo } = event.payload.state
        Object.assign(playback, { clientId: call.client.id, stream: playbackInfo, position: undefined })
        for (const follower of playback.followers.values()) {
            follower.position = undefined
            openFor(follower.call, playbackInfo)
        }
    }
    if (playback.clientId !== call.client.id) return
    switch (event.type) {
        case "video-status":
            // Without a duration, the video hasn't loaded yet.
            if (!event.payload.duration) return
            playback.position = toPosition(event.payload)
            break
        case "video-paused":
        case "video-seeked":
            playback.position = toPosition(event.payload)
            break
        case "video-resumed":
            playback.position = toPosition({ ...event.payload, paused: false })
            break
        case "video-terminated":
            // Keep the followers' players open if the host is already opening another video.
            if (currentPlayback(call)) return
            playback.stream = undefined
            playback.position = undefined
            for (const { call } of playback.followers.values()) closePlayer(call)
            return
        default:
            return
    }
    for (const follower of playback.followers.values()) align(follower, playback.position)
}
