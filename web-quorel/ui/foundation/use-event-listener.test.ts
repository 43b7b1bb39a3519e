/*
 * Renders the hook with a replaced handler and with filled and empty refs, then dispatches DOM
 * events to see which handler runs.
 */
import { renderHook } from "@testing-library/react"
import { expect, test, vi } from "vitest"
import { useEventListener } from "./use-event-listener"

test("calls the latest handler for window events until the component unmounts", () => {
    const first = vi.fn()
    const second = vi.fn()
    const { rerender, unmount } = renderHook(({ handler }) => useEventListener("focus", handler), {
        initialProps: { handler: first },
    })
    // The listener looks up its handler when an event arrives, so `first` never runs.
    rerender({ handler: second })
    window.dispatchEvent(new Event("focus"))
    unmount()
    window.dispatchEvent(new Event("focus"))
    expect(first).not.toHaveBeenCalled()
    expect(second).toHaveBeenCalledOnce()
})

test("listens on the referenced element, or on the window if the ref is empty", () => {
    const onElement = vi.fn()
    const onWindow = vi.fn()
    const element = document.createElement("div")
    const filled = { current: element }
    const empty = { current: null }
    renderHook(() => useEventListener("click", onElement, filled))
    renderHook(() => useEventListener("click", onWindow, empty))
    // The element isn't attached to the document, so its click can't bubble up to the window and
    // reach `onWindow`.
    element.click()
    expect(onElement).toHaveBeenCalledOnce()
    expect(onWindow).not.toHaveBeenCalled()
    window.dispatchEvent(new MouseEvent("click"))
    expect(onWindow).toHaveBeenCalledOnce()
})
