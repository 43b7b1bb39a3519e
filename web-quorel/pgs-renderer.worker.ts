import type { PgsEvent } from "@/player/subtitles/pgs-event"
import type { PgsWorkerMessage, PgsWorkerReply } from "@/player/subtitles/pgs-messages"
import { PgsPictures } from "@/player/subtitles/pgs-pictures"
import { getPgsCrop, placePgsPicture } from "@/player/subtitles/pgs-placement"

type RenderRequest = Extract<PgsWorkerMessage, { type: "render" }>["payload"]

/** Seconds after which pictures are made ready anew. */
const READY_STEP = 1

let canvas: OffscreenCanvas | undefined
let context: OffscreenCanvasRenderingContext2D | null = null
let timeOffset = 0
let isDebugging = false
let shown: PgsEvent | undefined
/** It can wait for its picture. */
let isDrawn = false
let readyTime = Number.NEGATIVE_INFINITY
let lastRender: RenderRequest | undefined

const reply = (message: PgsWorkerReply) => self.postMessage(message)
const debug = (message: string, data: unknown) => {
    if (isDebugging) reply({ type: "debug", payload: { message, data } })
}

const pictures = new PgsPictures(
    async (dataUrl) => {
        const picture = await createImageBitmap(await (await fetch(dataUrl)).blob())
        // A paused film asks for nothing further.
        setTimeout(() => lastRender && render(lastRender))
        return picture
    },
    (error) => reply({ type: "error", payload: { message: "Failed to preload image", error: String(error) } }),
)

self.onmessage = ({ data }: MessageEvent<PgsWorkerMessage>) => {
    switch (data.type) {
        case "init":
            return initialize(data.payload)
        case "addEvent":
            return addEvents([data.payload])
        case "addEvents":
            return addEvents(data.payload)
        case "render":
            return render(data.payload)
        case "resize":
            return resize(data.payload)
        case "clear":
            pictures.clear()
            return wipe(undefined)
        case "setTimeOffset":
            timeOffset = data.payload.offset
            return
        case "setDebug":
            isDebugging = data.payload.debug ?? false
    }
}

function initialize(payload: { canvas?: OffscreenCanvas; debug?: boolean }): void {
    if (!payload.canvas) return
    canvas = payload.canvas
    context = canvas.getContext("2d")
    isDebugging = payload.debug ?? false
    debug("Worker initialized", { width: canvas.width, height: canvas.height })
}

function addEvents(events: PgsEvent[]): void {
    for (const event of events) {
        pictures.add(event)
        debug("Added PGS event", event)
    }
    readyTime = Number.NEGATIVE_INFINITY
}

function render(request: RenderRequest): void {
    lastRender = request
    const { currentTime, canvasWidth, canvasHeight } = request
    const time = currentTime + timeOffset
    if (Math.abs(time - readyTime) >= READY_STEP) {
        readyTime = time
        pictures.keepReadyAround(time)
    }
    const due = pictures.findAt(time)
    if (due !== shown) {
        wipe(due)
        debug(due ? "Displaying new PGS event" : "Cleared PGS event", { currentTime: time, ...due })
    }
    if (due && !isDrawn) draw(due, { width: canvasWidth, height: canvasHeight })
}

function draw(event: PgsEvent, size: { width: number; height: number }): void {
    const picture = pictures.getPicture(event)
    if (!context || !picture) return
    const { x, y, width, height } = placePgsPicture(event, size)
    const crop = getPgsCrop(event)
    if (crop) context.drawImage(picture, crop.x, crop.y, crop.width, crop.height, x, y, width, height)
    else context.drawImage(picture, x, y, width, height)
    isDrawn = true
    debug("Rendering PGS image", { x, y, width, height })
}

function resize({ width, height }: { width: number; height: number }): void {
    if (!canvas) return
    canvas.width = width
    canvas.height = height
    isDrawn = false
    debug("Resized canvas", { width, height })
}

function wipe(next: PgsEvent | undefined): void {
    if (canvas) context?.clearRect(0, 0, canvas.width, canvas.height)
    shown = next
    isDrawn = false
}
