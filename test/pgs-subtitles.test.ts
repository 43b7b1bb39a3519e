/*
 * Starts the application, runs a script in its main window that hands the PGS worker a canvas and
 * one subtitle image, and compares four pixels of the result. The script leaves `readPgsPixels()`
 * on the page, which the test calls until something has been painted.
 */
import { expect, test } from "vitest"
import { until } from "../tools/running-application"
import { startApplication } from "./start-application"

/**
 * Draws a red image of 20 × 10 pixels at (30, 40) in a video of 200 × 100 pixels. Afterwards, `readPgsPixels()` returns
 * pixels inside and outside the image.
 */
const DRAW_PICTURE = `(async () => {
    const picture = Object.assign(document.createElement("canvas"), { width: 20, height: 10 })
    const brush = picture.getContext("2d")
    brush.fillStyle = "red"
    brush.fillRect(0, 0, 20, 10)

    const canvas = document.createElement("canvas")
    document.body.append(canvas)
    const worker = new Worker("/pgs-renderer.worker.js", { type: "module" })
    const surface = canvas.transferControlToOffscreen()
    const post = (type, payload, transferred = []) => worker.postMessage({ type, payload }, transferred)
    post("init", { canvas: surface }, [surface])
    post("resize", { width: 100, height: 50 })
    post("addEvent", {
        startTime: 10, duration: 2, imageData: picture.toDataURL(),
        width: 20, height: 10, x: 30, y: 40, canvasWidth: 200, canvasHeight: 100,
    })
    post("render", { currentTime: 11, canvasWidth: 100, canvasHeight: 50, isPlaying: false })
    globalThis.readPgsPixels = () => {
        const copy = new OffscreenCanvas(100, 50).getContext("2d")
        copy.drawImage(canvas, 0, 0, 100, 50)
        return [[14, 22], [16, 22], [23, 23], [26, 23]].map(([x, y]) => [...copy.getImageData(x, y, 1, 1).data].join())
    }
})()`

test("loads the PGS subtitle worker from the client's root, and draws an image at the right position", async () => {
    const application = await startApplication()
    const { id } = await application.mainWindow()
    await until("the client", async () => application.output.includes("Startup finalized"))
    await application.evaluate(id, DRAW_PICTURE)
    // The worker draws on its own schedule, so the callback gives false while the four pixels are
    // still transparent, and then the array itself, which becomes `pixels`.
    const pixels = await until("the picture", async () => {
        const found = (await application.evaluate(id, "readPgsPixels()")) as string[]
        return found.some((pixel) => pixel !== "0,0,0,0") && found
    })
    // The canvas is half the video's size, so the image at x 30 to 50 and y 40 to 50 lands at x 15
    // to 25 and y 20 to 25. Samples at x 14 and 26 fall just outside it, those at 16 and 23
    // inside.
    expect(pixels).toEqual(["0,0,0,0", "255,0,0,255", "255,0,0,255", "0,0,0,0"])
})
