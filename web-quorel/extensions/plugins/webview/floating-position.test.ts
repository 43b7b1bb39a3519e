/*
 * Checks the pure position arithmetic of floating windows with tables of inputs and expected
 * corners, for a wide page with a sidebar and a narrow one with a top bar.
 */
import { expect, test } from "vitest"
import { getDefaultPosition, keepOnPage } from "./floating-position"

/**
 * The widths lie on both sides of the mobile limit, so 80 pixels are reserved on the left here,
 * but at the top of the narrow page.
 */
const wide = { width: 1200, height: 600, titleBarHeight: 0 }
const narrow = { width: 390, height: 600, titleBarHeight: 0 }
const frame = { width: 300, height: 200 }
const WINDOW = { draggable: true, frameless: false, defaultX: 0, defaultY: 0, defaultPosition: "" }

// The far corner is limited to 1200 - 300 = 900 and 600 - 200 = 400. For the oversized window that
// limit is negative, so the lower bound wins and its top left corner stays visible.
test.each([
    [{ x: 500, y: 100 }, frame, wide, { x: 500, y: 100 }],
    [{ x: -500, y: -100 }, frame, wide, { x: 80, y: 0 }],
    [{ x: 5000, y: 5000 }, frame, wide, { x: 900, y: 400 }],
    [{ x: 5000, y: 5000 }, { width: 2000, height: 2000 }, wide, { x: 80, y: 0 }],
    [{ x: -500, y: -100 }, frame, { ...wide, titleBarHeight: 40 }, { x: 80, y: 40 }],
    [{ x: -500, y: -100 }, frame, narrow, { x: 0, y: 80 }],
    [{ x: -500, y: -100 }, frame, { ...narrow, titleBarHeight: 40 }, { x: 0, y: 120 }],
])("dragged to %j, a window with %j doesn't cover the bars of a page with %j", (to, size, page, position) => {
    expect(keepOnPage(to, size, page)).toEqual(position)
})

// On the narrow page, "bottom-right" gives 390 - 300 - 10 = 80 and 600 - 200 - 10 = 390. A corner
// that would touch a bar is pushed out of it, as with "top-left", where 10 becomes 80.
test.each([
    [{}, { x: 80, y: 0 }, { x: 0, y: 80 }],
    [
        { defaultX: 300, defaultY: 900 },
        { x: 300, y: 400 },
        { x: 90, y: 400 },
    ],
    [
        { defaultX: 300, defaultPosition: "top-left" },
        { x: 80, y: 10 },
        { x: 10, y: 80 },
    ],
    [{ defaultPosition: "top-right" }, { x: 890, y: 10 }, { x: 80, y: 80 }],
    [{ defaultPosition: "bottom-left" }, { x: 80, y: 390 }, { x: 10, y: 390 }],
    [{ defaultPosition: "bottom-right" }, { x: 890, y: 390 }, { x: 80, y: 390 }],
    [
        { draggable: false, defaultPosition: "bottom-right" },
        { x: 80, y: 0 },
        { x: 0, y: 80 },
    ],
])("with %j, a window opens at %j, or at %j on a narrow page", (options, onWide, onNarrow) => {
    expect(getDefaultPosition({ ...WINDOW, ...options }, frame, wide)).toEqual(onWide)
    expect(getDefaultPosition({ ...WINDOW, ...options }, frame, narrow)).toEqual(onNarrow)
})
