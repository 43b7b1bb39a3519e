import { readDataUrl } from "@/core/browser/read-data-url"

/** Length of a data URL above which the image is converted to a smaller JPEG. */
const LARGE_PICTURE = 700_000
const LONGEST_SIDE = 1200
const JPEG_QUALITY = 0.7

/** Whether the page can use a canvas, which is needed to shrink images. */
export function canDraw(): boolean {
    return document.createElement("canvas").getContext("2d") !== null
}

/**
 * Returns an image file as a data URL. Large images are converted to a smaller JPEG, which fails if the file isn't an
 * image.
 */
export async function readScreenshot(file: File): Promise<string> {
    const url = await readDataUrl(file)
    return url.length > LARGE_PICTURE ? shrink(url) : url
}

async function shrink(url: string): Promise<string> {
    const picture = new Image()
    picture.src = url
    await picture.decode()
    const { naturalWidth, naturalHeight } = picture
    const scale = Math.min(1, LONGEST_SIDE / Math.max(naturalWidth, naturalHeight))
    const canvas = document.createElement("canvas")
    canvas.width = Math.round(naturalWidth * scale)
    canvas.height = Math.round(naturalHeight * scale)
    canvas.getContext("2d")?.drawImage(picture, 0, 0, canvas.width, canvas.height)
    return canvas.toDataURL("image/jpeg", JPEG_QUALITY)
}
