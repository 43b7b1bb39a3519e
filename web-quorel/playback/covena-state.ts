import { atom, useAtomValue } from "jotai"
import type { Received } from "@/core/records/received"

export type CovenaConnectionMode = "direct" | "rooms"

export type WatchPartyParticipant = Received<{
    /** "host" for the host. */
    id: string
    username: string
    isHost: boolean
    isRelayOrigin: boolean
    /** 0 to 1. */
    bufferHealth: number
    /** Milliseconds. */
    latency: number
    isBuffering: boolean
}>

export type WatchPartySession = Received<{
    /** By peer id, the host included. */
    participants: { [peerId: string]: WatchPartyParticipant }
    isRelayMode: boolean
    /** It runs through a Cloud Room. */
    isRoom: boolean
}>

/** How this server is linked to others. */
export type CovenaStatus = Received<{
    isHost: boolean
    isConnectedToHost: boolean
    connectionMode: CovenaConnectionMode
    hostConnectionStatus: Received<{
        /** This server's own id at its host. */
        peerId: string
        /** The host's name. */
        username: string
        connectionMode: CovenaConnectionMode
    }>
    connectedPeers: string[]
    currentWatchPartySession: WatchPartySession
    currentRoom: Received<{ roomId: string; expiresAt: string }>
}>

export const covenaModalOpenAtom = atom(false)

/** Absent until the server has first told; null when it told nothing. */
export const covenaStatusAtom = atom<CovenaStatus | null | undefined>(undefined)

export function useCovenaStatus(): CovenaStatus | null | undefined {
    return useAtomValue(covenaStatusAtom)
}
