import { act, fireEvent, render, screen } from "@testing-library/react"
import { userEvent } from "@testing-library/user-event"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { waitForDrawing } from "@/ui/foundation/wait-for-drawing"
import { FakeWebSocket } from "../socket/fake-websocket"
import { isMainTabAtom, WebsocketContext, websocketConnectedAtom } from "../socket/socket-state"
import { appStore } from "../state/app-store"
import { ExtensionPromptDialog } from "./extension-prompt-dialog"

let socket: FakeWebSocket
let now: number

beforeEach(async () => {
    now = 0
    vi.spyOn(performance, "now").mockImplementation(() => now)
    socket = new FakeWebSocket("ws://server")
    socket.accept()
    appStore.set(isMainTabAtom, true)
    appStore.set(websocketConnectedAtom, true)
    render(
        <WebsocketContext value={socket.asSocket()}>
            <ExtensionPromptDialog />
        </WebsocketContext>,
    )
    // The component loads the panel only with the first prompt, so load it now.
    await import("./extension-prompt-panel")
})

afterEach(() => {
    vi.restoreAllMocks()
    appStore.set(isMainTabAtom, false)
    appStore.set(websocketConnectedAtom, false)
})

const ask = (payload?: object) => act(async () => socket.push({ type: "extension-prompt", payload }))
const answerAfter = async (pause: number, text: string) => {
    await waitForDrawing()
    now += pause
    return userEvent.click(screen.getByText(text))
}
const question = () => screen.queryByRole("dialog")?.textContent
const answers = () =>
    socket.sent.filter(({ type }) => type === "extension-prompt-response").map(({ payload }) => payload)

test("shows one prompt at a time and sends each response", async () => {
    await ask({ id: "1", action: "delete files", resource: "Downloads" })
    await ask({ id: "2", message: "Open a tab?", extension: { name: "Tabs" }, allowLabel: "Open" })
    await ask({ id: "2", message: "Open a tab?" })
    await ask({ message: "Without an id" })
    expect(question()).toContain('An extension would like to perform the following action on "Downloads":')
    expect(question()).toContain('Allow the extension "Extension" to delete files?')

    await userEvent.keyboard("{Escape}")
    await answerAfter(1000, "Allow")
    expect(answers()).toEqual([{ id: "1", allowed: true }])
    expect(question()).toContain("Tabs would like")

    await answerAfter(1000, "Don't Allow")
    expect(answers()).toEqual([
        { id: "1", allowed: true },
        { id: "2", allowed: false },
    ])
    expect(question()).toBeUndefined()
})

test("ignores a message without a prompt", async () => {
    const log = vi.spyOn(console, "error")
    await ask()
    expect(question()).toBeUndefined()
    expect(log).not.toHaveBeenCalled()
})

test("accepts a click only after the prompt has been visible for a second without any clicks", async () => {
    for (const id of ["1", "2"]) await ask({ id, message: `Question ${id}?` })
    for (const pause of [58, 999, 999]) await answerAfter(pause, "Allow")
    now += 999
    fireEvent.click(document.body)
    await answerAfter(999, "Allow")
    expect(answers()).toEqual([])
    await answerAfter(1000, "Allow")
    expect(answers()).toHaveLength(1)

    await answerAfter(999, "Allow")
    act(() => screen.getByRole("button", { name: "Allow" }).focus())
    await userEvent.keyboard("{Enter>5/}")
    expect(answers()).toHaveLength(1)
    now += 1000
    await userEvent.keyboard("{Enter}")
    expect(answers()).toHaveLength(2)
})

test("ignores clicks on a prompt until it has been painted", async () => {
    vi.spyOn(window, "requestAnimationFrame").mockReturnValue(0)
    await ask({ id: "1", message: "Question 1?" })
    for (let clicks = 0; clicks < 2; clicks++) {
        now += 1000
        fireEvent.click(screen.getByRole("button", { name: "Allow" }))
    }
    expect(answers()).toEqual([])
})

test("shows prompts only in the main tab, and requests missed prompts when a tab becomes the main tab", async () => {
    await ask({ id: "1", message: "First?" })
    await ask({ id: "2", message: "Second?" })
    act(() => appStore.set(isMainTabAtom, false))
    expect(question()).toBeUndefined()

    await ask({ id: "1", expired: true })
    await ask({ id: "3", message: "Third?" })
    act(() => appStore.set(isMainTabAtom, true))
    expect(question()).toContain("Second?")
    expect(socket.sent.filter(({ type }) => type === "extension-prompt-sync")).toHaveLength(2)
})
