import { randomBytes } from "node:crypto"
import { once } from "node:events"
import { createServer, type IncomingMessage, type ServerResponse } from "node:http"
import type { AddressInfo } from "node:net"
import type { MpvVortaPresenterSize } from "@/core/records/mpv-vorta"
import { FRAME_HEADER, type PictureHead } from "../contract"
import type { Engine } from "./engine"

const HEAD_BYTES = FRAME_HEADER.length * 8

/**
 * Maximum number of sent frames that a page hasn't read yet. More frames would wait in the connection to a slow page
 * and be shown late.
 */
const MAX_IN_TRANSIT = 2

interface Viewer {
    size: MpvVortaPresenterSize
    origin: string
    isFlowing: boolean
    /** Whether the current frame still has to be sent. */
    isDue: boolean
    isBusy: boolean
    inTransit: number
    lastFrame: number
    response?: ServerResponse
}

/** Sends an engine's frames over the loopback interface to the page that shows them, as fast as the page reads them. */
export class FrameServer {
    /** Position in the video in seconds. Undefined while libmpv reports none. */
    time: number | undefined
    readonly #viewers = new Map<string, Viewer>()
    readonly #token = randomBytes(16).toString("hex")
    readonly #server = createServer((request, response) => this.#answer(request, response))

    constructor(private readonly engine: Engine) {}

    async start(presenterId: string, size: MpvVortaPresenterSize, origin: string) {
        this.stop(presenterId)
        this.#viewers.set(presenterId, {
            size,
            origin,
            isFlowing: true,
            isDue: true,
            isBusy: false,
            inTransit: 0,
            lastFrame: 0,
        })
        if (!this.#server.listening) await once(this.#server.listen(0, "127.0.0.1"), "listening")
        return `http://127.0.0.1:${(this.#server.address() as AddressInfo).port}/${this.#token}/${presenterId}`
    }

    /**
     * Changes the size of a page's frames, or pauses or resumes them. Marks the current frame to be sent again, because
     * a paused video produces no new one.
     */
    change(presenterId: string, change: Partial<Pick<Viewer, "size" | "isFlowing">>) {
        const viewer = this.#viewers.get(presenterId)
        if (viewer) Object.assign(viewer, change, { isDue: true })
    }

    countTaken(presenterId: string) {
        const viewer = this.#viewers.get(presenterId)
        if (viewer) viewer.inTransit--
    }

    stop(presenterId: string) {
        this.#viewers.get(presenterId)?.response?.destroy()
        this.#viewers.delete(presenterId)
    }

    /** Sends the current frame to the viewers that still need it and are ready to receive it. */
    update() {
        if (this.engine.hasNewPicture()) for (const viewer of this.#viewers.values()) viewer.isDue = true
        if (this.time === undefined) return
        for (const viewer of this.#viewers.values()) {
            const { isDue, isFlowing, isBusy, inTransit, response } = viewer
            const isReady = isDue && isFlowing && !isBusy && inTransit < MAX_IN_TRANSIT
            if (isReady && response) void this.#send(viewer, response, this.time)
        }
    }

    #answer({ url, headers }: IncomingMessage, response: ServerResponse) {
        const [, token, presenterId = ""] = url?.split("/") ?? []
        const viewer = this.#viewers.get(presenterId)
        if (token !== this.#token || !viewer || headers.origin !== viewer.origin) {
            response.writeHead(403).end()
            return
        }
        response.writeHead(200, {
            "Access-Control-Allow-Origin": viewer.origin,
            "Cache-Control": "no-store",
            "Content-Type": "application/octet-stream",
        })
        response.flushHeaders()
        viewer.response = response
    }

    async #send(viewer: Viewer, response: ServerResponse, timePos: number) {
        viewer.isBusy = true
        viewer.isDue = false
        const { width, height } = viewer.size
        try {
            const start = performance.now()
            const picture = new Uint32Array(width * height)
            await this.engine.paint(picture, width, height)
            const renderDuration = performance.now() - start
            const frameId = ++viewer.lastFrame
            const message = new Uint8Array(HEAD_BYTES + picture.byteLength)
            writeHead(message, { frameId, width, height, timePos, renderDuration, sentAt: Date.now() })
            turnOver(picture, width, new Uint32Array(message.buffer, HEAD_BYTES))
            viewer.inTransit++
            if (!response.write(message)) await Promise.race([once(response, "drain"), once(response, "close")])
        } catch {
            // Ignore the error, because the next frame is a new attempt.
        }
        viewer.isBusy = false
    }
}

function writeHead(message: Uint8Array, head: PictureHead) {
    new Float64Array(message.buffer, 0, FRAME_HEADER.length).set(FRAME_HEADER.map((name) => head[name]))
}

/** Copies a frame with its bottom row first and makes it opaque, as the page expects. */
function turnOver(picture: Uint32Array, width: number, turned: Uint32Array) {
    for (let from = 0, to = picture.length - width; to >= 0; from += width, to -= width) {
        for (let column = 0; column < width; column++) turned[to + column] = (picture[from + column] ?? 0) | 0xff000000
    }
}
