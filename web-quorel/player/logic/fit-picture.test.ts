/*
 * Checks that a picture is scaled to fit its box, centered, and left out while its size is
 * unknown.
 */
import { expect, test } from "vitest"
import { fitPicture } from "./fit-picture"

// 1920 by 1080 is wider than the square box, so the width is 1000, the height 1000 / (16 / 9) =
// 562.5 and the top (1000 - 562.5) / 2 = 218.75.
test.each([
    [1920, 1080, 1000, 1000, { width: 1000, height: 562.5, left: 0, top: 218.75 }],
    [640, 480, 1600, 900, { width: 1200, height: 900, left: 200, top: 0 }],
    [0, 0, 1000, 1000, undefined],
])("fits a picture of %d by %d into a box of %d by %d", (width, height, boxWidth, boxHeight, fitted) => {
    expect(fitPicture({ width, height }, { width: boxWidth, height: boxHeight })).toEqual(fitted)
})
