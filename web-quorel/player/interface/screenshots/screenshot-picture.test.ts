/*
 * Checks what `takePicture` draws, in which order and at what size, without real graphics. The
 * fake canvas collects the titles of the drawn layers and returns them as the text of a blob, so a
 * picture can be compared with a plain string.
 */
import { expect, onTestFinished, test, vi } from "vitest"
import type { Anime4KManager } from "../../picture/anime4k-manager"
import type { LibassLayer } from "../../subtitles/libass-layer"
import { takePicture } from "./screenshot-picture"

/** A canvas whose images are strings that describe what was drawn. */
class DescribingCanvas {
    private readonly layers: string[] = []
    constructor(
        private readonly width: number,
        private readonly height: number,
    ) {}
    getContext = () => ({ drawImage: (layer: { title: string }) => this.layers.push(layer.title) })
    convertToBlob = async () => new Blob([`${this.width}x${this.height}: ${this.layers.join(" + ")}`])
}

const video = { title: "video", videoWidth: 1920, videoHeight: 1080 } as HTMLVideoElement
const anime4k = { captureFrame: async () => new Blob(["upscaled video"]) } as Anime4KManager
const subtitles = { canvas: { title: "subtitles" }, resize: async () => {} } as unknown as LibassLayer

// The third result has no size because the upscaled blob is returned directly, without a canvas.
test.each([
    [{ video, anime4k: null, subtitles: null }, "1920x1080: video"],
    [{ video, anime4k: null, subtitles }, "1920x1080: video + subtitles"],
    [{ video, anime4k, subtitles: null }, "upscaled video"],
    [{ video, anime4k, subtitles }, "3840x2160: upscaled video + subtitles"],
])("a screenshot contains the subtitles and the upscaled video, if there are any (%#)", async (sources, expected) => {
    vi.stubGlobal("OffscreenCanvas", DescribingCanvas)
    // The bitmap is twice as wide and high as the video, so 3840x2160 in the last case proves that
    // the canvas takes its size from the upscaled picture.
    vi.stubGlobal("createImageBitmap", async (blob: Blob) => ({ title: await blob.text(), width: 3840, height: 2160 }))
    onTestFinished(() => void vi.unstubAllGlobals())
    expect(await (await takePicture(sources))?.text()).toBe(expected)
})
