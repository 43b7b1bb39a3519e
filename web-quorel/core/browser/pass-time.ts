import { act } from "@testing-library/react"
import { vi } from "vitest"

const STEP = 50

/**
 * Advances fake timers in a test. Uses small steps, because React renders only after each step, and rendering can start
 * further timers.
 */
export async function passTime(milliseconds: number): Promise<void> {
    for (let passed = 0; passed < milliseconds; passed += STEP) await act(() => vi.advanceTimersByTimeAsync(STEP))
}
