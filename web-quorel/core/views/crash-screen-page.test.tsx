import { act, fireEvent, render, screen } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { CrashScreenPage } from "./crash-screen-page"

const send = vi.fn()
let crash: (message: string, options?: { isRendererCrash?: boolean }) => void

beforeEach(() => {
    vi.spyOn(console, "log").mockReturnValue()
    vi.stubGlobal("desktopBridge", {
        send,
        on: (_channel: string, listener: typeof crash) => {
            crash = listener
        },
    })
})

afterEach(() => {
    send.mockClear()
    vi.restoreAllMocks()
    vi.unstubAllGlobals()
})

test("after a server failure, only offers to close the application", () => {
    render(<CrashScreenPage />)
    expect(document.body.textContent).toContain("An error occurred. Closing in 10 seconds.")
    act(() => crash("The server is gone."))
    expect(document.body.textContent).toContain("The server is gone.")
    expect(document.body.textContent).toContain("Make sure another instance")
    expect(screen.getAllByRole("button").map((button) => button.textContent)).toEqual(["Close"])

    for (const key of ["Enter", "Escape"]) fireEvent.keyDown(document.body, { key })
    expect(send.mock.calls).toEqual([["quit-app"], ["quit-app"]])
})

test("offers to reload a crashed window, even if another crash event follows", () => {
    render(<CrashScreenPage />)
    act(() => crash("The window is gone.", { isRendererCrash: true }))
    act(() => crash("Still gone."))
    fireEvent.click(screen.getByText("Reload"))
    for (const key of ["Enter", "Escape"]) fireEvent.keyDown(document.body, { key })
    expect(send.mock.calls).toEqual([["restart-app"], ["restart-app"], ["quit-app"]])
})
