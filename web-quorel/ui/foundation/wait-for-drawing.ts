import { act } from "@testing-library/react"

/** What a test has rendered has then been drawn, as `useHasBeenDrawn` sees it. */
export function waitForDrawing(): Promise<void> {
    return act(() => new Promise<void>((resolve) => requestAnimationFrame(() => setTimeout(resolve))))
}
