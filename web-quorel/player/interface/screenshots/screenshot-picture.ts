import type { Anime4KManager } from "../../picture/anime4k-manager"
import type { LibassLayer } from "../../subtitles/libass-layer"

interface PictureSources {
    video: HTMLVideoElement
    /** Null if the video isn't upscaled. */
    anime4k: Anime4KManager | null
    subtitles: LibassLayer | null
}

/**
 * Returns the current frame as a PNG at full resolution, with upscaling and subtitles if they are given. Undefined if
 * the video's size isn't known yet.
 */
export async function takePicture({ video, anime4k, subtitles }: PictureSources): Promise<Blob | undefined> {
    if (!anime4k) return drawPicture(video, video.videoWidth, video.videoHeight, subtitles)
    const upscaled = await anime4k.captureFrame()
    if (!upscaled) throw new Error("Failed to capture Anime4K frame")
    if (!subtitles) return upscaled
    const picture = await createImageBitmap(upscaled)
    return drawPicture(picture, picture.width, picture.height, subtitles)
}

async function drawPicture(
    picture: CanvasImageSource,
    width: number,
    height: number,
    subtitles: LibassLayer | null,
): Promise<Blob | undefined> {
    if (width === 0 || height === 0) return undefined
    const canvas = new OffscreenCanvas(width, height)
    const context = canvas.getContext("2d")
    context?.drawImage(picture, 0, 0, width, height)
    if (subtitles) {
        await subtitles.resize(width, height)
        context?.drawImage(subtitles.canvas, 0, 0, width, height)
        void subtitles.resize()
    }
    return canvas.convertToBlob({ type: "image/png" })
}
