import type { Received } from "./received"

/** "rooms" connects the servers through a Cloud Room, so that the host isn't exposed to the internet. */
export type CovenaConnectionMode = "direct" | "rooms"

export type WatchPartyParticipant = Received<{
    /** Peer ID, or "host" for the host. */
    id: string
    username: string
    isHost: boolean
    /** True if this participant's playback is relayed to the others. */
    isRelayOrigin: boolean
    /** 0 to 1. */
    bufferHealth: number
    /** Milliseconds. */
    latency: number
    isBuffering: boolean
}>

export type WatchPartySession = Received<{
    /** All participants by ID, including the host. */
    participants: { [peerId: string]: WatchPartyParticipant }
    isRelayMode: boolean
    isRoom: boolean
}>

/** This server's connections to other servers. */
export type CovenaStatus = Received<{
    isHost: boolean
    /** True if this server is a peer that is connected to a host. */
    isConnectedToHost: boolean
    connectionMode: CovenaConnectionMode
    hostConnectionStatus: Received<{
        /** This server's peer ID at the host. */
        peerId: string
        /** The host's username. */
        username: string
        connectionMode: CovenaConnectionMode
    }>
    connectedPeers: string[]
    currentWatchPartySession: WatchPartySession
    currentRoom: Received<{
        roomId: string
        expiresAt: string
    }>
}>

export type WatchPartyChatMessage = Received<{
    messageId: string
    /** Peer ID of the sender, or "host" for the host. */
    peerId: string
    username: string
    message: string
    timestamp: string
}>
