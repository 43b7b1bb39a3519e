import type { ClientEvents, ClientMessage } from "@/core/socket/socket-events"
import type { MessageCall } from "../operation"
import { repeatQuestions, settleQuestion } from "../plugins/consent"
import { answerPluginEvent } from "../plugins/running-plugins"
import { promoteToOrigin, readCovenaStatus } from "./covena"
import { answerMpvCore } from "./mpv-core-events"
import { answerPlayer } from "./player-messages"
import { answerPlaylistMessage } from "./playlist-playback"

/** Handlers for the clients' socket messages, by type. */
const HANDLERS: { [Type in keyof ClientEvents]?: (call: MessageCall, payload: ClientEvents[Type]) => void } = {
    plugin: answerPluginEvent,
    "extension-prompt-sync": repeatQuestions,
    "extension-prompt-response": settleQuestion,
    playlist: answerPlaylistMessage,
    videocore: answerPlayer,
    mpvcore: answerMpvCore,
    "covena-status-requested": ({ state, tell }) => tell("covena-status", readCovenaStatus(state)),
    "covena-watch-party-enable-relay-mode": promoteToOrigin,
}

export function answerMessage(call: MessageCall, { type, payload }: ClientMessage) {
    if (!Object.hasOwn(HANDLERS, type)) return
    try {
        HANDLERS[type]?.(call, payload as never)
    } catch (error) {
        // Socket messages have no response that could contain the error.
        console.error(`The message ${type} failed`, error)
    }
}
