import { renderHook } from "@testing-library/react"
import { expect, test, vi } from "vitest"
import { useEventListener } from "./use-event-listener"

test("the newest handler hears the window until the component goes", () => {
    const first = vi.fn()
    const second = vi.fn()
    const { rerender, unmount } = renderHook(({ handler }) => useEventListener("focus", handler), {
        initialProps: { handler: first },
    })
    rerender({ handler: second })
    window.dispatchEvent(new Event("focus"))
    unmount()
    window.dispatchEvent(new Event("focus"))
    expect(first).not.toHaveBeenCalled()
    expect(second).toHaveBeenCalledOnce()
})

test("a referenced element is listened to; an empty reference means the window", () => {
    const onElement = vi.fn()
    const onWindow = vi.fn()
    const element = document.createElement("div")
    const filled = { current: element }
    const empty = { current: null }
    renderHook(() => useEventListener("click", onElement, filled))
    renderHook(() => useEventListener("click", onWindow, empty))
    element.click()
    expect(onElement).toHaveBeenCalledOnce()
    expect(onWindow).not.toHaveBeenCalled()
    window.dispatchEvent(new MouseEvent("click"))
    expect(onWindow).toHaveBeenCalledOnce()
})
