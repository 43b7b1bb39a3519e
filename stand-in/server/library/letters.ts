import { OUTLINES } from "virtual:letter-outlines"
import { rounded } from "./sheet"

interface Placing {
    anchor?: "start" | "middle" | "end"
    spacing?: number
}

/** How far the letters of a column extend above their baseline, as a share of their size. */
const ASCENT = 0.88

/** Returns the SVG path of a line of text. `y` is the baseline. */
export function lettersAcross(
    text: string,
    x: number,
    y: number,
    size: number,
    { anchor = "start", spacing = 0 }: Placing = {},
): string {
    const outlines = [...text].map(outlineOf)
    const length = outlines.reduce((sum, { width }) => sum + width * size + spacing, -spacing)
    let left = x - length * { start: 0, middle: 0.5, end: 1 }[anchor]
    const shapes = outlines.map(({ across, width }) => {
        const shape = placed(across, left, y, size)
        left += width * size + spacing
        return shape
    })
    return shapes.join("")
}

/** Returns the SVG path of a column of text. `x` is its center and `y` its top. */
export function lettersDown(text: string, x: number, y: number, size: number): string {
    const shapes = [...text].map((letter, index) => {
        const { across, down = across } = outlineOf(letter)
        return placed(down, x - size / 2, y + (index + ASCENT) * size, size)
    })
    return shapes.join("")
}

function outlineOf(letter: string) {
    const outline = OUTLINES[letter]
    if (!outline) throw new Error(`There is no outline for the letter "${letter}"`)
    return outline
}

/**
 * Scales and moves an outline, and flips it vertically, because the y axis points up in outlines but down in pictures.
 */
function placed(outline: string, x: number, y: number, size: number): string {
    const scale = size / 1000
    return outline.replace(
        /(-?\d+) (-?\d+)/g,
        (_, right, up) => `${rounded(x + right * scale)} ${rounded(y - up * scale)}`,
    )
}
