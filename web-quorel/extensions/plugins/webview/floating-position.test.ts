import { expect, test } from "vitest"
import { getDefaultPosition, keepOnPage } from "./floating-position"

const page = { width: 1000, height: 600 }
const frame = { width: 300, height: 200 }

test.each([
    [{ x: 500, y: 100 }, frame, { x: 500, y: 100 }],
    [{ x: -500, y: -100 }, frame, { x: 80, y: 0 }],
    [{ x: 5000, y: 5000 }, frame, { x: 700, y: 400 }],
    [
        { x: 5000, y: 5000 },
        { width: 2000, height: 2000 },
        { x: 80, y: 0 },
    ],
])("a window dragged to %j stays on the page", (to, size, position) => {
    expect(keepOnPage(to, size, page)).toEqual(position)
})

test.each([
    [undefined, { x: 80, y: 0 }],
    [
        { defaultX: 300, defaultY: 900 },
        { x: 300, y: 400 },
    ],
    [
        { defaultX: 300, defaultPosition: "top-left" as const },
        { x: 10, y: 10 },
    ],
    [{ defaultPosition: "top-right" as const }, { x: 690, y: 10 }],
    [{ defaultPosition: "bottom-left" as const }, { x: 10, y: 390 }],
    [{ defaultPosition: "bottom-right" as const }, { x: 690, y: 390 }],
])("with %j, a window begins at %j", (options, position) => {
    expect(getDefaultPosition(options, frame, page)).toEqual(position)
})
