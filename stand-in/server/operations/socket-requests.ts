import type { ClientEvents, ClientMessage } from "@/core/socket/socket-events"
import type { MessageCall } from "../operation"
import { promoteToOrigin, readCovenaStatus } from "./covena"
import { answerPlayer } from "./player-messages"
import { answerPlaylistMessage } from "./playlist-playback"

/** What clients ask on the socket in place of a request, by the message's type. */
const ANSWERS: { [Type in keyof ClientEvents]?: (call: MessageCall, payload: ClientEvents[Type]) => void } = {
    playlist: answerPlaylistMessage,
    videocore: answerPlayer,
    "covena-status-requested": ({ state, push }) => push("covena-status", readCovenaStatus(state)),
    "covena-watch-party-enable-relay-mode": promoteToOrigin,
}

export function answerMessage(call: MessageCall, { type, payload }: ClientMessage) {
    if (!Object.hasOwn(ANSWERS, type)) return
    try {
        ANSWERS[type]?.(call, payload as never)
    } catch (error) {
        // No reply can carry the failure to the client.
        console.error(`The message ${type} failed`, error)
    }
}
