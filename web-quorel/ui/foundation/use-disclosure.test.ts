/*
 * Checks which calls run the open and close callbacks, and which leave them alone.
 */
import { act, renderHook } from "@testing-library/react"
import { expect, test, vi } from "vitest"
import { useBoolean, useDisclosure } from "./use-disclosure"

test("calls `onOpen` and `onClose` only when the state changes", () => {
    const callbacks = { onOpen: vi.fn(), onClose: vi.fn() }
    const { result } = renderHook(() => useDisclosure(true, callbacks))

    // The state starts open, so this returns before it reaches `onOpen`.
    act(() => result.current.open())
    expect(callbacks.onOpen).not.toHaveBeenCalled()

    act(() => result.current.toggle())
    expect(result.current.isOpen).toBe(false)
    expect(callbacks.onClose).toHaveBeenCalledOnce()

    // `toggle` has already closed it, so the count stays at one.
    act(() => result.current.close())
    expect(callbacks.onClose).toHaveBeenCalledOnce()

    act(() => result.current.toggle())
    expect(result.current.isOpen).toBe(true)
    expect(callbacks.onOpen).toHaveBeenCalledOnce()
})

test("`set` changes the flag without calling the callbacks", () => {
    const onOpen = vi.fn()
    const { result } = renderHook(() => useBoolean(undefined, { onOpen }))
    // `set` is React's own state setter, so it takes an updater function and bypasses `onOpen`.
    // The flag starts as false because undefined selects the default.
    act(() => result.current.set((active) => !active))
    expect(result.current.active).toBe(true)
    expect(onOpen).not.toHaveBeenCalled()
})
