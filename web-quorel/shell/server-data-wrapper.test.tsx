import { QueryClientProvider } from "@tanstack/react-query"
import { createMemoryHistory, createRootRoute, createRouter, RouterProvider } from "@tanstack/react-router"
import { act, cleanup, render } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { API_ENDPOINTS } from "@/core/api/endpoints"
import { redirectToPasswordPage } from "@/core/api/password-page"
import type { ServerStatus } from "@/core/records/server-status"
import { FakeWebSocket } from "@/core/socket/fake-websocket"
import { WebsocketContext, websocketConnectedAtom } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import { queryClient } from "@/core/state/query-client"
import { serverAuthTokenAtom } from "@/core/state/server-auth-token"
import { serverStatusAtom, useServerStatus } from "@/core/state/server-status"
import { ServerDataWrapper } from "./server-data-wrapper"

vi.mock("@/core/api/password-page")
vi.mock("./places", () => ({ GettingStartedWizard: () => "The wizard", WelcomeScreen: () => "Welcome!" }))
vi.mock("@/ui/feedback/loading-screen", () => ({
    LoadingScreen: ({ title = "Loading" }: { title?: string }) => title,
}))

let status: ServerStatus
let answersAfter: number
let socket: FakeWebSocket

const fetchStatus = vi.fn(async () => {
    const answer = Response.json({ data: status })
    await new Promise((resolve) => setTimeout(resolve, answersAfter))
    return answer
})

const READY: ServerStatus = { serverReady: true, settings: {}, user: {} }

beforeEach(() => {
    vi.useFakeTimers()
    vi.stubGlobal("fetch", fetchStatus)
    vi.spyOn(console, "info").mockReturnValue()
    vi.spyOn(console, "warn").mockReturnValue()
    answersAfter = 0
    socket = new FakeWebSocket("ws://server")
})

afterEach(() => {
    cleanup()
    vi.useRealTimers()
    vi.restoreAllMocks()
    vi.unstubAllGlobals()
    fetchStatus.mockClear()
    drawnWith.mockClear()
    vi.mocked(redirectToPasswordPage).mockClear()
    queryClient.clear()
    appStore.set(serverStatusAtom, undefined)
    appStore.set(serverAuthTokenAtom, undefined)
})

const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds))

const drawnWith = vi.fn()

function Page() {
    drawnWith(useServerStatus()?.isOffline)
    return "The page"
}

async function open(address = "/") {
    const component = () => (
        <ServerDataWrapper>
            <Page />
        </ServerDataWrapper>
    )
    const routeTree = createRootRoute({ component })
    const router = createRouter({ routeTree, history: createMemoryHistory({ initialEntries: [address] }) })
    const { container } = render(
        <QueryClientProvider client={queryClient}>
            <WebsocketContext value={socket.asSocket()}>
                <RouterProvider router={router} />
            </WebsocketContext>
        </QueryClientProvider>,
    )
    await pass(100)
    return () => container.textContent
}

test.each([0, 3000])(
    "shows each stage from the server's start to the page when responses take %i ms",
    async (duration) => {
        answersAfter = duration
        status = { serverReady: false }
        const shown = await open()
        await pass(duration)
        expect(shown()).toBe("L o a d i n g")

        // A request that is already running may still return the old status.
        status = { serverReady: true }
        await pass(2000 + 2 * duration)
        expect(shown()).toBe("The wizard")

        status = { ...READY, user: null, settings: { torrent: { qbittorrentPassword: "hidden" } } }
        queryClient.setQueryData([API_ENDPOINTS.SETTINGS.GetSettings.key], {})
        socket.push({ type: "settings-changed", payload: null })
        expect(queryClient.getQueryState([API_ENDPOINTS.SETTINGS.GetSettings.key])?.isInvalidated).toBe(true)
        await pass(100 + duration)
        expect(shown()).toBe("Welcome!")

        act(() => appStore.set(serverStatusAtom, READY))
        expect(shown()).toBe("The page")

        fetchStatus.mockClear()
        await pass(10_000)
        expect(fetchStatus).not.toHaveBeenCalled()
        expect(JSON.stringify(vi.mocked(console.info).mock.calls)).not.toContain("hidden")
    },
)

test.each(["settings-changed", "server-ready"])(
    "after '%s', a response that equals the previous one still replaces a status that was set in between",
    async (type) => {
        status = { ...READY, user: null }
        const shown = await open()
        act(() => appStore.set(serverStatusAtom, READY))
        expect(shown()).toBe("The page")

        socket.push({ type, payload: null })
        await pass(100)
        expect(shown()).toBe("Welcome!")
    },
)

test.each<[string, string, ServerStatus]>([
    ["The page", "/auth/callback", { serverReady: true, updating: true }],
    ["L o a d i n g", "/auth/callback", {}],
    ["Tovarin is currently updating", "/settings", { ...READY, updating: true }],
    ["Transcoding not enabled", "/mediastream", { ...READY, user: null }],
    ["The page", "/mediastream", { ...READY, mediastreamSettings: { transcodeEnabled: true } }],
])("shows '%s' on %s if the server's status is %o", async (text, address, sent) => {
    status = sent
    const shown = await open(address)
    expect(shown()).toContain(text)
})

test("reloads the page after an update once the server is back", async () => {
    const reload = vi.spyOn(location, "reload").mockReturnValue()
    appStore.set(websocketConnectedAtom, true)
    status = { ...READY, updating: true }
    await open()
    act(() => appStore.set(websocketConnectedAtom, false))
    expect(reload).not.toHaveBeenCalled()
    act(() => appStore.set(websocketConnectedAtom, true))
    expect(reload).toHaveBeenCalledOnce()
})

test("renders in offline mode from the start if the server is offline", async () => {
    status = { ...READY, isOffline: true }
    await open()
    expect(drawnWith).toHaveBeenCalledWith(true)
    expect(drawnWith).not.toHaveBeenCalledWith(undefined)
})

test("doesn't show a protected server's pages without the password", async () => {
    status = { ...READY, serverHasPassword: true }
    const shown = await open()
    expect(shown()).toBe("Loading")
    expect(redirectToPasswordPage).toHaveBeenCalledOnce()

    act(() => appStore.set(serverAuthTokenAtom, "digest"))
    expect(shown()).toBe("The page")
})
