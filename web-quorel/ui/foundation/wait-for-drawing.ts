import { act } from "@testing-library/react"

/** Waits until `useHasPainted` returns true in the components that the test has rendered. */
export function waitForDrawing(): Promise<void> {
    return act(() => new Promise<void>((resolve) => requestAnimationFrame(() => setTimeout(resolve))))
}
