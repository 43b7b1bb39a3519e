/*
 * Runs the debounce hooks on fake timers, so that the tests can stop one millisecond before a
 * delay ends and compare the live value with its debounced copy.
 */
import { act, renderHook } from "@testing-library/react"
import { flushSync } from "react-dom"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { useDebounce, useDebouncedState } from "@/ui/foundation/use-debounce"

beforeEach(() => {
    vi.useFakeTimers()
})

afterEach(() => {
    vi.useRealTimers()
})

const wait = (duration: number) => act(() => vi.advanceTimersByTime(duration))

test("replaces a delay of 0 with the default of 500 ms", () => {
    const { result, rerender } = renderHook((text: string) => useDebounce(text, 0), { initialProps: "a" })
    rerender("b")
    wait(499)
    // A change at 499 ms restarts the delay, so "b" never shows and "c" appears 500 ms after this
    // render.
    rerender("c")
    wait(499)
    expect(result.current).toBe("a")
    wait(1)
    expect(result.current).toBe("c")
})

test("updates the debounced copy after the delay, or immediately for `triggerImmediate` and new initial values", () => {
    const { result, rerender } = renderHook((initial: string) => useDebouncedState(initial, 100), { initialProps: "a" })
    const shown = () => [result.current.value, result.current.debouncedValue]

    act(() => result.current.setValue("b"))
    wait(99)
    expect(shown()).toEqual(["b", "a"])
    act(() => result.current.triggerImmediate())
    expect(shown()).toEqual(["b", "b"])
    act(() => result.current.triggerImmediate("c"))
    // The copy stays "c" although the value is still "b": the pending timer was cleared, and only
    // a new value or delay starts another.
    wait(100)
    expect(shown()).toEqual(["b", "c"])
    rerender("d")
    expect(shown()).toEqual(["d", "d"])
})

test("keeps a new initial value when the component re-renders", () => {
    const { result, rerender } = renderHook((initial: string) => useDebouncedState(initial, 100), { initialProps: "a" })
    wait(100)
    // Renders synchronously, then once more with the same initial value, which must not bring back
    // "a".
    flushSync(() => rerender("b"))
    rerender("b")
    expect([result.current.value, result.current.debouncedValue]).toEqual(["b", "b"])
})
