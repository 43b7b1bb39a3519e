import type { MpvVortaWindowMessage } from "@/core/records/mpv-vorta"

type RingMessage = Extract<MpvVortaWindowMessage, { type: "video-cpu-frame" | "video-cpu-frame-setup" }>

const SLOTS = 3

/** Shares the latest frames with the page through a `SharedArrayBuffer`. */
export class PictureRing {
    #memory: { width: number; height: number; pixels: Uint8Array } | undefined

    constructor(private readonly ids: { playerId: string; presenterId: string }) {}

    /**
     * Stores a frame in the shared memory, and returns the messages that notify the page. If the frame size has
     * changed, the first message contains the new memory.
     */
    put(
        picture: { frameId: number; width: number; height: number; timePos: number; renderDuration: number },
        pixels: ArrayLike<number>,
    ): RingMessage[] {
        const { frameId, width, height } = picture
        const stride = width * 4
        const byteLength = stride * height
        const messages: RingMessage[] = []
        if (this.#memory?.width !== width || this.#memory.height !== height) {
            const buffer = new SharedArrayBuffer(byteLength * SLOTS)
            this.#memory = { width, height, pixels: new Uint8Array(buffer) }
            const layout = { buffer, slotCount: SLOTS, frameBytes: byteLength, width, height, stride }
            messages.push({ ...this.ids, type: "video-cpu-frame-setup", ...layout })
        }
        const bufferIndex = frameId % SLOTS
        this.#memory.pixels.set(pixels, bufferIndex * byteLength)
        return [...messages, { ...this.ids, type: "video-cpu-frame", ...picture, bufferIndex, stride, byteLength }]
    }
}
