/*
 * Tests the overlay through the rendered page, driven by real tour controls and by clicks, keys
 * and scrolling. `begin` mounts the overlay next to a target button, starts a tour and waits for
 * its first card. The tour's state lives in the app's store instead of the rendered tree, so each
 * test has to end its tour before the next one starts.
 */
import { act, fireEvent, render, screen, waitFor } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createTourControls } from "./tour-controls"
import { TourOverlay } from "./tour-overlay"
import type { TourStep } from "./tour-state"

// The steps in these tests have no `route`, so the router only has to exist.
vi.mock("@/core/navigation/router", () => ({ useRouter: () => ({ push: () => {} }) }))

const { start, stop } = createTourControls(() => {})

/** Position of the steps' target. */
const TARGET_BOX = new DOMRect(100, 100, 200, 50)

// `useSpotlight` treats an element without a size as missing, so elements need a box here. With
// the default padding of 8, the spotlight spans 92 to 308 horizontally and 92 to 158 vertically.
beforeEach(() => {
    vi.spyOn(Element.prototype, "getBoundingClientRect").mockReturnValue(TARGET_BOX)
})

afterEach(() => {
    // Stopping changes the store that the overlay renders from, hence `act`.
    act(() => stop())
    vi.restoreAllMocks()
})

async function begin(...steps: Partial<TourStep>[]) {
    const onPress = vi.fn()
    const { container } = render(
        <>
            <button type="button" id="target" onClick={onPress}>
                Target
            </button>
            <TourOverlay />
        </>,
    )
    // `start` enters the first step from a timer, so the card isn't there yet when it returns.
    start(steps.map((step, index) => ({ id: `${index}`, content: `Step ${index}`, ...step })))
    await screen.findByText("Step 0")
    return { container, onPress }
}

const buttonNames = () => screen.getAllByRole("button").map((button) => button.textContent)

test("the card has the buttons that its step allows", async () => {
    await begin({}, { prevLabel: "Before", nextLabel: "After" }, { disableBack: true }, {})
    expect(buttonNames()).toEqual(["Target", "Skip", "Next"])
    // Each row presses a button and lists the buttons of the card that follows. The path is step
    // 0, 1, 0, 1, 2, 3.
    for (const [press, names] of [
        ["Next", ["Skip", "Before", "After"]],
        ["Before", ["Skip", "Next"]],
        ["Next", ["Skip", "Before", "After"]],
        ["After", ["Skip", "Next"]],
        ["Next", ["Back", "Done"]],
    ] as const) {
        fireEvent.click(screen.getByRole("button", { name: press }))
        await waitFor(() => expect(buttonNames()).toEqual(["Target", ...names]))
    }
    // With no step left to enter, the controls end the tour before their first `await`, so no
    // waiting is needed.
    fireEvent.click(screen.getByRole("button", { name: "Done" }))
    expect(buttonNames()).toEqual(["Target"])
})

// The spotlight starts at 92 on both axes and includes its edge: a click at 92 keeps the step, one
// at 91 ends the tour.
test.each<{ what: string; step: Partial<TourStep>; at: [number, number]; result: string }>([
    { what: "outside the spotlight", step: { target: "#target" }, at: [91, 91], result: "ended" },
    { what: "at the edge of the spotlight", step: { target: "#target" }, at: [92, 92], result: "Step 0" },
    {
        what: "on a target that advances the tour",
        step: { target: "#target", advanceOnTargetClick: true },
        at: [200, 120],
        result: "Step 1",
    },
    { what: "around a card without a target", step: {}, at: [200, 120], result: "ended" },
    {
        what: "outside the spotlight of a step that ignores such clicks",
        step: { target: "#target", ignoreOutsideClick: true },
        at: [9, 9],
        result: "Step 0",
    },
])("a click $what: $result", async ({ step, at: [clientX, clientY], result }) => {
    const { container, onPress } = await begin(step, {})
    // Matches the spotlight's mask or the plain backdrop, whichever the step uses. Both precede
    // the card.
    const mask = container.querySelector(".tour-overlay-root [aria-hidden]")
    if (mask) fireEvent.click(mask, { clientX, clientY })
    if (result === "ended") expect(screen.queryByText("Step 0")).toBeNull()
    else expect(await screen.findByText(result)).toBeTruthy()
    // The click lands on the mask, so the button's own handler only runs if the mask forwards the
    // click.
    expect(onPress).toHaveBeenCalledTimes(result === "Step 1" ? 1 : 0)
})

test("handles keys before the focused control does, and only Escape during a transition", async () => {
    // This promise stays pending, which holds the tour in its "preparing" phase.
    const prepare = vi.fn(() => new Promise<void>(() => {}))
    const { onPress } = await begin({}, {}, { prepare })
    const heard = vi.fn()
    const target = screen.getByText("Target")
    target.addEventListener("keydown", heard)

    for (const [key, step] of [
        ["ArrowRight", "Step 1"],
        ["ArrowLeft", "Step 0"],
        ["Enter", "Step 1"],
    ] as const) {
        // `fireEvent` returns false when a handler has called `preventDefault`.
        expect(fireEvent.keyDown(target, { key })).toBe(false)
        await screen.findByText(step)
    }
    fireEvent.keyDown(target, { key: "Enter" })
    expect(await screen.findByText("Loading…")).toBeTruthy()
    for (const key of ["Enter", "ArrowRight", "ArrowLeft"]) fireEvent.keyDown(target, { key })
    // A second call would mean that one of the keys had started the transition again.
    expect(prepare).toHaveBeenCalledOnce()
    expect(screen.getByText("Loading…")).toBeTruthy()

    fireEvent.keyDown(target, { key: "Escape" })
    expect(screen.queryByText("Loading…")).toBeNull()
    expect(onPress).not.toHaveBeenCalled()
    expect(heard).not.toHaveBeenCalled()
    // The key listener is gone once the tour has ended, so Enter reaches the page again. This
    // press has to follow the check of `heard`, which it would trigger.
    expect(fireEvent.keyDown(target, { key: "Enter" })).toBe(true)
})

test("the spotlight follows its target when the page scrolls", async () => {
    const { container } = await begin({ target: "#target" })
    const readTop = () => container.querySelector(".tour-overlay-root rect")?.getAttribute("y")
    expect(readTop()).toBe("92")
    // After the page has settled, the target is only measured when it may have moved.
    const now = performance.now()
    // Moves the clock past the 1000 ms in which every frame measures the target. The next frame is
    // then the last of that series, and only the scroll event can reveal the new position.
    vi.spyOn(performance, "now").mockReturnValue(now + 2000)
    await act(() => new Promise((resolve) => requestAnimationFrame(resolve)))
    vi.mocked(Element.prototype.getBoundingClientRect).mockReturnValue(new DOMRect(100, 300, 200, 50))
    fireEvent.scroll(document)
    await waitFor(() => expect(readTop()).toBe("292"))
})

test("restores the page's scrolling and focus after the tour", async () => {
    // An unusual value shows that the old style is restored rather than just cleared.
    document.body.style.overflow = "clip"
    const field = document.body.appendChild(document.createElement("input"))
    // The overlay remembers the focused element when it mounts, so the field needs the focus
    // before the tour begins.
    field.focus()
    await begin({}, {})
    expect(document.body.style.overflow).toBe("hidden")
    await waitFor(() => expect(document.activeElement).toBe(screen.getByRole("dialog")))
    fireEvent.click(screen.getByRole("button", { name: "Skip" }))
    expect(document.body.style.overflow).toBe("clip")
    expect(document.activeElement).toBe(field)
    field.remove()
    document.body.style.overflow = ""
})
