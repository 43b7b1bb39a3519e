import { fireEvent, renderHook } from "@testing-library/react"
import { expect, test } from "vitest"
import { usePointerZone } from "./use-pointer-zone"

test("follows the pointer over the mini-player's drag area", () => {
    document.body.innerHTML = "<div data-vc-element='drawer-content'><i></i><div id='player'></div></div>"
    const player = document.getElementById("player")
    if (!player) throw new Error("No player")
    player.getBoundingClientRect = () => new DOMRect(0, 600, 400, 225)
    const { result } = renderHook(() => usePointerZone(player, true))
    const dragArea = document.querySelector("i") as HTMLElement
    fireEvent.pointerMove(dragArea, { clientY: 620 })
    expect(result.current).toBe("outside")
    fireEvent.pointerMove(dragArea, { clientY: 810 })
    expect(result.current).toBe("hover")
})
