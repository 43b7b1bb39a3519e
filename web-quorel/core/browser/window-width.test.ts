import { act, renderHook } from "@testing-library/react"
import { expect, test } from "vitest"
import { useIsMobile } from "./window-width"

function resizeTo(width: number): void {
    act(() => {
        window.innerWidth = width
        window.dispatchEvent(new Event("resize"))
    })
}

test("a window counts as mobile below 1024 pixels, and resizing it re-renders only when it crosses that width", () => {
    resizeTo(1024)
    let renders = 0
    const { result } = renderHook(() => {
        renders++
        return useIsMobile()
    })
    expect(result.current.isMobile).toBe(false)

    resizeTo(1023)
    expect(result.current.isMobile).toBe(true)
    const rendersAfterCrossing = renders
    resizeTo(390)
    expect(renders).toBe(rendersAfterCrossing)
})
