import { fireEvent, render } from "@testing-library/react"
import { afterEach, expect, test, vi } from "vitest"
import { HistoryNavigationKeys } from "./history-navigation-keys"

const router = vi.hoisted(() => ({ back: vi.fn(), forward: vi.fn() }))
vi.mock("../navigation/router", () => ({ useRouter: () => router }))

afterEach(() => {
    vi.clearAllMocks()
    vi.unstubAllGlobals()
})

test.each([
    ["linux", { altKey: true }, 1],
    ["linux", { metaKey: true }, 0],
    ["linux", { altKey: true, shiftKey: true }, 0],
    ["darwin", { metaKey: true }, 1],
    [undefined, { altKey: true }, 0],
])("on %s, arrow keys with %o go back and forward %i times", (platform, modifiers, times) => {
    vi.stubGlobal("desktopBridge", platform && { platform })
    render(<HistoryNavigationKeys />)
    fireEvent.keyDown(document.body, { key: "ArrowLeft", ...modifiers })
    fireEvent.keyDown(document.body, { key: "ArrowRight", ...modifiers })
    expect(router.back).toHaveBeenCalledTimes(times)
    expect(router.forward).toHaveBeenCalledTimes(times)
})

test("ignores the keys in a text field", () => {
    vi.stubGlobal("desktopBridge", { platform: "linux" })
    const { getByRole } = render(
        <>
            <HistoryNavigationKeys />
            <input />
        </>,
    )
    fireEvent.keyDown(getByRole("textbox"), { key: "ArrowLeft", altKey: true })
    expect(router.back).not.toHaveBeenCalled()
})
