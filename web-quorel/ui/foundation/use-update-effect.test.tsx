import { renderHook } from "@testing-library/react"
import { StrictMode } from "react"
import { expect, test, vi } from "vitest"
import { useUpdateEffect } from "./use-update-effect"

test.each([{ wrapper: undefined }, { wrapper: StrictMode }])("runs the effect only on updates", ({ wrapper }) => {
    const log = vi.fn()
    const { rerender, unmount } = renderHook(
        ({ page }) =>
            useUpdateEffect(() => {
                log(`run ${page}`)
                return () => log(`clean up ${page}`)
            }, [page]),
        { initialProps: { page: 1 }, wrapper },
    )
    rerender({ page: 1 })
    expect(log).not.toHaveBeenCalled()
    rerender({ page: 2 })
    rerender({ page: 3 })
    unmount()
    expect(log.mock.calls.flat()).toEqual(["run 2", "clean up 2", "run 3", "clean up 3"])
})
