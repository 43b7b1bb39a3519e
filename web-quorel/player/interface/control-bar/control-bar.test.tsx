import { render } from "@testing-library/react"
import { expect, test, vi } from "vitest"
import { PlayerControlBar } from "./control-bar"

test("reports that the pointer left, even if the hovered button or the bar itself was removed", () => {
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
    // If the hovered button was removed, browsers send "pointerleave" without "pointerout".
    bar?.dispatchEvent(new PointerEvent("pointerleave"))
    expect(report.mock.calls).toEqual([[true], [false]])

    bar?.dispatchEvent(new PointerEvent("pointerenter"))
    unmount()
    expect(report).toHaveBeenLastCalledWith(false)
})
