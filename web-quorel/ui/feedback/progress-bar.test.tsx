/*
 * Checks how a percentage becomes the position of the fill and the value reported to assistive
 * technology.
 */
import { render, screen } from "@testing-library/react"
import { expect, test } from "vitest"
import { ProgressBar } from "./progress-bar"

// The fill moves by the value minus 100. A missing value counts as 0 for the position, but sets no
// attributes. Values above 100 aren't capped, so 105 gives 5%.
test.each([
    { value: undefined, shift: "-100%", shown: null },
    { value: 0, shift: "-100%", shown: "0" },
    { value: 40, shift: "-60%", shown: "40" },
    { value: 100, shift: "0%", shown: "100" },
    { value: 105, shift: "5%", shown: "105" },
])("a value of $value moves the fill by $shift", ({ value, shift, shown }) => {
    render(<ProgressBar value={value} />)
    const bar = screen.getByRole("progressbar")
    // The fill has no role of its own, so it is found as the bar's first child.
    const fill = bar.firstElementChild as HTMLElement
    expect(fill.style.transform).toBe(`translateX(${shift})`)
    expect(fill.getAttribute("data-progress-value")).toBe(shown)
    expect(bar.getAttribute("aria-valuenow")).toBe(shown)
})
