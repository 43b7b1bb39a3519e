import type { PgsEvent } from "@/player/subtitles/pgs-event"
import type { PgsWorkerMessage, PgsWorkerReply } from "@/player/subtitles/pgs-messages"
import { PgsPictures } from "@/player/subtitles/pgs-pictures"
import { getPgsCrop, placePgsPicture } from "@/player/subtitles/pgs-placement"

type RenderRequest = Extract<PgsWorkerMessage, { type: "render" }>["payload"]

/** Playback time in seconds after which the set of decoded images is updated. */
const READY_STEP = 1

let canvas: OffscreenCanvas | undefined
let context: OffscreenCanvasRenderingContext2D | null = null
let timeOffset = 0
let isDebugging = false
let shown: PgsEvent | undefined
/** Whether the image of `shown` has been drawn. False until the image is decoded, and after each resize. */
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
        debug("Preloaded image", { width: picture.width, height: picture.height })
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
        const { imageData, ...place } = event
        debug("Added PGS event", place)
    }
    readyTime = Number.NEGATIVE_INFINITY
    // Render now, because the page requests no further frames while the video is paused.
    if (lastRender) render(lastRender)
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
        debug(due ? "Displaying new PGS event" : "Cleared PGS event", {
            currentTime: time,
            startTime: due?.startTime,
            canvasWidth,
            canvasHeight,
        })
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
    if (isDebugging) markPlace(context, { x, y, width, height })
}

function markPlace(
    surface: OffscreenCanvasRenderingContext2D,
    place: { x: number; y: number; width: number; height: number },
): void {
    surface.fillStyle = "rgba(255, 0, 255, 0.1)"
    surface.fillRect(0, 0, surface.canvas.width, surface.canvas.height)
    surface.strokeStyle = "purple"
    surface.lineWidth = 2
    surface.strokeRect(place.x, place.y, place.width, place.height)
    debug("Rendering PGS image", place)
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
