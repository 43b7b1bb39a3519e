import type { Received } from "./received"

/** Straight to the host, or through a Cloud Room. */
export type CovenaConnectionMode = "direct" | "rooms"

export type WatchPartyParticipant = Received<{
    /** "host" for the host. */
    id: string
    username: string
    isHost: boolean
    /** The others get the stream from this participant. */
    isRelayOrigin: boolean
    /** 0 to 1. */
    bufferHealth: number
    /** Milliseconds. */
    latency: number
    isBuffering: boolean
}>

export type WatchPartySession = Received<{
    /** By their ids, the host included. */
    participants: { [peerId: string]: WatchPartyParticipant }
    isRelayMode: boolean
    isRoom: boolean
}>

/** How this server is linked to others. */
export type CovenaStatus = Received<{
    isHost: boolean
    /** As a peer. */
    isConnectedToHost: boolean
    connectionMode: CovenaConnectionMode
    hostConnectionStatus: Received<{
        /** This server's id at the host. */
        peerId: string
        /** The host's. */
        username: string
        connectionMode: CovenaConnectionMode
    }>
    connectedPeers: string[]
    currentWatchPartySession: WatchPartySession
    currentRoom: Received<{
        roomId: string
        /** Date text. */
        expiresAt: string
    }>
}>

export type WatchPartyChatMessage = Received<{
    messageId: string
    /** The sender's; "host" for the host. */
    peerId: string
    username: string
    message: string
    /** Date text. */
    timestamp: string
}>
