/*
 * Exposes `window.mpvVorta` to the page and connects it to the main process. Most operations are
 * forwarded as calls, and the engine's events come back on a channel of their own and go to the
 * registered listeners. Pictures take another path: starting a presenter returns an address, from
 * which they are read here and posted to the window, either through a ring or as a `VideoFrame`.
 * Each presenter has at most one current stream, which ends when the presenter is stopped or
 * started again.
 */
import {
    MPV_VORTA_SOURCE,
    type MpvVortaBridge,
    type MpvVortaBridgeEvent,
    type MpvVortaNativeEvent,
    type MpvVortaWindowMessage,
} from "@/core/records/mpv-vorta"
import { type Answer, type BridgeOperation, CHANNELS } from "../contract"
import { contextBridge, ipcRenderer } from "./electron"
import { PictureRing } from "./picture-ring"
import { readPictures } from "./picture-stream"

/** Replaces the function of the same name in the native player's package. */
export function exposeMpvVorta() {
    ipcRenderer.send(CHANNELS.begin)
    contextBridge.exposeInMainWorld("mpvVorta", createBridge())
}

async function call(operation: BridgeOperation, ...args: unknown[]) {
    const answer = (await ipcRenderer.invoke(CHANNELS.call, operation, ...args)) as Answer
    // The main process returns a failure as a value, which becomes a rejection again here. Only
    // the message survives the trip, not the error's class or stack.
    if ("error" in answer) throw new Error(answer.error)
    return answer.value
}

const forward = <Operation extends BridgeOperation>(operation: Operation) =>
    ((...args: unknown[]) => call(operation, ...args)) as NonNullable<MpvVortaBridge[Operation]>

function createBridge(): MpvVortaBridge {
    const listeners = new Set<(event: MpvVortaBridgeEvent) => void>()
    ipcRenderer.on(CHANNELS.events, (_event, playerId, events) => {
        for (const event of events as MpvVortaNativeEvent[]) {
            // Iterates over a copy, so that listeners added or removed during delivery don't
            // change who receives this event.
            for (const listener of [...listeners]) listener({ playerId: playerId as string, event })
        }
    })
    const streams = new Map<string, AbortController>()
    // Does nothing if the presenter has no stream, so it can be called before every start and
    // stop.
    const endStream = (presenterId: string) => {
        streams.get(presenterId)?.abort()
        streams.delete(presenterId)
    }

    return {
        onEvent(callback) {
            listeners.add(callback)
            return () => listeners.delete(callback)
        },
        create: forward("create"),
        cancelCreate: forward("cancelCreate"),
        destroy: forward("destroy"),
        load: forward("load"),
        play: forward("play"),
        pause: forward("pause"),
        stop: forward("stop"),
        seek: forward("seek"),
        setSpeed: forward("setSpeed"),
        setProperty: forward("setProperty"),
        getProperty: forward("getProperty"),
        observeProperty: forward("observeProperty"),
        selectTrack: forward("selectTrack"),
        command: forward("command"),
        setShaders: forward("setShaders"),
        isVideoFrameReceiverReady: forward("isVideoFrameReceiverReady"),
        async startVideoPresenter(playerId, presenterId, size, frameTransport) {
            endStream(presenterId)
            const stream = new AbortController()
            // Stored before the call is awaited, so that stopping the presenter in the meantime
            // aborts the signal that `showPictures` receives afterwards.
            streams.set(presenterId, stream)
            const address = await call("startVideoPresenter", playerId, presenterId, size, location.origin)
            // Ignore failures, because the page is notified by an event if the engine ends.
            showPictures(address as string, { playerId, presenterId }, frameTransport === "cpu", stream.signal).catch(
                () => {},
            )
        },
        resizeVideoPresenter: forward("resizeVideoPresenter"),
        suspendVideoPresenter: forward("suspendVideoPresenter"),
        resumeVideoPresenter: forward("resumeVideoPresenter"),
        stopVideoPresenter(playerId, presenterId) {
            // The stream is aborted first, so that pictures cease without waiting for the main
            // process to answer.
            endStream(presenterId)
            return call("stopVideoPresenter", playerId, presenterId)
        },
    }
}

async function showPictures(
    address: string,
    ids: { playerId: string; presenterId: string },
    isShared: boolean,
    signal: AbortSignal,
) {
    const ring = new PictureRing(ids)
    for await (const { pixels, sentAt, ...picture } of readPictures(address, signal)) {
        // A picture may already have been read when the stream was aborted. It must not reach a
        // page that has stopped the presenter.
        if (signal.aborted) return
        // Sent once for each picture that is about to be posted, whichever way it travels, because
        // the main process counts them.
        ipcRenderer.send(CHANNELS.taken, ids.playerId, ids.presenterId)
        if (isShared) {
            for (const message of ring.put(picture, pixels)) post(message)
            continue
        }
        const { frameId, width, height, timePos, renderDuration } = picture
        // The timestamp is in microseconds, so a position of 1.5 s becomes 1,500,000.
        const frame = new VideoFrame(pixels, {
            format: "RGBX",
            codedWidth: width,
            codedHeight: height,
            timestamp: Math.round(timePos * 1_000_000),
        })
        // Both times are wall-clock milliseconds: a picture sent at 5000 and handled at 5004 has a
        // `sendDuration` of 4.
        const times = { timePos, renderDuration, sendDuration: Date.now() - sentAt, mainSendStartTime: sentAt }
        // The frame is transferred rather than cloned, so it can't be used here afterwards, and
        // the receiver has to close it.
        post({ ...ids, type: "video-frame", frameId, frame, ...times }, [frame])
    }
}

const post = (message: MpvVortaWindowMessage, transfer: Transferable[] = []) =>
    window.postMessage({ source: MPV_VORTA_SOURCE, ...message }, "*", transfer)
