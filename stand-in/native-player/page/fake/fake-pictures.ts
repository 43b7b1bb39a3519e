import { MPV_VORTA_SOURCE, type MpvVortaPresenterSize, type MpvVortaWindowMessage } from "@/core/records/mpv-vorta"
import { drawTime } from "./drawn-time"

export type PictureWay = "video-frame" | "ring"

const SLOTS = 3

/** Sends one presenter its pictures, bottom row first, as the window messages that the page awaits. */
export class FakePictures {
    isFlowing = true
    #ring: { width: number; height: number; pixels: Uint8ClampedArray } | undefined

    constructor(
        private readonly ids: { playerId: string; presenterId: string },
        private size: MpvVortaPresenterSize,
        readonly way: PictureWay,
    ) {}

    resize(size: MpvVortaPresenterSize) {
        this.size = size
    }

    send(frameId: number, time: number) {
        const { width, height } = this.size
        if (this.way === "ring") this.#sendThroughRing(frameId, time)
        else {
            const frame = createFrame(width, height, time)
            const message = { ...this.ids, type: "video-frame", frameId, frame, timePos: time } as const
            post({ ...message, renderDuration: 1, sendDuration: 1, mainSendStartTime: Date.now() }, frame)
        }
    }

    #sendThroughRing(frameId: number, timePos: number) {
        const { width, height } = this.size
        const layout = { width, height, stride: width * 4 }
        const byteLength = layout.stride * height
        if (this.#ring?.width !== width || this.#ring.height !== height) {
            const buffer = new SharedArrayBuffer(byteLength * SLOTS)
            this.#ring = { width, height, pixels: new Uint8ClampedArray(buffer) }
            const setup = { buffer, slotCount: SLOTS, frameBytes: byteLength, ...layout }
            post({ ...this.ids, type: "video-cpu-frame-setup", ...setup })
        }
        const bufferIndex = frameId % SLOTS
        const pixels = drawPicture(width, height, timePos)?.getImageData(0, 0, width, height).data
        if (pixels) this.#ring.pixels.set(pixels, bufferIndex * byteLength)
        const place = { bufferIndex, byteLength, ...layout }
        post({ ...this.ids, type: "video-cpu-frame", frameId, timePos, renderDuration: 1, ...place })
    }
}

/** Nothing where nothing can be drawn: in a test page without an engine. */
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

/** A test page's own messages can't carry a picture, nor name this window as their source. */
export function post(message: MpvVortaWindowMessage, frame?: VideoFrame) {
    const data = { source: MPV_VORTA_SOURCE, ...message }
    if (typeof VideoFrame === "undefined") window.dispatchEvent(new MessageEvent("message", { data, source: window }))
    else window.postMessage(data, "*", frame ? [frame] : [])
}
