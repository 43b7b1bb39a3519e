import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import type { MessageCall } from "../operation"

export interface Position {
    /** Seconds, at a moment in milliseconds. */
    currentTime: number
    at: number
    paused: boolean
}

export interface Follower {
    call: MessageCall
    /** Where its player is; absent until it plays. */
    position?: Position
}

/** What the host plays, and who follows it, by their ids. It belongs to the host. */
export const sharedPlayback = () => ({
    isPartyOpen: false,
    clientId: "",
    stream: undefined as VideoCorePlaybackInfo | undefined,
    position: undefined as Position | undefined,
    followers: new Map<string, Follower>(),
})

export function isInWatchParty({ state, client }: MessageCall): boolean {
    const { isPartyOpen, followers } = state.host.get(sharedPlayback)
    if (!state.guestNumber) return isPartyOpen
    return [...followers.values()].some(({ call }) => call.client.id === client.id)
}
