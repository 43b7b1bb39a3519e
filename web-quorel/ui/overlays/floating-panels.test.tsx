/*
 * Tests when popovers, tooltips and hover cards open and close, and where the focus goes. Time is
 * faked, so the tests can check the moment just before a delay ends and the moment it does. Since
 * events are fired directly, a test has to send each event of a gesture itself.
 */
import { act, fireEvent, render, screen } from "@testing-library/react"
import { afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest"
import { ignoreStrayClicks } from "@/ui/foundation/stray-clicks"
import { HoverCard } from "@/ui/overlays/hover-card"
import { Popover } from "@/ui/overlays/popover"
import { Tooltip } from "@/ui/overlays/tooltip"

beforeAll(ignoreStrayClicks)

beforeEach(() => {
    vi.useFakeTimers()
})

afterEach(() => {
    vi.useRealTimers()
})

/**
 * Runs the timers that fall due within the duration, and the promises between them, inside `act`
 * so that React has rendered the result before the next check.
 */
const wait = (duration: number) => act(() => vi.advanceTimersByTimeAsync(duration))
const trigger = <button type="button">Open</button>

test("a popover leaves the focus on its trigger, and Tab moves the focus into the panel", () => {
    render(
        <Popover trigger={trigger}>
            <input aria-label="Folder" />
        </Popover>,
    )
    const button = screen.getByText("Open")
    button.focus()
    fireEvent.click(button)
    // The panel has no label of its own here, so it's found by the text of its trigger.
    const panel = screen.getByRole("dialog", { name: "Open" })
    expect(document.activeElement).toBe(button)
    // A fired key event doesn't move the focus as a real Tab would, so the change checked next
    // must come from the popover's own handler.
    fireEvent.keyDown(button, { key: "Tab" })
    expect(document.activeElement).toBe(panel)
})

test("a click on the page closes a popover, but a double click that opens it or a click on the title bar doesn't", async () => {
    render(
        <>
            <div data-desktop-title-bar>Quorel</div>
            <main>Page</main>
            <Popover trigger={trigger}>Score</Popover>
        </>,
    )
    // `detail` is the click count that a browser reports, so 2 marks the second click of a double
    // click. The wait lets timers started by the press run before the next one, such as the one
    // after which Radix begins to listen for presses outside.
    async function press(text: string, detail = 1) {
        const target = screen.getByText(text)
        fireEvent.pointerDown(target)
        fireEvent.mouseDown(target, { detail })
        fireEvent.click(target, { detail })
        await wait(10)
    }
    await press("Open")
    // The second half of a double click whose first half opened the popover and which now lands on
    // the page.
    await press("Page", 2)
    // Like a key that presses a button in the panel.
    fireEvent.click(screen.getByText("Score"))
    await press("Quorel")
    // Throws if the popover has closed, so this line is a check.
    screen.getByText("Score")
    await press("Page")
    expect(screen.queryByText("Score")).toBeNull()
})

test("a tooltip opens on hover and on keyboard focus, but not if its trigger gets the focus without the keyboard", async () => {
    render(<Tooltip trigger={trigger}>Save locally</Tooltip>)
    const button = screen.getByText("Open")
    fireEvent.pointerMove(button, { pointerType: "mouse" })
    // The delay is 50 ms: nothing shows after 49, and the tooltip appears with the next one.
    await wait(49)
    expect(screen.queryByRole("tooltip")).toBeNull()
    await wait(1)
    expect(screen.getByRole("tooltip").textContent).toBe("Save locally")
    fireEvent.pointerDown(button)
    expect(screen.queryByRole("tooltip")).toBeNull()
    fireEvent.pointerUp(button)

    // Replaces the answer to selector checks on the button, which lets the loop decide whether the
    // focus counts as coming from the keyboard.
    const matches = vi.spyOn(button, "matches")
    for (const isFromKeyboard of [false, true]) {
        matches.mockReturnValue(isFromKeyboard)
        act(() => button.focus())
        expect(screen.queryByRole("tooltip") !== null).toBe(isFromKeyboard)
        // Without this, the second round would focus a button that already has the focus, which
        // fires no event.
        act(() => button.blur())
    }
})

test("a hover card opens next to its trigger after a second, and closes when the pointer leaves", async () => {
    const { container } = render(<HoverCard trigger={trigger}>Next episode</HoverCard>)
    const button = screen.getByText("Open")
    fireEvent.pointerEnter(button, { pointerType: "mouse" })
    await wait(999)
    expect(screen.queryByText("Next episode")).toBeNull()
    await wait(1)
    // Being inside the render container proves that the card isn't in a portal.
    expect(container.contains(screen.getByText("Next episode"))).toBe(true)
    fireEvent.pointerLeave(button, { pointerType: "mouse" })
    // Even with a close delay of 0, the card closes in a timer, which has to run first.
    await wait(0)
    expect(screen.queryByText("Next episode")).toBeNull()
})
