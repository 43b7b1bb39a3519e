import { createHash, createHmac } from "node:crypto"
import { on, once } from "node:events"
import { afterEach, expect, test, vi } from "vitest"
import { WebSocket } from "ws"
import type { LibraryCollection } from "@/core/records/library-collection"
import type { ServerSettings } from "@/core/records/server-settings"
import type { SampleFile } from "./library/local-files"
import { PICTURES_ADDRESS } from "./library/pictures"
import { createSampleLibrary } from "./library/sample-library"
import { startServer } from "./server"

/**
 * Keeps the output quiet, and lets a test check that a connection was logged.
 */
const log = vi.spyOn(console, "log").mockReturnValue()
/**
 * Servers and sockets alike, since both only need a `close` method here.
 */
const running: { close(): void }[] = []

afterEach(() => {
    vi.useRealTimers()
    // `splice(0)` empties the array while returning its contents, so the next test doesn't close
    // the same things again.
    for (const each of running.splice(0)) each.close()
})

/**
 * Without a password, the server is started open. Port 0 gives each server a free port, so servers
 * don't collide.
 */
async function start(password?: string) {
    const options = { port: 0, librarySize: "normal", dataFolder: "/data", isDesktopSidecar: true } as const
    const server = await startServer({ ...options, password })
    running.push(server)
    const address = `http://127.0.0.1:${server.port}`

    // Paths are appended to the address as they are, so a test must encode parts such as file
    // paths itself.
    const ask = (
        method: string,
        path: string,
        { headers = {}, body }: { headers?: Record<string, string>; body?: object } = {},
    ) => fetch(address + path, { method, headers, body: body && JSON.stringify(body) })

    /** Opens a socket whose messages can be read one at a time. */
    async function connect(query = "platform=quorel", origin = "app://-") {
        const socket = new WebSocket(`${address}/events?${query}`, { origin })
        running.push(socket)
        // Listens before the socket opens. The iterator queues messages from then on, so one that
        // arrives right after the handshake isn't lost.
        const frames = on(socket, "message")
        // Rejects if the server refuses the handshake. The error's message contains the HTTP
        // status, which tests look for.
        await once(socket, "open")
        return {
            send: (frame: object | string) => socket.send(typeof frame === "string" ? frame : JSON.stringify(frame)),
            async next(): Promise<{ type: string; payload: Record<string, unknown> }> {
                const { value } = await frames.next()
                // Each value is the list of the event's arguments, of which the first is the
                // message's data.
                return JSON.parse(String(value[0]))
            },
        }
    }

    return { ask, connect }
}

const PASSWORD = "open sesame"
/**
 * Clients prove that they know the password by sending its SHA-256 hash in hexadecimal. The
 * password itself isn't accepted as a token.
 */
const TOKEN = createHash("sha256").update(PASSWORD).digest("hex")
const withToken = (token: string) => ({ headers: { "X-Tovarin-Token": token } })

test.each([
    ["app://-", true],
    ["http://app.localhost", true],
    ["http://127.0.0.1:43210", true],
    ["https://outside.example", false],
    ["http://127.0.0.1.outside.example:80", false],
    ["http://other.localhost", false],
    ["null", false],
])("accepts requests from a page at %s: %s", async (origin, isServed) => {
    const { ask, connect } = await start()
    const reply = await ask("GET", "/api/v1/status", { headers: { Origin: origin } })
    expect(reply.ok).toBe(isServed)
    expect(reply.headers.get("Access-Control-Allow-Origin")).toBe(isServed ? origin : null)
    expect((await ask("OPTIONS", "/api/v1/theme", { headers: { Origin: origin } })).ok).toBe(isServed)
    // Turns a refused handshake into `false`, so one expectation covers both outcomes.
    const connected = connect("", origin).then(
        () => true,
        () => false,
    )
    expect(await connected).toBe(isServed)
})

test("requires the password, except for the status and for pictures", async () => {
    const { ask, connect } = await start(PASSWORD)
    expect(await (await ask("GET", "/api/v1/status")).json()).toMatchObject({ data: { serverHasPassword: true } })
    // The encoded slash belongs to the picture's name, which the server decodes to `faces/1.webp`.
    expect((await ask("GET", "/assets/faces%2F1.webp")).status).toBe(200)

    const refusal = await ask("GET", "/api/v1/settings")
    expect([refusal.status, await refusal.json()]).toEqual([401, { error: "unauthenticated" }])
    expect((await ask("GET", "/api/v1/settings", withToken(PASSWORD))).status).toBe(401)
    expect((await ask("GET", "/api/v1/settings", withToken(TOKEN))).status).toBe(200)

    await expect(connect("token=wrong")).rejects.toThrow("401")
    await connect(`token=${TOKEN}`)
})

test("locks out everyone after many different wrong tokens, but not because of one repeated outdated token", async () => {
    // Replaces only `setTimeout`, so that the test can skip the lockout's minute while the other
    // timer functions keep working.
    vi.useFakeTimers({ toFake: ["setTimeout"] })
    const { ask } = await start(PASSWORD)
    const statusWith = async (token: string) => (await ask("GET", "/api/v1/settings", withToken(token))).status

    // After 20 attempts with the same wrong token, that token gets 429 instead of 401, but the
    // right one still works. A tab with an outdated token therefore can't lock out the others.
    for (let time = 0; time < 20; time++) await statusWith("old")
    expect(await statusWith("old")).toBe(429)
    expect(await statusWith(TOKEN)).toBe(200)

    // Twenty different tokens count as guessing. From then on even the right token is refused,
    // until 60 seconds have passed.
    for (let guess = 0; guess < 20; guess++) await statusWith(`guess ${guess}`)
    const refusal = await ask("GET", "/api/v1/settings", withToken(TOKEN))
    expect([refusal.status, await refusal.json()]).toEqual([429, { error: "too many authentication attempts" }])
    vi.advanceTimersByTime(60_000)
    expect(await statusWith(TOKEN)).toBe(200)
})

/**
 * In seconds, as in the signed payload, whereas `Date.now` returns milliseconds.
 */
const now = Math.floor(Date.now() / 1000)

/**
 * Builds `payload.signature`. The HMAC covers the encoded payload, not the JSON inside it, and its
 * default key is the hashed password. By default, the URL expires 60 seconds after this module was
 * loaded.
 */
function signUrl(endpoint: string, { exp = now + 60, key = TOKEN } = {}) {
    const payload = Buffer.from(JSON.stringify({ endpoint, iat: now, exp })).toString("base64url")
    return `${payload}.${createHmac("sha256", key).update(payload).digest("base64url")}`
}

// `fetch` resolves `/api/v1/theme/../settings` to `/api/v1/settings` before sending it, so the
// server sees a path that wasn't signed. The last case joins the payload for one path to the
// signature for another: a SHA-256 signature has 43 characters in base64url, and `slice(-44)`
// takes the dot before it as well.
test.each([
    ["the signed path", "/api/v1/theme", signUrl("/api/v1/theme"), true],
    ["a path below the signed one", "/api/v1/theme/fonts/a.woff2", signUrl("/api/v1/theme"), true],
    ["another path", "/api/v1/settings", signUrl("/api/v1/theme"), false],
    ["a path through the parent folder", "/api/v1/theme/../settings", signUrl("/api/v1/theme"), false],
    ["a path that only starts with the same characters", "/api/v1/themes", signUrl("/api/v1/theme"), false],
    ["an expired token", "/api/v1/theme", signUrl("/api/v1/theme", { exp: now - 1 }), false],
    ["a token signed with another key", "/api/v1/theme", signUrl("/api/v1/theme", { key: PASSWORD }), false],
    [
        "another path's signature",
        "/api/v1/theme",
        signUrl("/api/v1/theme").replace(/\..*/, signUrl("/x").slice(-44)),
        false,
    ],
])("checks the path, expiry and signature of a signed URL: %s", async (_case, path, token, isAdmitted) => {
    const { ask } = await start(PASSWORD)
    // Compares only with 401, because an admitted request may still fail for other reasons, such
    // as a font that doesn't exist.
    expect((await ask("GET", `${path}?token=${token}`)).status !== 401).toBe(isAdmitted)
    // A signature admits reading only, so PATCH is refused even where GET was admitted.
    expect((await ask("PATCH", `${path}?token=${token}`)).status).toBe(401)
})

test("lets a client keep its ID only with a valid proof", async () => {
    const { ask, connect } = await start()
    async function identify(id: string, proof = "") {
        const headers = { "X-Tovarin-Client-Id": id, "X-Tovarin-Client-Id-Proof": proof }
        const reply = await ask("GET", "/api/v1/status", { headers })
        return [reply.headers.get("X-Tovarin-Client-Id") ?? "", reply.headers.get("X-Tovarin-Client-Id-Proof") ?? ""]
    }
    // An ID without a valid proof is replaced. The reply carries the ID to use and its proof, and
    // the client keeps that ID only by sending both back.
    const [id = "", proof = ""] = await identify("made by the page")
    expect(await identify(id, proof)).toEqual([id, proof])
    expect((await identify(id))[0]).not.toBe(id)
    expect((await identify(id, "forged"))[0]).not.toBe(id)

    // Sockets take the same pair from the query, and confirm it in their first message.
    const socket = await connect(String(new URLSearchParams({ id, proof })))
    expect(await socket.next()).toEqual({ type: "client-identity", payload: { clientId: id, proof } })
})

test("responds to pings, forwards a tab's claim to be the main tab, and sends events for tests", async () => {
    const { ask, connect } = await start()
    const [one, other] = [await connect(), await connect()]
    // Skips the identity that each socket receives first, so that later reads return the messages
    // under test.
    await one.next()
    await other.next()
    expect(log).toHaveBeenLastCalledWith("Client connected")

    // Neither of these may end the connection or be forwarded: the next message that the other
    // socket reads must be the claim.
    one.send("no JSON")
    one.send("null")
    const claim = { type: "main-tab-claim", payload: { tabId: "1", isDesktop: true } }
    one.send(claim)
    expect(await other.next()).toEqual(claim)
    one.send({ type: "ping", payload: { timestamp: 1 } })
    // The pong is the next message here, which also shows that a claim isn't sent back to its
    // sender.
    expect((await one.next()).type).toBe("pong")

    const event = { type: "settings-changed", payload: { by: "a test" } }
    await ask("POST", "/stand-in/events", { body: event })
    expect([await one.next(), await other.next()]).toEqual([event, event])
    // The array must match in length too, so the two unusable messages aren't among those
    // recorded.
    expect(await (await ask("GET", "/stand-in/messages")).json()).toMatchObject([claim, { type: "ping" }])
})

test("lets tests change the status, delay requests or make them fail, and read the requests", async () => {
    const { ask, connect } = await start()
    // Changes only the given fields. The others, such as `serverReady`, keep their values.
    await ask("PATCH", "/stand-in/status", { body: { isOffline: true, user: null } })
    const status = { isOffline: true, user: null, serverReady: true, isDesktopSidecar: true }
    expect(await (await ask("GET", "/api/v1/status")).json()).toMatchObject({ data: status })

    const fault = { method: "GET", path: "/api/v1/settings" }
    // With `times: 1`, the fault is used up by the next matching request, so the later one gets
    // 200.
    await ask("POST", "/stand-in/faults", { body: { ...fault, status: 503, body: "busy", times: 1 } })
    const failure = await ask("GET", "/api/v1/settings")
    expect([failure.status, await failure.text()]).toEqual([503, "busy"])
    // Without a status, the fault only delays the request. Its path is compared without the query,
    // so it also applies to `?a=1`.
    await ask("POST", "/stand-in/faults", { body: { ...fault, delay: 100 } })
    const begin = performance.now()
    expect((await ask("GET", "/api/v1/settings?a=1")).status).toBe(200)
    // Leaves 5 ms of tolerance below the delay of 100 ms, for imprecise timers.
    expect(performance.now() - begin).toBeGreaterThan(95)
    await ask("POST", "/stand-in/faults", { body: { method: "GET", path: "/events", status: 503 } })
    await expect(connect("id=tab")).rejects.toThrow("503")
    expect(await (await ask("DELETE", "/stand-in/faults")).json()).toEqual([])

    const requests = (await (await ask("GET", "/stand-in/requests")).json()) as object[]
    expect(requests).toMatchObject([
        { method: "GET", path: "/api/v1/status" },
        fault,
        { ...fault, query: { a: "1" }, headers: { host: expect.any(String) } },
        { method: "GET", path: "/events", query: { id: "tab" } },
    ])
})

test("lets tests abort a video that is being sent", async () => {
    const { ask } = await start()
    const { data: files } = (await (await ask("GET", "/api/v1/library/local-files")).json()) as { data: SampleFile[] }
    const path = "/api/v1/directstream/stream"
    // `fetch` resolves when the headers arrive, so the body is still to be read when the fault
    // below cuts it off.
    const video = await ask("GET", `${path}?path=${encodeURIComponent(files[0]?.path ?? "")}`)
    await ask("POST", "/stand-in/faults", { body: { method: "GET", path, status: 502, cut: true } })
    await expect(video.arrayBuffer()).rejects.toThrow()
})

test("returns the saved theme in the status, and responds with an error to operations that aren't implemented", async () => {
    const { ask } = await start()
    // The ID sent is 0, but the status must return 1: the server decides the theme's ID.
    await ask("PATCH", "/api/v1/theme", { body: { theme: { id: 0, accentColor: "#ff8800" } } })
    expect(await (await ask("GET", "/api/v1/status")).json()).toMatchObject({
        data: { themeSettings: { id: 1, accentColor: "#ff8800" } },
    })
    const missing = await ask("POST", "/api/v1/test-dump")
    expect([missing.status, await missing.text()]).toEqual([501, expect.stringContaining("TestDump")])
})

test("serves the library's pictures at their URLs, also to cross-origin isolated pages", async () => {
    const { ask } = await start()
    const covers = createSampleLibrary("normal").anime.slice(0, 3)
    for (const { media } of covers) {
        // The library's URLs start with a fixed origin, while this server has a random port, so
        // only the path is kept.
        const path = media.coverImage.large.slice(new URL(PICTURES_ADDRESS).origin.length)
        const reply = await ask("GET", path)
        expect(reply.headers.get("Content-Type")).toMatch(/^image\//)
        expect(reply.headers.get("Cross-Origin-Resource-Policy")).toBe("cross-origin")
    }
    // The encoded slashes stop `fetch` from resolving the `..` parts, so they reach the server,
    // which must not find a picture under that name.
    expect((await ask("GET", "/assets/..%2F..%2Fpackage.json")).status).toBe(404)
})

test("replaces media pictures with stored copies in offline mode", async () => {
    const { ask } = await start()
    await ask("POST", "/api/v1/local/offline", { body: { enabled: true } })
    const { data } = (await (await ask("GET", "/api/v1/library/collection")).json()) as { data: LibraryCollection }
    const cover = data.lists?.[0]?.entries?.[0]?.media?.coverImage?.large ?? ""
    // Stored copies have a placeholder instead of an address. The client has to replace it, as the
    // next line does with the folder that serves them.
    expect(cover).toMatch(/^\{\{LOCAL_ASSETS\}\}\//)
    expect((await ask("GET", cover.replace("{{LOCAL_ASSETS}}", "/offline-assets"))).status).toBe(200)
})

test("puts the port of qBittorrent's web interface in the settings", async () => {
    const { ask } = await start()
    const { data } = (await (await ask("GET", "/api/v1/settings")).json()) as { data: ServerSettings }
    const { qbittorrentHost, qbittorrentPort } = data.torrent ?? {}
    // Uses the address exactly as the settings give it, so this fails if either the port or the
    // page is missing.
    const page = await fetch(`http://${qbittorrentHost}:${qbittorrentPort}`)
    expect(await page.text()).toContain("qBittorrent")
})
