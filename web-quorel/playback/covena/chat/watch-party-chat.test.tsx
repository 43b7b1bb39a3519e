import { act, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import type { CovenaStatus } from "@/core/records/covena"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { appStore } from "@/core/state/app-store"
import { covenaStatusAtom } from "../covena-state"
import {
    watchPartyChatCollapsedAtom,
    watchPartyChatInPlayerAtom,
    watchPartyChatMessagesAtom,
    watchPartyChatUnreadCountAtom,
} from "../watch-party-chat-state"
import { WatchPartyChat } from "./watch-party-chat"
import { WatchPartyChatListener } from "./watch-party-chat-listener"

const server = createFakeServer()
const SEND = "POST /covena/watch-party/chat"

const PARTY: CovenaStatus = {
    hostConnectionStatus: { peerId: "me" },
    currentWatchPartySession: { participants: { host: { id: "host" }, me: { id: "me" } } },
}

beforeEach(() => {
    vi.spyOn(console, "info").mockReturnValue()
    appStore.set(covenaStatusAtom, PARTY)
    appStore.set(watchPartyChatCollapsedAtom, true)
    appStore.set(watchPartyChatMessagesAtom, [])
    appStore.set(watchPartyChatUnreadCountAtom, 0)
})

async function openWith(senders: string[]) {
    const page = renderWithServerEvents(
        <>
            <WatchPartyChatListener />
            <WatchPartyChat />
        </>,
    )
    for (const [index, peerId] of senders.entries()) {
        await page.push("covena-watch-party-chat-message", {
            messageId: `${index}`,
            peerId,
            username: "Haruka",
            message: `Line ${index}`,
            timestamp: "2026-01-02T20:15:00Z",
        })
    }
    return page
}

test.each([
    [["me"], null],
    [["host", "me", "host"], "2"],
    [Array(10).fill("host"), "9+"],
])("counts unread messages of others until the chat opens (%j)", async (senders, badge) => {
    await openWith(senders)
    expect(screen.queryByRole("status")?.textContent ?? null).toBe(badge)
    await userEvent.click(screen.getByText("Watch Party Chat"))
    await userEvent.click(screen.getByText("Watch Party Chat"))
    expect(screen.queryByRole("status")).toBeNull()
})

test("sends the message trimmed, and keeps the text until it has been sent", async () => {
    await openWith(["host", "me"])
    await userEvent.click(screen.getByText("Watch Party Chat"))
    expect(screen.getAllByRole("listitem").map(({ textContent }) => textContent)).toEqual([
        expect.stringMatching(/^Haruka \(Host\):.*Line 0$/),
        expect.stringMatching(/^Me:.*Line 1$/),
    ])
    const field = screen.getByPlaceholderText("Type a message...")
    expect(document.activeElement).toBe(field)

    await userEvent.keyboard("  {Enter}")
    server.refused.add(SEND)
    await userEvent.keyboard("Hello {Enter}")
    await waitFor(() => expect(server.events).toContain(`${SEND} {"message":"Hello"}`))
    expect(screen.getByDisplayValue("Hello", { exact: false })).toBe(field)
    expect(server.events.filter((event) => event.startsWith(SEND))).toHaveLength(1)
    server.refused.clear()
    await userEvent.click(screen.getByRole("button", { name: "Send" }))
    await waitFor(() => expect((field as HTMLInputElement).value).toBe(""))
})

test("shows the newest message while the chat is open", async () => {
    const height = vi.spyOn(Element.prototype, "scrollHeight", "get").mockReturnValue(900)
    const { push } = await openWith(["host"])
    await userEvent.click(screen.getByText("Watch Party Chat"))
    const viewport = document.querySelector("[data-radix-scroll-area-viewport]")
    await waitFor(() => expect(viewport?.scrollTop).toBe(900))
    height.mockReturnValue(950)
    await push("covena-watch-party-chat-message", { messageId: "new", peerId: "host", message: "Look!" })
    await waitFor(() => expect(viewport?.scrollTop).toBe(950))
})

test("shows the messages in the player instead of the floating chat if the player has its own chat", async () => {
    await openWith(["host"])
    act(() => appStore.set(watchPartyChatInPlayerAtom, true))
    expect(screen.queryByText("Watch Party Chat")).toBeNull()
    renderWithServerEvents(<WatchPartyChat layout="videocore" />)
    screen.getByText("Line 0")
    act(() => appStore.set(watchPartyChatInPlayerAtom, false))
    screen.getByText("Watch Party Chat")
})

test("clears the messages when the watch party ends", async () => {
    await openWith(["host"])
    act(() => appStore.set(covenaStatusAtom, {}))
    expect(screen.queryByText("Watch Party Chat")).toBeNull()
    act(() => appStore.set(covenaStatusAtom, PARTY))
    screen.getByText("No messages yet")
})
