/*
 * Pins down the exact custom properties that one pair of colours yields, then checks on the
 * document's root element that applying a pair writes them and that an unfinished colour changes
 * nothing.
 */
import { afterEach, expect, test } from "vitest"
import { applyColorPreview, getPreviewProperties } from "./color-preview"

const { style } = document.documentElement

// The root element is shared by the tests here, so the value that the last test leaves on it is
// taken off again.
afterEach(() => style.removeProperty("--background"))

test("the preview derives its tints from the two colours", () => {
    // Lightness moves in percentage points: #0a050d lies at about 3.5%, and 2.5 more gives the 6%
    // of #110916. The accent's 500 step moves nothing, so 134 89 201 is #8659c9 itself.
    expect(getPreviewProperties("#0a050d", "#8659c9")).toEqual({
        "--background": "#0a050d",
        "--paper": "#110916",
        "--media-card-popup-background": "#110916",
        "--hover-from-background-color": "#110915",
        "--color-gray-400": "91 65 106",
        "--color-gray-500": "50 36 59",
        "--color-gray-600": "37 26 43",
        "--color-gray-700": "31 22 37",
        "--color-gray-800": "26 18 30",
        "--color-gray-900": "21 12 27",
        "--color-gray-950": "12 7 15",
        "--color-brand-200": "232 225 244",
        "--color-brand-300": "218 206 237",
        "--color-brand-400": "162 127 214",
        "--color-brand-500": "134 89 201",
        "--color-brand-600": "108 59 180",
        "--color-brand-700": "96 52 161",
        "--color-brand-800": "85 46 142",
        "--color-brand-900": "73 40 123",
        "--color-brand-950": "62 34 103",
        "--brand": "#e9e2f3",
    })
})

test("a half-typed colour leaves the page as it is", () => {
    applyColorPreview("#0a050d", "#8659c9")
    applyColorPreview("#0a", "#8659c9")
    // Two hex digits do not parse, so the second call returns early and the first call's value has
    // to survive.
    expect(style.getPropertyValue("--background")).toBe("#0a050d")
})
