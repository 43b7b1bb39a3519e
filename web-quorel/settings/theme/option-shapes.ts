/*
 * Builds the little pictures for the banner and preload options as lists of rectangles, which
 * Thumbnail draws in order, so a later shape covers an earlier one. Some lists are fixed tables,
 * others are computed from the setting's value.
 */
import type { Shape, Tone } from "./thumbnail"

// Shapes within an area of 44 by 32 px.

export const HOME_BANNER_SHAPES: Record<string, Shape[]> = {
    dynamic: [
        ["plain", 0, 0, 44, 17],
        ["bright", 4, 5, 16, 2],
        ["accent", 4, 10, 6, 2],
        ["faint", 12, 10, 3, 2],
        ["faint", 17, 10, 3, 2],
        ...drawCovers(20),
    ],
    custom: [["accent", 0, 0, 44, 17], ...drawCovers(20)],
    none: [...drawCovers(4), ...drawCovers(18)],
}

const ENTRY: Shape[] = [
    ["bright", 4, 18, 7, 10],
    ["plain", 14, 20, 20, 2],
    ["faint", 14, 24, 14, 2],
]

const BANNER_TONES: Record<string, Tone> = { default: "plain", dim: "faint", blur: "blurred" }

/**
 * Returns the preview of a banner setting. For a type such as "blur-when-unavailable", it shows a normal banner next to
 * a blurred one.
 */
export function getMediaBannerShapes(type: string): Shape[] {
    const treatment = type.replace("-when-unavailable", "")
    if (treatment === type) return [...drawBanner(treatment, 0, 44), ...ENTRY]
    // Two halves of 21 px with a gap of 2 px fill the width of 44: the normal banner at 0, the
    // treated one at 23.
    return [...drawBanner("default", 0, 21), ...drawBanner(treatment, 23, 21), ...ENTRY]
}

export function getMediaBannerSizeShapes(size: string): Shape[] {
    // The default size gives 20.8 px, with text lines at 23.8 and 27.8, the last ending at 29.8 of
    // 32. Other sizes give 11.2 px.
    const height = 32 * (size === "default" ? 0.65 : 0.35)
    return [
        ["plain", 0, 0, 44, height],
        ["bright", 4, height + 3, 20, 2],
        ["faint", 4, height + 7, 14, 2],
    ]
}

export const PRELOAD_SHAPES: Record<string, Shape[]> = {
    disable: drawLinks(0),
    default: drawLinks(1),
    faster: drawLinks(2),
    viewport: drawLinks(3),
}

function drawCovers(y: number): Shape[] {
    return [3, 13, 23, 33].map((x) => ["plain", x, y, 8, 11])
}

function drawBanner(treatment: string, x: number, width: number): Shape[] {
    // A treatment without a tone draws no banner, which leaves just the entry.
    const tone = BANNER_TONES[treatment]
    return tone ? [[tone, x, 0, width, 15]] : []
}

/**
 * For 2, the first two of three links are accented.
 */
function drawLinks(loaded: number): Shape[] {
    return [4, 13, 22].map((y, index) => [index < loaded ? "accent" : "faint", 5, y, 34, 6])
}
