/** Number of black and white cells. The first is always white, and the others are the bits of the position in ms. */
const CELLS = 25

type Context = OffscreenCanvasRenderingContext2D

/** Draws the position in the video, as text and as black and white cells along the upper edge. */
export function drawTime(context: Context, seconds: number) {
    const { width, height } = context.canvas
    context.fillStyle = "#123"
    context.fillRect(0, 0, width, height)
    const milliseconds = Math.round(seconds * 1000)
    for (let cell = 0; cell < CELLS; cell++) {
        const isWhite = cell === 0 || ((milliseconds >> (CELLS - 1 - cell)) & 1) === 1
        context.fillStyle = isWhite ? "#fff" : "#000"
        context.fillRect((cell * width) / CELLS, 0, width / CELLS + 1, height / 8)
    }
    context.fillStyle = "#fff"
    context.font = `${Math.round(height / 5)}px sans-serif`
    context.textAlign = "center"
    context.textBaseline = "middle"
    context.fillText(new Date(milliseconds).toISOString().slice(11, 23), width / 2, height / 2)
}

/**
 * Reads the playback time that `drawTime` has drawn into a picture, and whether the picture is upright. Returns
 * undefined if the first cell isn't white.
 */
export function readDrawnTime(picture: CanvasImageSource): { time: number; isUpright: boolean } | undefined {
    const context = new OffscreenCanvas(CELLS, 16).getContext("2d", { willReadFrequently: true })
    if (!context) return
    context.imageSmoothingEnabled = false
    context.drawImage(picture, 0, 0, CELLS, 16)
    const readRow = (row: number) => {
        const { data } = context.getImageData(0, row, CELLS, 1)
        return Array.from({ length: CELLS }, (_, cell) => (data[cell * 4] ?? 0) > 127)
    }
    const isUpright = readRow(0)[0] === true
    const [mark, ...bits] = readRow(isUpright ? 0 : 15)
    if (!mark) return
    return { time: bits.reduce((time, bit) => time * 2 + Number(bit), 0) / 1000, isUpright }
}
