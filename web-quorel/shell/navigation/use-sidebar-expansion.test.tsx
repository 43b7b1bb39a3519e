/*
 * Tests that hovering expands the sidebar if the setting is on, and that a panel rendered through
 * a portal doesn't count as the sidebar. State is read from the button's text, "wide" or "slim".
 */
import { act, fireEvent, render, screen } from "@testing-library/react"
import { createPortal } from "react-dom"
import { expect, test, vi } from "vitest"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { AppSidebarProvider } from "@/ui/layout/app-sidebar-context"
import { useSidebarExpansion } from "./use-sidebar-expansion"

/**
 * The portal puts the tray outside the sidebar's element but leaves it inside its React tree, so
 * the tray's pointer events still reach the sidebar's handlers.
 */
function Sidebar() {
    const { isExpanded, panel } = useSidebarExpansion()
    return (
        <div {...panel}>
            <button type="button">{isExpanded ? "wide" : "slim"}</button>
            {createPortal(<p>A plugin's tray</p>, document.body)}
        </div>
    )
}

test("if the setting is on, expands the sidebar while the pointer is over it, but not over a panel that was opened from it", () => {
    // Wide enough that the sidebar isn't a drawer, which would never expand.
    vi.stubGlobal("innerWidth", 1440)
    appStore.set(serverStatusAtom, { themeSettings: { expandSidebarOnHover: true } })
    render(
        <AppSidebarProvider>
            <Sidebar />
        </AppSidebarProvider>,
    )
    const button = screen.getByRole("button")
    fireEvent.pointerOver(screen.getByText("A plugin's tray"))
    expect(button.textContent).toBe("slim")
    fireEvent.pointerOver(button)
    expect(button.textContent).toBe("wide")
    // Moving from the sidebar onto the tray has to collapse it, although no leave event is fired
    // here.
    fireEvent.pointerOver(screen.getByText("A plugin's tray"))
    expect(button.textContent).toBe("slim")
    fireEvent.pointerOver(button)
    fireEvent.pointerLeave(button)
    expect(button.textContent).toBe("slim")

    act(() => appStore.set(serverStatusAtom, { themeSettings: { expandSidebarOnHover: false } }))
    fireEvent.pointerOver(button)
    expect(button.textContent).toBe("slim")
    // The store is shared and outlives the test, so the status is reset.
    appStore.set(serverStatusAtom, undefined)
})
