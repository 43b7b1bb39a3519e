import { fireEvent, render, screen } from "@testing-library/react"
import { afterEach, expect, test, vi } from "vitest"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { ContextMenuItem, ContextMenuTrigger } from "@/ui/overlays/context-menu"
import { TovContextMenu, type TovContextMenuProps } from "./tov-context-menu"

afterEach(() => appStore.set(serverStatusAtom, undefined))

test.each<[string, TovContextMenuProps, boolean, boolean]>([
    ["opens", {}, false, true],
    ["opens offline", {}, true, true],
    ["stays closed while offline if `availableWhenOffline` is false", { availableWhenOffline: false }, true, false],
    ["stays closed if `hideMenuIf` is true", { hideMenuIf: true }, false, false],
])("the context menu %s", (_, props, isOffline, isShown) => {
    appStore.set(serverStatusAtom, { isOffline })
    render(
        <TovContextMenu content={<ContextMenuItem>Preview</ContextMenuItem>} {...props}>
            <ContextMenuTrigger>Card</ContextMenuTrigger>
        </TovContextMenu>,
    )
    fireEvent.contextMenu(screen.getByText("Card"))
    expect(!!screen.queryByText("Preview")).toBe(isShown)
})

test("a tap that closes the menu doesn't click the element below, but the next tap does", async () => {
    const press = vi.fn()
    render(
        <>
            <TovContextMenu content={<ContextMenuItem>Preview</ContextMenuItem>}>
                <ContextMenuTrigger>Card</ContextMenuTrigger>
            </TovContextMenu>
            <button type="button" onClick={press}>
                Beneath
            </button>
        </>,
    )
    fireEvent.contextMenu(screen.getByText("Card"))
    // Wait, because the menu doesn't listen for clicks outside until the event that opened it has ended.
    await new Promise((resolve) => setTimeout(resolve))
    tap(screen.getByText("Beneath"))
    expect(screen.queryByText("Preview")).toBeNull()
    expect(press).not.toHaveBeenCalled()
    tap(screen.getByText("Beneath"))
    expect(press).toHaveBeenCalledOnce()
})

function tap(element: HTMLElement) {
    fireEvent.pointerDown(element, { pointerType: "touch" })
    fireEvent.click(element)
}
