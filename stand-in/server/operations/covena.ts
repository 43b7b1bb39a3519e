import { randomUUID } from "node:crypto"
import type { CovenaStatus, WatchPartyParticipant } from "@/core/records/covena"
import type { CovenaPlayVideoRequest } from "@/core/records/playback-request"
import type { MessageCall, Operations } from "../operation"
import { RequestFailure } from "../request-failure"
import type { ServerState } from "../server-state"
import { findHostFile } from "./file-streams"
import { openInPlayer } from "./film-playback"
import { play } from "./playback-manager"
import { serverSettings } from "./stored-settings"

const HOST = "host"
/** This server's id at its host. */
const OWN_PEER = "peer-1"
const FRIENDS = ["Haruka", "Ren"]
const HOUR = 3_600_000

const participant = (id: string, username: string): WatchPartyParticipant => ({
    id,
    username,
    isHost: id === HOST,
    isRelayOrigin: false,
    ...(id !== HOST && { bufferHealth: 0.9 }),
    latency: id === HOST ? 0 : 38,
    isBuffering: false,
})

const covenaLinks = () => ({
    room: undefined as { roomId: string; expiresAt: string } | undefined,
    watchParty: undefined as
        | { participants: Record<string, WatchPartyParticipant>; isRelayMode: boolean; isRoom: boolean }
        | undefined,
})

function readRole(state: ServerState) {
    const { enabled, isHost, username, remoteServerURL } = state.get(serverSettings).covena ?? {}
    return {
        isHost: Boolean(enabled && isHost),
        isPeer: Boolean(enabled && !isHost && remoteServerURL),
        username: username || "User",
    }
}

/** Nothing while Covena is off. */
export function readCovenaStatus(state: ServerState): CovenaStatus | null {
    const { isHost, isPeer } = readRole(state)
    if (!isHost && !isPeer) return null
    const { room, watchParty = isPeer ? openWatchParty(state) : undefined } = state.get(covenaLinks)
    const connectionMode = room ? "rooms" : "direct"
    return {
        isHost,
        isConnectedToHost: isPeer,
        connectionMode,
        ...(isPeer && { hostConnectionStatus: { peerId: OWN_PEER, username: FRIENDS[0], connectionMode } }),
        connectedPeers: isHost ? FRIENDS : [],
        currentWatchPartySession: watchParty,
        currentRoom: room,
    }
}

const tellOfWatchParty = ({ push }: MessageCall) => push("covena-watch-party-state", null)

/** The others join at once. A peer's host has a watch party that this server can join. */
function openWatchParty(state: ServerState) {
    const { isHost, username } = readRole(state)
    const links = state.get(covenaLinks)
    const names = isHost ? [username, ...FRIENDS] : FRIENDS
    const participants = names.map((name, index) => participant(index ? `peer-${index + 1}` : HOST, name))
    links.watchParty = {
        participants: Object.fromEntries(participants.map((each) => [each.id, each])),
        isRelayMode: false,
        isRoom: Boolean(links.room),
    }
    return links.watchParty
}

export function promoteToOrigin(call: MessageCall, { peerId }: { peerId: string }) {
    const { watchParty } = call.state.get(covenaLinks)
    const origin = watchParty?.participants[peerId]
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
    CovenaCreateAndJoinRoom(call) {
        const expiresAt = new Date(Date.now() + 6 * HOUR).toISOString()
        call.state.get(covenaLinks).room = { roomId: "paper-lantern-07", expiresAt }
    },
    CovenaDisconnectFromRoom({ state, push }) {
        Object.assign(state.get(covenaLinks), { room: undefined, watchParty: undefined })
        push("covena-room-closed", null)
    },
    CovenaCreateWatchParty(call) {
        openWatchParty(call.state)
        tellOfWatchParty(call)
    },
    CovenaJoinWatchParty(call) {
        const { username } = readRole(call.state)
        const watchParty = call.state.get(covenaLinks).watchParty ?? openWatchParty(call.state)
        watchParty.participants[OWN_PEER] = participant(OWN_PEER, username)
        tellOfWatchParty(call)
    },
    CovenaLeaveWatchParty(call) {
        const links = call.state.get(covenaLinks)
        if (readRole(call.state).isHost) links.watchParty = undefined
        else delete links.watchParty?.participants[OWN_PEER]
        tellOfWatchParty(call)
    },
    CovenaSendChatMessage({ state, push }, { message }: { message: string }) {
        const { isHost, username } = readRole(state)
        const peerId = isHost ? HOST : OWN_PEER
        const timestamp = new Date().toISOString()
        push("covena-watch-party-chat-message", { messageId: randomUUID(), peerId, username, message, timestamp })
    },
    CovenaPlayVideo(call, { path, forcePlaybackMethod }: CovenaPlayVideoRequest) {
        const file = findHostFile(call.state, path)
        if (forcePlaybackMethod === "playbackmanager") play(call, file)
        else openInPlayer(call, file, "covena")
    },
}
