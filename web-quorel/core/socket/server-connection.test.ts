import { createStore } from "jotai"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { ensureClientIdentity, setClientIdentity } from "../api/client-identity"
import { serverAuthTokenAtom } from "../state/server-auth-token"
import { serverStatusAtom } from "../state/server-status"
import { FakeWebSocket } from "./fake-websocket"
import { ServerConnection } from "./server-connection"
import { clientIdAtom, websocketAtom, websocketConnectedAtom, websocketRetryCountAtom } from "./socket-state"
import { parseFrame, selectPluginEvents } from "./websocket-message"

let store: ReturnType<typeof createStore>
let connection: ServerConnection

beforeEach(() => {
    vi.useFakeTimers()
    FakeWebSocket.install()
    for (const method of ["info", "warn", "error"] as const) vi.spyOn(console, method).mockReturnValue()
    store = createStore()
    store.set(serverAuthTokenAtom, undefined)
    connection = new ServerConnection(store)
})

afterEach(() => {
    connection.stop()
    vi.useRealTimers()
    vi.unstubAllGlobals()
    vi.restoreAllMocks()
})

function startWithoutPassword() {
    store.set(serverStatusAtom, { serverHasPassword: false })
    connection.start()
}

function startOpen() {
    startWithoutPassword()
    vi.advanceTimersByTime(5)
    FakeWebSocket.latest.accept()
    return FakeWebSocket.latest
}

function getQuery(socket: FakeWebSocket) {
    return Object.fromEntries(new URL(socket.url).searchParams)
}

/** Advances the timers until the next connection attempt. Returns the elapsed time in ms. */
function waitForNextSocket(): number {
    const start = Date.now()
    const count = FakeWebSocket.created.length
    while (FakeWebSocket.created.length === count) vi.advanceTimersToNextTimer()
    return Date.now() - start
}

test("doesn't connect without a token while the server may require one", () => {
    connection.start()
    expect(FakeWebSocket.created).toHaveLength(0)

    store.set(serverStatusAtom, { serverHasPassword: false })
    expect(FakeWebSocket.latest.url).toMatch(/^ws:\/\/127\.0\.0\.1:43211\/events\?id=/)
    expect(getQuery(FakeWebSocket.latest)).toEqual({ id: store.get(clientIdAtom), platform: "quorel" })

    store.set(serverStatusAtom, { serverHasPassword: true })
    expect(store.get(websocketAtom)).toBeNull()
    store.set(serverAuthTokenAtom, "digest")
    expect(getQuery(FakeWebSocket.latest)).toMatchObject({ platform: "quorel", token: "digest" })
    expect(FakeWebSocket.created).toHaveLength(2)
})

test("closes the socket when the token is removed, and connects again only with a new token", () => {
    store.set(serverAuthTokenAtom, "digest")
    connection.start()
    const socket = FakeWebSocket.latest
    socket.accept()
    expect(store.get(websocketConnectedAtom)).toBe(true)

    store.set(serverAuthTokenAtom, undefined)
    expect(socket.readyState).toBe(FakeWebSocket.CLOSING)
    expect([store.get(websocketAtom), store.get(websocketConnectedAtom)]).toEqual([null, false])
    socket.drop()
    vi.advanceTimersByTime(60_000)
    expect(FakeWebSocket.created).toHaveLength(1)
    expect(store.get(websocketRetryCountAtom)).toBe(0)

    store.set(serverAuthTokenAtom, "other")
    expect(getQuery(FakeWebSocket.latest).token).toBe("other")
})

test.each([
    { failure: "a close", fail: () => FakeWebSocket.latest.drop(), waits: [1000, 2000, 3000, 3000], step: 1 },
    { failure: "a refusal", fail: () => FakeWebSocket.latest.refuse(), waits: [2000, 3000, 3000, 3000], step: 2 },
    { failure: "no answer", fail: () => vi.advanceTimersByTime(15_001), waits: [2000, 3000, 3000, 3000], step: 2 },
])("retries attempts that end with $failure after $waits ms", ({ fail, waits, step }) => {
    startWithoutPassword()
    const attempts = waits.map(() => {
        fail()
        const count = store.get(websocketRetryCountAtom)
        return { count, wait: waitForNextSocket() }
    })
    expect(attempts).toEqual(waits.map((wait, index) => ({ count: step * (index + 1), wait })))

    FakeWebSocket.latest.accept()
    expect([store.get(websocketConnectedAtom), store.get(websocketRetryCountAtom)]).toEqual([true, 0])
})

test("reconnects after 45 s without a pong, and ignores late events of the old socket", () => {
    const silent = startOpen()
    vi.advanceTimersByTime(19_999)
    expect(silent.sent).toEqual([])
    vi.advanceTimersByTime(25_000)
    expect(silent.sent.map(({ type }) => type)).toEqual(["ping", "ping"])
    expect(store.get(websocketConnectedAtom)).toBe(true)

    vi.advanceTimersByTime(1)
    expect(silent.readyState).toBe(FakeWebSocket.CLOSING)
    expect(store.get(websocketConnectedAtom)).toBe(false)
    expect(waitForNextSocket()).toBe(1000)

    FakeWebSocket.latest.accept()
    silent.refuse()
    vi.advanceTimersByTime(10_000)
    expect([store.get(websocketConnectedAtom), store.get(websocketRetryCountAtom)]).toEqual([true, 0])
    expect(FakeWebSocket.created).toHaveLength(2)
})

test("keeps the socket while the server responds to pings", () => {
    const socket = startOpen()
    for (let second = 0; second < 300; second += 15) {
        vi.advanceTimersByTime(15_000)
        socket.push({ type: "pong" })
    }
    expect(FakeWebSocket.created).toHaveLength(1)
    expect(store.get(websocketConnectedAtom)).toBe(true)
})

test("applies an identity from the server to the next connection", () => {
    const socket = startOpen()
    const before = ensureClientIdentity()
    socket.pushText("no JSON")
    socket.push(null)
    socket.push({ type: "client-identity", payload: { clientId: 7, proof: "p" } })
    expect(ensureClientIdentity()).toEqual(before)

    socket.push({ type: "client-identity", payload: { clientId: "given", proof: "proof" } })
    expect(store.get(clientIdAtom)).toBe("given")
    expect(FakeWebSocket.created).toHaveLength(1)

    socket.drop()
    waitForNextSocket()
    expect(getQuery(FakeWebSocket.latest)).toEqual({ id: "given", proof: "proof", platform: "quorel" })
    setClientIdentity("given")
})

test("holds plugin events back while a secret is typed or a consent dialog is open, then delivers them in order", () => {
    const socket = startOpen()
    const heard: string[] = []
    socket.addEventListener("message", (frame) => {
        const message = parseFrame(frame as MessageEvent)
        heard.push(...selectPluginEvents(message).map(({ type }) => type), ...(message.type === "info" ? ["info"] : []))
    })
    const send = (extensionId: string, ...types: string[]) => {
        const events = types.map((type) => ({ type, extensionId, payload: {} }))
        socket.push({ type: "plugin", payload: { type: "plugin:batch-events", extensionId: "", payload: { events } } })
    }
    document.body.innerHTML = `<div data-rr-is-password><input></div>`
    const field = document.querySelector("input")

    send("bell", "1")
    field?.focus()
    send("bell", "2", "3")
    send("gull", "4")
    socket.push({ type: "info" })
    vi.advanceTimersByTime(10_000)
    expect(heard.splice(0)).toEqual(["1", "info"])

    socket.push({ type: "plugin-unloaded", payload: "gull" })
    document.body.innerHTML = `<div data-closed-to-plugins></div>`
    vi.advanceTimersByTime(10_000)
    document.body.innerHTML = ""
    send("bell", "5")
    expect(heard).toEqual([])
    vi.runOnlyPendingTimers()
    vi.advanceTimersByTime(100)
    send("bell", "6")
    expect(heard).toEqual(["2", "3", "5", "6"])
})
