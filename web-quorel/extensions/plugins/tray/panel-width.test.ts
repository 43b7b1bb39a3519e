/*
 * Checks getPanelWidth in a narrow window, where lengths are converted to pixels, and in a wide
 * one, where they pass through.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { getPanelWidth } from "./panel-width"

// Fixes the sizes that relative units depend on: 50vw is half of 800, 50vmin half of the smaller
// side 600, and 30rem is 30 times 16.
beforeEach(() => {
    vi.stubGlobal("innerWidth", 800)
    vi.stubGlobal("innerHeight", 600)
    document.documentElement.style.fontSize = "16px"
})

afterEach(() => {
    vi.unstubAllGlobals()
    vi.restoreAllMocks()
})

// The nested expression resolves to 20px: 16 + 4 is 20, times 2 is 40, divided by 4 is 10, plus
// 10. A width of exactly 800px already counts as too wide.
test.each([
    ["", "480px"],
    ["30rem", "480px"],
    ["50vw", "400px"],
    ["50vmin", "300px"],
    ["50%", "50px"],
    ["2in", "192px"],
    ["12pt", "16px"],
    ["12PT", "16px"],
    ["320", "320px"],
    ["wide", undefined],
    ["800px", "calc(100vw - 30px)"],
    ["calc(100vw - 30px)", "770px"],
    ["calc(100vw-30px)", "770px"],
    ["calc( 10px + 2 * (1rem - -4px) / 4 )", "20px"],
    ["calc(-2rem * -1)", "32px"],
])("in a narrow window, the width %j becomes %j", (width, expected) => {
    expect(getPanelWidth(width, 800)).toBe(expected)
})

test("a wide window uses the width unchanged", () => {
    expect(getPanelWidth("calc(100VW - 30PX)", 1024)).toBe("calc(100VW - 30PX)")
    expect(getPanelWidth("", 1024)).toBe("30rem")
})

test.each(["calc(10PX)", "calc((1px + 2px)", "calc()", "calc(1px 2px)", "calc(alert(1))", "calc(1px +)"])(
    "an invalid expression results in 0px: %s",
    (width) => {
        // Silences the expected error and records it; restoreAllMocks undoes this after each test.
        const complain = vi.spyOn(console, "error").mockImplementation(() => {})
        expect(getPanelWidth(width, 800)).toBe("0px")
        expect(complain).toHaveBeenCalledWith("Error evaluating calc() expression:", expect.any(Error))
    },
)
