import { act, fireEvent, render, screen, within } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import { afterEach, expect, test, vi } from "vitest"
import { videoCoreFullscreenAtom, videoCoreMiniPlayerActiveAtom } from "@/core/state/video-core-ui"
import { AppLayout, AppLayoutContent, AppLayoutSidebar } from "./app-layout"
import { AppSidebar, AppSidebarTrigger } from "./app-sidebar"
import "@/ui/overlays/drawer"
import { AppSidebarProvider, type AppSidebarProviderProps, useAppSidebarContext } from "./app-sidebar-context"

afterEach(() => {
    vi.unstubAllGlobals()
})

function resizeWindow(width: number) {
    vi.stubGlobal("innerWidth", width)
    act(() => void window.dispatchEvent(new Event("resize")))
}

function Page() {
    const { isBelowBreakpoint, setSize } = useAppSidebarContext()
    return (
        <button type="button" onClick={() => setSize("xl")}>
            {isBelowBreakpoint ? "narrow" : "wide"}
        </button>
    )
}

function renderFrame(props: AppSidebarProviderProps = {}) {
    const store = createStore()
    render(
        <Provider store={store}>
            <AppSidebarProvider {...props}>
                <AppLayout withSidebar sidebarSize="slim" data-testid="frame">
                    <AppLayoutSidebar>
                        <AppSidebar>Menu</AppSidebar>
                    </AppLayoutSidebar>
                    <AppLayout>
                        <AppLayoutContent>
                            <AppSidebarTrigger />
                            <Page />
                        </AppLayoutContent>
                    </AppLayout>
                </AppLayout>
            </AppSidebarProvider>
        </Provider>,
    )
    return store
}

test("shows the sidebar's content in a drawer, and reports when the drawer opens and closes", async () => {
    const onOpenChange = vi.fn()
    renderFrame({ onOpenChange })
    fireEvent.click(screen.getByRole("button", { name: "Open sidebar" }))
    const drawer = await screen.findByRole("dialog")
    expect(within(drawer).getByText("Menu")).toBeTruthy()
    expect(screen.getAllByText("Menu")).toHaveLength(2)
    expect(document.activeElement).toBe(drawer)

    fireEvent.keyDown(drawer, { key: "Escape" })
    expect(screen.queryByRole("dialog")).toBeNull()
    expect(onOpenChange.mock.calls).toEqual([[true], [false]])
})

test("reports whether the window is narrower than the sidebar's breakpoint", () => {
    vi.stubGlobal("innerWidth", 1023)
    renderFrame()
    expect(screen.getByText("narrow")).toBeTruthy()
    resizeWindow(1024)
    expect(screen.getByText("wide")).toBeTruthy()
})

test("`setSize` overrides the layout's `sidebarSize`", () => {
    renderFrame()
    const frame = screen.getByTestId("frame")
    expect(frame.classList).toContain("sidebar-slim")
    fireEvent.click(screen.getByText("wide"))
    expect(frame.classList).toContain("sidebar-xl")
    expect(frame.classList).not.toContain("sidebar-slim")
})

test("hides the sidebar while the player is full screen, but not for the mini-player", () => {
    const store = renderFrame()
    const sidebar = screen.getByRole("complementary", { hidden: true })
    act(() => store.set(videoCoreFullscreenAtom, true))
    expect(sidebar.hidden).toBe(true)
    act(() => store.set(videoCoreMiniPlayerActiveAtom, true))
    expect(sidebar.hidden).toBe(false)
})

test("layouts work without an `AppSidebarProvider`, but `useAppSidebarContext` throws", () => {
    vi.spyOn(console, "error").mockImplementation(() => {})
    expect(() => render(<Page />)).toThrow("useAppSidebarContext must be used within a AppSidebarProvider")
    expect(() => render(<AppLayout withSidebar>Page</AppLayout>)).not.toThrow()
})
