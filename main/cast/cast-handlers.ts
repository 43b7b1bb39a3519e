/*
 * Answers the page's cast requests with a `CastSender`, and forwards events of that sender to the
 * main window. The sender is kept in `state` and created by the first request that can't do
 * without one: discovery, connecting or asking for the LAN address. Before that, the other
 * requests do nothing or return an empty result, except for loading media, which throws.
 */
import type { CastChannels } from "../../src/channels"
import { type Answers, answer, sendToPage } from "../ipc-channels"
import { createScopedLogger, formatError } from "../log"
import { state } from "../process-state"
import { CastSender } from "./cast-sender"

const log = createScopedLogger("Cast")

export function registerCastHandlers() {
    answer<keyof CastChannels>(castAnswers)
}

/**
 * Reuses the sender in `state`, so its listeners are registered once and the page doesn't get
 * events twice.
 */
function ensureCastSender(): CastSender {
    state.castSender ??= createCastSender()
    return state.castSender
}

function createCastSender() {
    const sender = new CastSender()
    // `state.mainWindow` is read anew for each event, so events go to the window that's current at
    // that moment.
    sender.on("deviceFound", (device) => sendToPage(state.mainWindow, "cast:deviceFound", device))
    sender.on("sessionUpdate", (session) => sendToPage(state.mainWindow, "cast:sessionUpdate", session))
    sender.on("mediaStatus", (status) => sendToPage(state.mainWindow, "cast:mediaStatus", status))
    sender.on("receiverReady", () => sendToPage(state.mainWindow, "cast:receiverReady"))
    // An event emitter throws an "error" event that has no listener, so without this one a failed
    // connection would become an exception in the main process.
    sender.on("error", (error) => {
        log.error("Sender error", formatError(error))
        sendToPage(state.mainWindow, "cast:error", error)
    })
    return sender
}

/**
 * The fallback status equals what a sender without a connection reports, so the page needn't tell
 * the two cases apart.
 */
const castAnswers: Answers<keyof CastChannels> = {
    "cast:discover": () => ensureCastSender().startDiscovery(),
    "cast:stopDiscovery": () => state.castSender?.stopDiscovery(),
    "cast:getDevices": () => state.castSender?.getDevices() ?? [],
    "cast:connect": (_page, deviceId) => ensureCastSender().connect(deviceId),
    "cast:disconnect": () => state.castSender?.disconnect(),
    "cast:getStatus": () =>
        state.castSender?.getStatus() ?? { connected: false, device: null, sessionId: null, mediaStatus: null },
    "cast:loadMedia": (_page, media) => {
        // The page expects a request ID here, so a missing sender can't be passed over as it is
        // for the playback commands.
        if (!state.castSender) throw new Error("Cast sender not initialized")
        return state.castSender.loadMedia(media)
    },
    "cast:play": () => state.castSender?.play(),
    "cast:pause": () => state.castSender?.pause(),
    "cast:stop": () => state.castSender?.stop(),
    "cast:seek": (_page, time) => state.castSender?.seek(time),
    "cast:setVolume": (_page, level) => state.castSender?.setVolume(level),
    "cast:setMuted": (_page, muted) => state.castSender?.setMuted(muted),
    "cast:sendSubtitleEvents": (_page, events) => state.castSender?.sendSubtitleEvents(events),
    "cast:sendSubtitleTracks": (_page, tracks) => state.castSender?.sendSubtitleTracks(tracks),
    "cast:switchSubtitleTrack": (_page, trackNumber) => state.castSender?.switchSubtitleTrack(trackNumber),
    "cast:sendFonts": (_page, urls, serverPort) => state.castSender?.sendFonts(urls, serverPort),
    "cast:sendSubtitleHeader": (_page, header) => state.castSender?.sendSubtitleHeader(header),
    "cast:disableSubtitles": () => state.castSender?.disableSubtitles(),
    "cast:getLanIP": () => ensureCastSender().getLanIP(),
}
