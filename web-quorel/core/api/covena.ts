import type { CovenaPlayVideoRequest } from "../records/playback-request"
import { mutation, query } from "./hook-factories"

interface WatchPartySettings {
    /** Maximum difference in seconds between the participants' playback positions. */
    syncThreshold: number
    /** Maximum time in seconds that the others wait for a participant who is buffering. */
    maxBufferWaitTime: number
}

type Empty = Record<string, never>

export const useCovenaReconnectToHost = mutation("COVENA", "CovenaReconnectToHost").sends<Empty>()

export const useCovenaRemoveStaleConnections = mutation("COVENA", "CovenaRemoveStaleConnections").sends<Empty>()

/** Plays a file that is stored on the connected Covena host. */
export const useCovenaPlayVideo = mutation("COVENA", "CovenaPlayVideo").sends<CovenaPlayVideoRequest>()

export const useCovenaCreateWatchParty = mutation("COVENA", "CovenaCreateWatchParty").sends<{
    settings: WatchPartySettings
}>()

export const useCovenaJoinWatchParty = mutation("COVENA", "CovenaJoinWatchParty").sends<{
    /** Empty if this client has no ID. */
    clientId: string
}>()

export const useCovenaLeaveWatchParty = mutation("COVENA", "CovenaLeaveWatchParty").sends()

export const useCovenaSendChatMessage = mutation("COVENA", "CovenaSendChatMessage").sends<{ message: string }>()

export const useCovenaCreateAndJoinRoom = mutation("COVENA", "CovenaCreateAndJoinRoom").sends()

export const useCovenaDisconnectFromRoom = mutation("COVENA", "CovenaDisconnectFromRoom").sends()

export const useCovenaRoomsAvailable = query("COVENA", "CovenaRoomsAvailable").returns<boolean>()
