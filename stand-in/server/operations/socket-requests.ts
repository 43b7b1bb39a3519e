import { promoteToOrigin, readCovenaStatus } from "./covena"
import { answerPlaylistMessage, type MessageCall } from "./playlist-playback"

/** What clients ask on the socket in place of a request, by the message's type. */
const ANSWERS: Record<string, (call: MessageCall, payload: never) => void> = {
    playlist: answerPlaylistMessage,
    "covena-status-requested": ({ state, push }) => push("covena-status", readCovenaStatus(state)),
    "covena-watch-party-enable-relay-mode": promoteToOrigin,
}

export function answerMessage(call: MessageCall, { type, payload }: { type: string; payload?: unknown }) {
    if (!Object.hasOwn(ANSWERS, type)) return
    try {
        ANSWERS[type]?.(call, payload as never)
    } catch (error) {
        // No reply can carry the failure to the client.
        console.error(`The message ${type} failed`, error)
    }
}
