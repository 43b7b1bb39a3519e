import { expect, test } from "vitest"
import { getDefaultPosition, keepOnPage } from "./floating-position"

const page = { width: 1000, height: 600 }
const frame = { width: 300, height: 200 }
const WINDOW = { draggable: true, frameless: false, defaultX: 0, defaultY: 0, defaultPosition: "" }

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
    [{}, { x: 80, y: 0 }],
    [
        { defaultX: 300, defaultY: 900 },
        { x: 300, y: 400 },
    ],
    [
        { defaultX: 300, defaultPosition: "top-left" },
        { x: 10, y: 10 },
    ],
    [{ defaultPosition: "top-right" }, { x: 690, y: 10 }],
    [{ defaultPosition: "bottom-left" }, { x: 10, y: 390 }],
    [{ defaultPosition: "bottom-right" }, { x: 690, y: 390 }],
])("with %j, a window begins at %j", (options, position) => {
    expect(getDefaultPosition({ ...WINDOW, ...options }, frame, page)).toEqual(position)
})
