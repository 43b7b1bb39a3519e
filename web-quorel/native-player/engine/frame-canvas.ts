/** Draws the engine's frames on a canvas that replaces the video element until `remove` is called. */
export class FrameCanvas {
    readonly element: HTMLCanvasElement
    private readonly context: CanvasRenderingContext2D
    /**
     * Inline styles the video had before it was hidden, so that `remove` can put them back.
     */
    private readonly hiddenStyle: Pick<CSSStyleDeclaration, "opacity" | "pointerEvents">

    constructor(
        private readonly video: HTMLVideoElement,
        fit: string,
    ) {
        // Checked first because `before` does nothing on an element without a parent, and the
        // canvas would never appear.
        if (!video.parentElement) {
            throw new Error("mpv-vorta video element must have a parent for canvas presentation")
        }
        this.element = document.createElement("canvas")
        const context = this.element.getContext("2d", { alpha: false })
        if (!context) throw new Error("2d canvas presentation is not available in this renderer")
        this.context = context

        // Reads inline styles, not computed ones. The transform is copied once, so later changes
        // to the video's transform don't reach the canvas.
        const { transform, transformOrigin, opacity, pointerEvents } = video.style
        this.element.dataset.mpvVortaVideoCanvas = ""
        Object.assign(this.element.style, {
            position: "absolute",
            inset: "0",
            display: "block",
            width: "100%",
            height: "100%",
            background: "#050505",
            objectFit: fit,
            objectPosition: getComputedStyle(video).objectPosition || "center",
            transform,
            transformOrigin,
        })
        // Must be stored before the next statement overwrites both values.
        this.hiddenStyle = { opacity, pointerEvents }
        Object.assign(video.style, { opacity: "0", pointerEvents: "none" })
        video.before(this.element)
    }

    /**
     * Leaves the frame open; closing it is up to the caller.
     */
    drawFrame(frame: VideoFrame): void {
        this.resize(frame.displayWidth, frame.displayHeight)
        this.context.drawImage(frame, 0, 0, this.element.width, this.element.height)
    }

    /**
     * `putImageData` doesn't scale, so the canvas must have exactly the size of the image.
     * `pixels` needs 4 bytes per pixel, such as 32 for 4 by 2, otherwise `ImageData` throws.
     */
    drawPixels(pixels: Uint8ClampedArray<ArrayBuffer>, width: number, height: number): void {
        this.resize(width, height)
        this.context.putImageData(new ImageData(pixels, width, height), 0, 0)
    }

    remove(): void {
        this.element.remove()
        Object.assign(this.video.style, this.hiddenStyle)
    }

    private resize(width: number, height: number): void {
        // Assigning a size clears the canvas, even if the size stays the same.
        if (this.element.width !== width) this.element.width = width
        if (this.element.height !== height) this.element.height = height
    }
}
