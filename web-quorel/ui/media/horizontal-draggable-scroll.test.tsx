/*
 * Drives the row with synthetic mouse, scroll and click events. The row's widths are faked as 300
 * visible of 1000 pixels, so the end lies at a `scrollLeft` of 700. Fake timers control both the
 * movement after a drag and the delay before the row scrolls on.
 */
import { act, fireEvent, render, screen, within } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { HorizontalDraggableScroll } from "./horizontal-draggable-scroll"

beforeEach(() => {
    vi.useFakeTimers()
    vi.stubGlobal(
        "ResizeObserver",
        class {
            /**
             * Reporting as soon as an element is observed lets the component compare the widths on
             * mount, which makes the right chevron visible.
             */
            constructor(private readonly notify: () => void) {}
            observe = () => this.notify()
            disconnect = () => {}
        },
    )
    vi.spyOn(HTMLElement.prototype, "clientWidth", "get").mockReturnValue(300)
    vi.spyOn(HTMLElement.prototype, "scrollWidth", "get").mockReturnValue(1000)
})

afterEach(() => {
    vi.useRealTimers()
    vi.restoreAllMocks()
    vi.unstubAllGlobals()
})

function renderStrip(onSlideEnd?: () => void) {
    const onSelect = vi.fn()
    render(
        <HorizontalDraggableScroll onSlideEnd={onSlideEnd} data-testid="strip">
            <button type="button" onClick={onSelect}>
                Drama
            </button>
        </HorizontalDraggableScroll>,
    )
    const tab = screen.getByText("Drama")
    return { tab, row: tab.parentElement as HTMLElement, onSelect }
}

/**
 * Moves and releases go to the window, as a drag may leave the row. The click is fired separately
 * because `fireEvent.mouseUp` doesn't produce one.
 */
function drag(tab: HTMLElement, distance: number): void {
    fireEvent.mouseDown(tab, { buttons: 1, clientX: 200 })
    for (const share of [0.5, 1]) {
        vi.advanceTimersByTime(16)
        fireEvent.mouseMove(window, { buttons: 1, clientX: 200 + distance * share })
    }
    fireEvent.mouseUp(window, { clientX: 200 + distance })
    fireEvent.click(tab)
}

// The default `safeDisplacement` is 20, and a drag of exactly that distance still counts as a
// click.
test("keeps scrolling after a drag of 30 pixels, and treats a drag of 20 pixels as a click", () => {
    const { tab, row, onSelect } = renderStrip()
    drag(tab, -30)
    expect(row.scrollLeft).toBe(30)
    expect(onSelect).not.toHaveBeenCalled()
    act(() => vi.advanceTimersByTime(2000))
    const restingPlace = row.scrollLeft
    expect(restingPlace).toBeGreaterThan(40)

    drag(tab, -20)
    expect(onSelect).toHaveBeenCalledOnce()
    act(() => vi.advanceTimersByTime(2000))
    // The short drag moves the row by its own 20 pixels and adds no further movement after the
    // release.
    expect(row.scrollLeft).toBe(restingPlace + 20)
})

test("calls `onSlideEnd` when the end is reached, and scrolls further after a second unless the row has been scrolled back", () => {
    const onSlideEnd = vi.fn()
    const { row } = renderStrip(onSlideEnd)
    const slide = vi.spyOn(row, "scrollTo").mockReturnValue()
    const scrollTo = (left: number) => {
        row.scrollLeft = left
        fireEvent.scroll(row)
    }

    // One pixel is tolerated at the end: 699 + 300 isn't above 999, but 700 + 300 is.
    scrollTo(699)
    expect(onSlideEnd).not.toHaveBeenCalled()
    scrollTo(700)
    // A repeated event at the same position changes no state, so the callback must not run again.
    scrollTo(700)
    expect(onSlideEnd).toHaveBeenCalledOnce()
    vi.advanceTimersByTime(999)
    // Leaving the end one millisecond before the delay is over clears the pending timer.
    scrollTo(600)
    vi.advanceTimersByTime(1000)
    expect(slide).not.toHaveBeenCalled()

    scrollTo(700)
    vi.advanceTimersByTime(1000)
    expect(onSlideEnd).toHaveBeenCalledTimes(2)
    // The target is 700 + 500, the default `scrollAmount`.
    expect(slide).toHaveBeenCalledWith({ left: 1200, behavior: "smooth" })
})

test("shows a chevron on each side with more content, and scrolls there on click", () => {
    const { row } = renderStrip()
    const slide = vi.spyOn(row, "scrollTo").mockReturnValue()
    const strip = within(screen.getByTestId("strip"))
    const left = strip.getByLabelText("Scroll left")
    const right = strip.getByLabelText("Scroll right")
    expect([left.dataset.state, right.dataset.state]).toEqual(["hidden", "visible"])

    fireEvent.click(right)
    expect(slide).toHaveBeenCalledWith({ left: 500, behavior: "smooth" })
    // The mocked `scrollTo` doesn't move the row, so the position is set by hand.
    row.scrollLeft = 700
    fireEvent.scroll(row)
    expect([left.dataset.state, right.dataset.state]).toEqual(["visible", "hidden"])
})
