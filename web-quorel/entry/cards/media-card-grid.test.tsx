import { act, render, screen } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { countMediaCardColumns } from "./media-card-columns"
import { MediaCardGrid } from "./media-card-grid"
import { MediaCardLazyGrid } from "./media-card-lazy-grid"
import { VirtualGrid } from "./virtual-grid"

const ROW_HEIGHT = 300

beforeEach(() => {
    // The test environment has no layout, so simulate five columns and rows of 300 px, including the gap.
    const style = document.createElement("style")
    style.textContent = `
        .grid { grid-template-columns: 1px 1px 1px 1px 1px; row-gap: 16px }
        .grid > * { height: ${ROW_HEIGHT - 16}px }`
    document.head.append(style)
    window.innerHeight = 2 * ROW_HEIGHT
})

afterEach(() => {
    document.head.replaceChildren()
    vi.restoreAllMocks()
})

async function scrollTo(row: number) {
    vi.spyOn(Element.prototype, "getBoundingClientRect").mockReturnValue(new DOMRect(0, -row * ROW_HEIGHT))
    await act(async () => document.dispatchEvent(new Event("scroll")))
}

function cards(numbers: number[]) {
    return (
        <MediaCardLazyGrid itemCount={numbers.length}>
            {numbers.map((card) => (
                <p key={card}>{card}</p>
            ))}
        </MediaCardLazyGrid>
    )
}

const showCards = (count: number) => render(cards([...Array(count).keys()]))

function shownRows(): number[] {
    const cards = [...document.querySelectorAll("p")].map((card) => Number(card.textContent))
    return [...new Set(cards.map((card) => Math.floor(card / 5)))]
}

/** Returns the grid's height in rows, including the space reserved for rows that aren't rendered. */
function heightInRows(): number {
    const held = [...document.querySelectorAll<HTMLElement>(".grid > [aria-hidden]")]
    const heldRows = held.map(({ style }) => (Number.parseFloat(style.height) + 16) / ROW_HEIGHT)
    return shownRows().length + heldRows.reduce((sum, rows) => sum + rows, 0)
}

test.each([
    [390, undefined, 2],
    [768, undefined, 3],
    [1400, undefined, 5],
    [1400, 4, 4],
    [2000, undefined, 8],
    [2000, 6, 6],
    [2000, 3, 8],
])("in a window %i px wide, a limit of %s results in %i columns", (width, maxCol, columns) => {
    expect(countMediaCardColumns(width, maxCol)).toBe(columns)
})

test.each([
    ["media cards", () => showCards(500)],
    [
        "other items",
        () => render(<VirtualGrid items={[...Array(500).keys()]}>{(item) => <p key={item}>{item}</p>}</VirtualGrid>),
    ],
])(
    "a long grid of %s renders only the first row and the rows near the viewport, and keeps its full height",
    async (_, show) => {
        await act(async () => show())
        expect(shownRows()).toEqual([0, 1, 2, 3])
        expect(heightInRows()).toBe(100)

        await scrollTo(50)
        expect(shownRows()).toEqual([0, 48, 49, 50, 51, 52, 53])
        expect(heightInRows()).toBe(100)

        await scrollTo(98)
        expect(shownRows()).toEqual([0, 96, 97, 98, 99])
        expect(heightInRows()).toBe(100)
    },
)

test("a long grid shows its cards in a new order", () => {
    const { rerender } = showCards(500)
    rerender(cards([...Array(500).keys()].reverse()))
    expect(shownRows().slice(0, 2)).toEqual([99, 98])
})

test("a grid of 48 cards renders all of them, and an empty grid shows a message", () => {
    const { unmount } = showCards(48)
    expect(document.querySelectorAll("p")).toHaveLength(48)
    unmount()

    render(<MediaCardGrid>{[null, false]}</MediaCardGrid>)
    expect(screen.getByText("Nothing to see")).toBeTruthy()
})
