import { act, fireEvent, render, screen } from "@testing-library/react"
import { userEvent } from "@testing-library/user-event"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { FakeWebSocket } from "../socket/fake-websocket"
import { isMainTabAtom, WebsocketContext, websocketConnectedAtom } from "../socket/socket-state"
import { appStore } from "../state/app-store"
import { ExtensionPromptDialog } from "./extension-prompt-dialog"

let socket: FakeWebSocket

beforeEach(async () => {
    socket = new FakeWebSocket("ws://server")
    socket.accept()
    appStore.set(isMainTabAtom, true)
    appStore.set(websocketConnectedAtom, true)
    render(
        <WebsocketContext value={socket.asSocket()}>
            <ExtensionPromptDialog />
        </WebsocketContext>,
    )
    // The dialog itself is loaded with the first question.
    await import("./extension-prompt-panel")
})

afterEach(() => {
    appStore.set(isMainTabAtom, false)
    appStore.set(websocketConnectedAtom, false)
})

const ask = (payload?: object) => act(async () => socket.push({ type: "extension-prompt", payload }))
const question = () => screen.queryByRole("dialog")?.textContent
const answers = () =>
    socket.sent.filter(({ type }) => type === "extension-prompt-response").map(({ payload }) => payload)

test("puts one question after the other and sends each answer", async () => {
    await ask({ id: "1", action: "delete files", resource: "Downloads" })
    await ask({ id: "2", message: "Open a tab?", extension: { name: "Tabs" }, allowLabel: "Open" })
    await ask({ id: "2", message: "Open a tab?" })
    await ask({ message: "Without an id" })
    expect(question()).toContain('An extension would like to perform the following action on "Downloads":')
    expect(question()).toContain('Allow the extension "Extension" to delete files?')

    await userEvent.keyboard("{Escape}")
    await userEvent.click(screen.getByText("Allow"))
    expect(answers()).toEqual([{ id: "1", allowed: true }])
    expect(question()).toContain("Tabs would like")

    await userEvent.click(screen.getByText("Don't Allow"))
    expect(answers()).toEqual([
        { id: "1", allowed: true },
        { id: "2", allowed: false },
    ])
    expect(question()).toBeUndefined()
})

test("a frame without a question is no error", async () => {
    const log = vi.spyOn(console, "error")
    await ask()
    expect(question()).toBeUndefined()
    expect(log).not.toHaveBeenCalled()
    log.mockRestore()
})

test("neither a double click nor a key that is held down answers the next question", async () => {
    for (const id of ["1", "2", "3"]) await ask({ id, message: `Question ${id}?` })
    await userEvent.click(screen.getByText("Allow"))
    fireEvent.click(screen.getByText("Allow"), { detail: 2 })
    expect(answers()).toHaveLength(1)

    act(() => screen.getByRole("button", { name: "Allow" }).focus())
    await userEvent.keyboard("{Enter>5/}")
    expect(answers()).toHaveLength(2)
    expect(screen.getByRole("dialog", { name: "Question 3?" })).toBeTruthy()
})

test("only the main tab asks, and asks again for what it may have missed", async () => {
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
