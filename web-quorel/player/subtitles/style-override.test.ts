/*
 * Checks how the user's settings become a libass style: colors, the font's file and family, and
 * defaults.
 */
import { expect, test } from "vitest"
import { buildStyleOverride, findCustomFont, hexToLibassColor } from "./style-override"

// 0xFFD700 * 256 + 0 is 4292280320. The short form #FFF is widened to FFFFFF first, and black
// leaves just the transparency.
test.each([
    ["#FFD700", 0, 4292280320],
    ["#FFF", 0, 4294967040],
    ["#000000", 150, 150],
])("converts %s with the transparency %d to %d", (hex, transparency, colour) => {
    expect(hexToLibassColor(hex, transparency)).toBe(colour)
})

test("returns the family name and the URL of a custom font", () => {
    expect(findCustomFont("Noto Sans")).toEqual({
        family: "Noto Sans",
        url: expect.stringMatching("Noto%20Sans.woff2$"),
    })
    expect(findCustomFont(" MyFont.ttf ")).toEqual({ family: "MyFont", url: expect.stringMatching("/MyFont.ttf$") })
    expect(findCustomFont("")).toBeUndefined()
})

test("uses default values for the styles that the user hasn't set", () => {
    // An outline of 0 is a value that the user has set, so no default may replace it.
    const style = buildStyleOverride({ enabled: true, outline: 0, backColorOpacity: 150, shadow: 2 })
    expect(style).toMatchObject({ FontName: "roboto medium", FontSize: 62, PrimaryColour: 4294967040 })
    expect(style).toMatchObject({ Outline: 0, BackColour: 150, Shadow: 2 })
})
