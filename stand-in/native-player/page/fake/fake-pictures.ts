import { MPV_VORTA_SOURCE, type MpvVortaPresenterSize, type MpvVortaWindowMessage } from "@/core/records/mpv-vorta"
import { PictureRing } from "../picture-ring"
import { drawTime } from "./drawn-time"

type PictureWay = "video-frame" | "ring"

/** Sends frames to the page in the same form as the native player: as window messages, with the bottom row first. */
export class FakePictures {
    isFlowing = true
    readonly #ring: PictureRing

    constructor(
        private readonly ids: { playerId: string; presenterId: string },
        private size: MpvVortaPresenterSize,
        private readonly way: PictureWay,
    ) {
        this.#ring = new PictureRing(ids)
    }

    resize(size: MpvVortaPresenterSize) {
        this.size = size
    }

    send(frameId: number, timePos: number) {
        const { width, height } = this.size
        if (this.way === "ring") {
            const pixels = drawPicture(width, height, timePos)?.getImageData(0, 0, width, height).data ?? []
            const picture = { frameId, width, height, timePos, renderDuration: 1 }
            for (const message of this.#ring.put(picture, pixels)) post(message)
            return
        }
        const frame = createFrame(width, height, timePos)
        const times = { timePos, renderDuration: 1, sendDuration: 1, mainSendStartTime: Date.now() }
        post({ ...this.ids, type: "video-frame", frameId, frame, ...times }, frame)
    }
}

/** Returns undefined if nothing can be drawn, as in unit tests, which don't run in a browser. */
function drawPicture(width: number, height: number, time: number) {
    if (typeof OffscreenCanvas === "undefined") return
    const context = new OffscreenCanvas(width, height).getContext("2d", { willReadFrequently: true })
    if (!context) return
    context.setTransform(1, 0, 0, -1, 0, height)
    drawTime(context, time)
    return context
}

function createFrame(width: number, height: number, time: number): VideoFrame {
    const timestamp = Math.round(time * 1_000_000)
    const canvas = drawPicture(width, height, time)?.canvas
    if (canvas && typeof VideoFrame !== "undefined") return new VideoFrame(canvas, { timestamp })
    const size = { displayWidth: width, displayHeight: height, codedWidth: width, codedHeight: height }
    return { ...size, timestamp, close() {} } as VideoFrame
}

/**
 * Sends a window message to the page. In unit tests, dispatches the event directly, because `postMessage` can't
 * transfer a frame there, and doesn't set the message's source to this window.
 */
export function post(message: MpvVortaWindowMessage, frame?: VideoFrame) {
    const data = { source: MPV_VORTA_SOURCE, ...message }
    if (typeof VideoFrame === "undefined") window.dispatchEvent(new MessageEvent("message", { data, source: window }))
    else window.postMessage(data, "*", frame ? [frame] : [])
}
