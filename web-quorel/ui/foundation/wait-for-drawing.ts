import { act } from "@testing-library/react"

/** Waits until `useHasPainted` returns true for what the test has rendered. */
export function waitForDrawing(): Promise<void> {
    return act(() => new Promise<void>((resolve) => requestAnimationFrame(() => setTimeout(resolve))))
}
