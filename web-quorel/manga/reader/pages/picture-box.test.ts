/*
 * Compares the CSS lengths that the two fitting functions build for the same page. They are
 * compared as text and never laid out, so even different spacing inside `min()` fails a test.
 */
import { expect, test } from "vitest"
import { fitIntoSpread, fitIntoStrip } from "./picture-box"

/** Twice as high as wide. */
const PAGE = { width: 800, height: 1600 }

// The factor 0.5 is the page's width divided by its height, 800 / 1600.
test.each([
    ["contain", "min(100cqw, 100cqh * 0.5)", "min(100cqw, (100dvh - 60px) * 0.5)"],
    ["cover", "100cqw", "100cqw"],
    ["larger", "60cqw", "min(60cqw, 800px)"],
    ["true-size", "800px", "min(100cqw, 800px)"],
] as const)("with the page fit %s, a single page is %s wide, and a page in a strip %s", (pageFit, single, inStrip) => {
    const spread = fitIntoSpread({ pageFit, overflowWidth: 60, isDoublePage: false, gap: "0px" })
    const strip = fitIntoStrip({ pageFit, overflowWidth: 60, pageStretch: "none" })
    expect([spread(PAGE), strip(PAGE)]).toEqual([{ width: single }, { width: inStrip }])
})

// Stretching gives up the page's proportions for "contain", and the limit of 800px for "larger".
test.each([
    ["contain", { width: "min(100cqw, 1400px)", height: "(100dvh - 60px)" }],
    ["larger", { width: "60cqw" }],
] as const)("with the page fit %s, stretched pages in a strip have the size %j", (pageFit, size) => {
    expect(fitIntoStrip({ pageFit, overflowWidth: 60, pageStretch: "stretch" })(PAGE)).toEqual(size)
})
