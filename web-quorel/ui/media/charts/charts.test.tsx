/*
 * Renders the charts into a DOM and checks what a user would see: axis labels, the replacement for
 * missing data, the donut's center text and the fallback colors. Every test runs with faked
 * element sizes, because charts are drawn to fit their container.
 */
import { render, screen } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { BarChart } from "./bar-chart"
import { colorCategories, DEFAULT_CHART_COLORS } from "./chart-colors"
import { ChartTooltip } from "./chart-tooltip"
import { DonutChart } from "./donut-chart"
import { Legend } from "./legend"

/**
 * Both rows add up to 100, so in a relative chart the shares are simply 0.5 and 0.5, then 0.8 and
 * 0.2.
 */
const SCORES = [
    { score: "7", titles: 50, dropped: 50 },
    { score: "8", titles: 80, dropped: 20 },
]

beforeEach(() => {
    // A simulated DOM does no layout and would report 0 here, leaving no room for a chart. The
    // getters are replaced on the prototype, so the size applies to all HTML elements.
    vi.spyOn(HTMLElement.prototype, "clientWidth", "get").mockReturnValue(800)
    vi.spyOn(HTMLElement.prototype, "clientHeight", "get").mockReturnValue(400)
})

afterEach(() => {
    vi.restoreAllMocks()
})

const axisLabels = () =>
    Array.from(document.querySelectorAll(".recharts-yAxis-tick-labels text"), (tick) => tick.textContent)

test("starts the number axis at 0, and labels it in percent if the chart is relative", () => {
    const { rerender } = render(<BarChart data={SCORES} index="score" categories={["titles"]} showLegend={false} />)
    expect(axisLabels().at(0)).toBe("0")
    // The same chart is now stacked to 1 per row, so the tick at 0.5 reads "50 %".
    rerender(<BarChart data={SCORES} index="score" categories={["titles", "dropped"]} showLegend={false} relative />)
    expect(axisLabels()).toContain("50 %")
})

test("shows only `emptyDisplay` if there is no data", () => {
    render(<BarChart data={[]} index="score" emptyDisplay="No scores yet" />)
    expect(screen.getByText("No scores yet")).toBeTruthy()
    // Without an `svg`, no axes, grid or legend dots of an empty chart can be left over.
    expect(document.querySelector("svg")).toBeNull()
})

// The default label is the sum 100 + 50. Undefined means that no `text` element exists at all.
test.each([
    [{}, "150"],
    [{ label: "Titles" }, "Titles"],
    [{ valueFormatter: (value: number) => `${value} titles` }, "150 titles"],
    [{ variant: "pie" }, undefined],
    [{ showLabel: false }, undefined],
])("a donut chart with %j has the label %s", (props, text) => {
    const data = [
        { status: "Watched", count: 100 },
        { status: "Planned", count: 50 },
    ]
    render(<DonutChart data={data} index="status" category="count" showAnimation={false} {...props} />)
    expect(document.querySelector("text")?.textContent).toBe(text)
})

test("a series beyond the last color is gray; the legend and the tooltip use the accent color for names without a color", () => {
    // Names one category per default color, "0" to "21", and then one at position 22, for which no
    // color is left.
    const categories = [...DEFAULT_CHART_COLORS.keys()].map(String).concat("one more")
    const categoryColors = colorCategories(categories, DEFAULT_CHART_COLORS)
    expect(categoryColors.get("one more")).toBe("gray")

    render(<Legend categories={["a", "b"]} colors={["red"]} />)
    render(
        <ChartTooltip
            active
            payload={[{ name: "unknown", value: 1 }]}
            categoryColors={categoryColors}
            valueFormatter={String}
        />,
    )
    // The selector matches the dots of both components, in document order: "a" and "b" from the
    // legend, then "unknown" from the tooltip.
    const dots = document.querySelectorAll<HTMLElement>("[class*=__dot]")
    expect(Array.from(dots, (dot) => dot.style.backgroundColor)).toEqual(["var(--red)", "var(--brand)", "var(--brand)"])
})
