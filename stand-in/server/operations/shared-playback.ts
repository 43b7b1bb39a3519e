import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import type { MessageCall } from "../operation"

export interface Position {
    /** Position in seconds at the time `at`, which is in ms. */
    currentTime: number
    at: number
    paused: boolean
}

export interface Follower {
    call: MessageCall
    /** Last known position of the follower's player. Undefined until the player reports one. */
    position?: Position
}

/**
 * The video that the host plays, and the followers of the watch party by their IDs. Always stored in the host's state.
 */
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
