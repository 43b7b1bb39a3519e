/*
 * Simulates watch parties between applications: a host, its guests and one simulated friend. The
 * room, the party and the set of guests are kept in the state of the first application, reached
 * through `state.host`, so that all applications see the same party. What an application may do
 * follows from its role, which is read from its own settings on each call. Changes to the party
 * are made in the shared record first and then announced, so that clients which read the status in
 * response find the new data.
 */
import { randomUUID } from "node:crypto"
import type { CovenaStatus, WatchPartyParticipant } from "@/core/records/covena"
import type { CovenaPlayVideoRequest } from "@/core/records/playback-request"
import type { MessageCall, Operations } from "../operation"
import { RequestFailure } from "../request-failure"
import type { ServerState } from "../server-state"
import { findHostFile } from "./file-streams"
import { play } from "./playback-manager"
import { serverSettings } from "./stored-settings"
import { openInPlayer } from "./video-opening"
import { closeParty, follow, openParty, unfollow } from "./watch-party"

const HOST = "host"
/** A friend that this server simulates. Other friends are guest applications. */
const FRIEND = { id: "peer-1", username: "Haruka" }
const HOUR = 3_600_000

/**
 * Only the host has the latency 0, and only the others report a buffer health.
 */
const participant = (id: string, username: string): WatchPartyParticipant => ({
    id,
    username,
    isHost: id === HOST,
    isRelayOrigin: false,
    ...(id !== HOST && { bufferHealth: 0.9 }),
    latency: id === HOST ? 0 : 38,
    isBuffering: false,
})

/**
 * Initial links: no room, no party, no guests. Read this through `state.host`, since a guest's own
 * state would give it a separate record.
 */
const covenaLinks = () => ({
    room: undefined as { roomId: string; expiresAt: string } | undefined,
    watchParty: undefined as
        | { participants: Record<string, WatchPartyParticipant>; isRelayMode: boolean; isRoom: boolean }
        | undefined,
    /** States of the open guest applications. */
    guests: new Set<ServerState>(),
})

/**
 * At most one of `isHost` and `isPeer` is true. Both are false if Covena is disabled, or if there
 * is neither a host setting nor a remote server.
 */
interface Role {
    isHost: boolean
    isPeer: boolean
    username: string
    /** Peer ID of the application. */
    id: string
}

function readRole(state: ServerState): Role {
    const { enabled, isHost, username, remoteServerURL } = state.get(serverSettings).covena ?? {}
    const isPeer = Boolean(enabled && !isHost && remoteServerURL)
    // A guest is a peer only while the first application is a host, which is why that
    // application's role is read too. The peer ID adds 2 to the guest number, so guest 1 is
    // "peer-3" and "peer-1" remains free for `FRIEND`.
    return {
        isHost: Boolean(enabled && isHost),
        isPeer: isPeer && (state.host === state || readRole(state.host).isHost),
        username: username || "User",
        id: isHost ? HOST : `peer-${state.guestNumber + 2}`,
    }
}

/**
 * Returns null if the application is neither a Covena host nor connected to one. Guests connect to the first
 * application, which can itself connect to `FRIEND`.
 */
export function readCovenaStatus(state: ServerState): CovenaStatus | null {
    const { isHost, isPeer, id } = readRole(state)
    if (!isHost && !isPeer) return null
    // Reading the status can open a party. If none exists and the first application is itself a
    // peer, the friend is taken to host one, so it is created here. Hosts and guests just get
    // undefined.
    const {
        room,
        guests,
        watchParty = isHost || state.guestNumber ? undefined : openWatchParty(state),
    } = state.host.get(covenaLinks)
    const connectionMode = room ? "rooms" : "direct"
    const hostName = state.guestNumber ? readRole(state.host).username : FRIEND.username
    return {
        isHost,
        isConnectedToHost: isPeer,
        connectionMode,
        ...(isPeer && { hostConnectionStatus: { peerId: id, username: hostName, connectionMode } }),
        connectedPeers: isHost ? [FRIEND.username, ...[...guests].map((guest) => readRole(guest).username)] : [],
        currentWatchPartySession: watchParty,
        currentRoom: room,
    }
}

const tellOfWatchParty = ({ announce }: MessageCall) => announce("covena-watch-party-state", null)

/**
 * Replaces any existing party. A host starts together with the friend. Otherwise the friend takes
 * the host's place, and the application isn't a participant until it joins.
 */
function openWatchParty(state: ServerState) {
    const { isHost, username } = readRole(state)
    const links = state.host.get(covenaLinks)
    const participants = isHost
        ? [participant(HOST, username), participant(FRIEND.id, FRIEND.username)]
        : [participant(HOST, FRIEND.username)]
    // Participants are keyed by ID, which lets joining, leaving and promotion address them
    // directly. `isRoom` is fixed at this moment and doesn't follow later changes of the room.
    links.watchParty = {
        participants: Object.fromEntries(participants.map((each) => [each.id, each])),
        isRelayMode: false,
        isRoom: Boolean(links.room),
    }
    return links.watchParty
}

/**
 * If the host leaves, the party ends for everyone. A peer only removes itself, and this does no
 * harm if there is no party or it never joined.
 */
function leaveWatchParty(call: MessageCall) {
    const { isHost, id } = readRole(call.state)
    const links = call.state.host.get(covenaLinks)
    if (isHost) {
        links.watchParty = undefined
        closeParty(call)
    } else {
        delete links.watchParty?.participants[id]
        unfollow(call, id)
    }
    tellOfWatchParty(call)
}

/** Updates the connected friends after a guest application was opened or closed. */
export function noteGuest(call: MessageCall, isOpen: boolean) {
    const { guests } = call.state.host.get(covenaLinks)
    // Ignores calls that report what is already known, so that a guest's connection or
    // disconnection is announced once.
    if (guests.has(call.state) === isOpen) return
    if (isOpen) guests.add(call.state)
    else {
        guests.delete(call.state)
        // A closed guest also leaves the party, or it would remain listed as a participant.
        leaveWatchParty(call)
    }
    call.announce(isOpen ? "covena-peer-connected" : "covena-peer-disconnected", null)
}

export function promoteToOrigin(call: MessageCall, { peerId }: { peerId: string }) {
    const { watchParty } = call.state.host.get(covenaLinks)
    const origin = watchParty?.participants[peerId]
    // An unknown peer or a missing party is ignored without a failure.
    if (!watchParty || !origin) return
    watchParty.isRelayMode = true
    origin.isRelayOrigin = true
    tellOfWatchParty(call)
}

export const covenaOperations: Operations<"COVENA"> = {
    CovenaReconnectToHost({ state, push }) {
        if (!readRole(state).isPeer) throw new RequestFailure(400, "No Covena host is set")
        push("covena-host-connected", null)
    },
    CovenaRemoveStaleConnections() {},
    CovenaRoomsAvailable: () => true,
    CovenaCreateAndJoinRoom({ state, announce }) {
        const expiresAt = new Date(Date.now() + 6 * HOUR).toISOString()
        state.host.get(covenaLinks).room = { roomId: "paper-lantern-07", expiresAt }
        announce("covena-room-reconnected", null)
    },
    CovenaDisconnectFromRoom(call) {
        // The party ends with the room, so both are cleared before clients are told.
        Object.assign(call.state.host.get(covenaLinks), { room: undefined, watchParty: undefined })
        closeParty(call)
        call.announce("covena-room-closed", null)
    },
    CovenaCreateWatchParty(call) {
        openWatchParty(call.state)
        openParty(call.state.host)
        tellOfWatchParty(call)
    },
    CovenaJoinWatchParty(call) {
        const { username, id } = readRole(call.state)
        const { watchParty } = call.state.host.get(covenaLinks)
        // Joining needs an existing party, and the check comes before anything is changed.
        if (!watchParty) throw new RequestFailure(400, "There is no watch party")
        // Joining again under the same ID overwrites the entry, so nobody is listed twice.
        watchParty.participants[id] = participant(id, username)
        tellOfWatchParty(call)
        follow(call, id)
    },
    CovenaLeaveWatchParty: leaveWatchParty,
    CovenaSendChatMessage({ state, announce }, { message }: { message: string }) {
        const { id, username } = readRole(state)
        const timestamp = new Date().toISOString()
        announce("covena-watch-party-chat-message", {
            messageId: randomUUID(),
            peerId: id,
            username,
            message,
            timestamp,
        })
    },
    // The path is resolved to a file of the host. "playbackmanager" selects the playback manager,
    // and any other method, or none, opens the file in the player.
    CovenaPlayVideo(call, { path, forcePlaybackMethod }: CovenaPlayVideoRequest) {
        const file = findHostFile(call.state, path)
        if (forcePlaybackMethod === "playbackmanager") play(call, file)
        else openInPlayer(call, file, "covena")
    },
}
