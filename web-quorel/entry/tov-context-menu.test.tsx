import { fireEvent, render, screen } from "@testing-library/react"
import { afterEach, expect, test } from "vitest"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { ContextMenuItem, ContextMenuTrigger } from "@/ui/overlays/context-menu"
import { TovContextMenu, type TovContextMenuProps } from "./tov-context-menu"

afterEach(() => appStore.set(serverStatusAtom, undefined))

test.each<[string, TovContextMenuProps, boolean, boolean]>([
    ["opens", {}, false, true],
    ["opens offline", {}, true, true],
    ["stays closed offline when told so", { availableWhenOffline: false }, true, false],
    ["stays closed when hidden", { hideMenuIf: true }, false, false],
])("a right click's menu %s", (_, props, isOffline, isShown) => {
    appStore.set(serverStatusAtom, { isOffline })
    render(
        <TovContextMenu content={<ContextMenuItem>Preview</ContextMenuItem>} {...props}>
            <ContextMenuTrigger>Card</ContextMenuTrigger>
        </TovContextMenu>,
    )
    fireEvent.contextMenu(screen.getByText("Card"))
    expect(!!screen.queryByText("Preview")).toBe(isShown)
})
