import { act } from "@testing-library/react"
import { vi } from "vitest"

const STEP = 50

/** For tests in fake time: goes in steps, as React draws only after each, and what it draws may start timers too. */
export async function passTime(milliseconds: number): Promise<void> {
    for (let passed = 0; passed < milliseconds; passed += STEP) await act(() => vi.advanceTimersByTimeAsync(STEP))
}
