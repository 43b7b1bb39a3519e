import { expect, test, vi } from "vitest"
import { getSafeMainWindowPlacement } from "./window-placement"

const displays = [
    { workArea: { x: 0, y: 25, width: 1920, height: 1055 } },
    { workArea: { x: 1920, y: 0, width: 1280, height: 1024 } },
]
vi.mock("electron", () => ({
    app: { isReady: () => true },
    screen: { getAllDisplays: () => displays, getPrimaryDisplay: () => displays[0] },
}))

const usual = { width: 800, height: 600 }

test.each([
    ["no saved bounds", null, usual, false],
    ["no height", { x: 0, y: 0, width: 900 }, usual, false],
    ["an invalid size", { x: 0, y: 0, width: -1, height: 500 }, usual, false],
    ["no position", { width: 900, height: 500 }, { width: 900, height: 500 }, false],
    [
        "a position on the second display",
        { x: 2000, y: 10, width: 900, height: 500 },
        { x: 2000, y: 10, width: 900, height: 500 },
        false,
    ],
    [
        "120 pixels visible",
        { x: -80, y: 100, width: 200, height: 500 },
        { x: -80, y: 100, width: 200, height: 500 },
        false,
    ],
    [
        "119 pixels visible",
        { x: -81, y: 100, width: 200, height: 501 },
        { x: 860, y: 302, width: 200, height: 501 },
        true,
    ],
    [
        "a size larger than the remaining display",
        { x: 5000, y: 0, width: 3000, height: 2000 },
        displays[0]?.workArea,
        true,
    ],
])("places a window with %s", (_name, stored, bounds, forceMaximize) => {
    expect(getSafeMainWindowPlacement(stored)).toEqual({ bounds, forceMaximize })
})
