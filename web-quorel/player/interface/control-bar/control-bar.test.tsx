import { render } from "@testing-library/react"
import { expect, test, vi } from "vitest"
import { PlayerControlBar } from "./control-bar"

test("the pointer leaves the bar also where the button under it has gone away, or the bar itself", () => {
    const report = vi.fn()
    const { container, unmount } = render(
        <PlayerControlBar
            paused={false}
            isMiniPlayer={false}
            isMobile={false}
            cursorBusy={false}
            hoveringControlBar={false}
            onHoveringControlBarChange={report}
            containerElement={null}
            timeRange={null}
        >
            <button type="button">Next</button>
        </PlayerControlBar>,
    )
    const bar = container.querySelector("[data-vc-element=control-bar]")
    bar?.dispatchEvent(new PointerEvent("pointerenter"))
    // No "pointerout" comes from a button that is no longer there.
    bar?.dispatchEvent(new PointerEvent("pointerleave"))
    expect(report.mock.calls).toEqual([[true], [false]])

    bar?.dispatchEvent(new PointerEvent("pointerenter"))
    unmount()
    expect(report).toHaveBeenLastCalledWith(false)
})
