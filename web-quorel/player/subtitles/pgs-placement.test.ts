/*
 * Checks that an image is scaled from its canvas to the target size, and centred near the bottom
 * if it has no position.
 */
import { expect, test } from "vitest"
import { placePgsPicture } from "./pgs-placement"

const picture = { startTime: 0, duration: 1, imageData: "", width: 400, height: 100 }

test.each([
    [
        { canvasWidth: 1920, canvasHeight: 1080 },
        { x: 380, y: 480, width: 200, height: 50 },
    ],
    [
        { canvasWidth: 1920, canvasHeight: 1080, x: 0, y: 100 },
        { x: 0, y: 50, width: 200, height: 50 },
    ],
    [{}, { x: 280, y: 420, width: 400, height: 100 }],
])("with %j, places the image at %j", (place, rectangle) => {
    // A canvas of 1920 on a width of 960 halves the image to 200 x 50, centred at (960 - 200) / 2
    // = 380.
    expect(placePgsPicture({ ...picture, ...place }, { width: 960, height: 540 })).toEqual(rectangle)
})
