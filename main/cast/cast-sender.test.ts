/*
 * Runs the sender against simulated devices on this machine, over real sockets. `announce()` makes
 * a device discoverable, `findDevices()` searches until the expected number is listed, and
 * `connect()` builds on both to start a session. The tests then compare what the device has
 * received with what the sender has emitted, and empty both lists between steps. Cleanup is
 * registered through `onTestFinished`, so it also runs after a failure.
 */
import { createSocket } from "node:dgram"
import { once } from "node:events"
import { type NetworkInterfaceInfo, networkInterfaces } from "node:os"
import Bonjour from "bonjour-service"
import { beforeEach, expect, onTestFinished, test, vi } from "vitest"
import type { CastDevice } from "../../src/cast/cast-types"
import { CAST_APP_ID, CAST_NAMESPACE } from "./cast-connection"
import { CastSender } from "./cast-sender"
import { LoopbackDevice, PLATFORM, TRANSPORT } from "./loopback-device"

/** Options that limit device searches to this machine and an unused port, so that the tests never find real devices. */
const loopback = vi.hoisted(() => ({ interface: "127.0.0.1", bind: "0.0.0.0", port: 0 }))
// Vitest moves this call above the imports, which is why `loopback` has to come from `vi.hoisted`.
// The constructor ignores its arguments and reads `loopback` when an instance is created, so it
// gets the port that `beforeEach` has set for the current test.
vi.mock("bonjour-service", async (actual) => {
    const { default: RealBonjour } = await actual<{ default: typeof Bonjour }>()
    class LoopbackBonjour extends RealBonjour {
        constructor() {
            super(loopback)
        }
    }
    return { default: LoopbackBonjour }
})
// Replaces just `networkInterfaces` and keeps the module's other exports.
vi.mock("node:os", async (actual) => ({ ...(await actual<object>()), networkInterfaces: vi.fn() }))

/**
 * Stays in effect until the next call, so a test can change the machine's addresses halfway
 * through.
 */
const useAddresses = (...addresses: Pick<NetworkInterfaceInfo, "address" | "family" | "internal">[]) =>
    vi.mocked(networkInterfaces).mockReturnValue({ any: addresses as NetworkInterfaceInfo[] })
const OWN = { address: "127.0.0.1", family: "IPv4", internal: true } as const
const LAN = { address: "192.168.1.20", family: "IPv4", internal: false } as const

// Binding to port 0 lets the system pick a free port, which is then released for the device
// search. A new port for each test also keeps late packets of one test out of the next.
beforeEach(async () => {
    const socket = createSocket("udp4").bind(0)
    await once(socket, "listening")
    loopback.port = socket.address().port
    socket.close()
    // The IPv6 address precedes the LAN address, so picking simply the first external address
    // would fail the tests that expect 192.168.1.20.
    useAddresses(OWN, { address: "fe80::1", family: "IPv6", internal: false }, LAN)
})

/**
 * Makes a device discoverable under this name. It responds to each search twice, to test that it's only listed once.
 */
function announce(name: string, { port }: LoopbackDevice) {
    const network = new Bonjour()
    onTestFinished(() => network.destroy())
    // Reaches the library's internal mDNS object, so that the test itself decides which records
    // are sent and how often.
    const { mdns } = Reflect.get(network, "server")
    const type = "_googlecast._tcp.local"
    const id = `${name}.${type}`
    // PTR names the service, SRV gives its port and host name, TXT its display name, and A the
    // host's address. The equals sign in the display name checks that `fn=` is split off at the
    // first one only.
    const answer = {
        answers: [{ name: type, type: "PTR", ttl: 120, data: id }],
        additionals: [
            { name: id, type: "SRV", ttl: 120, data: { port, target: `${name}.local` } },
            { name: id, type: "TXT", ttl: 120, data: ["ve=05", `fn=The ${name} = TV`] },
            { name: `${name}.local`, type: "A", ttl: 120, data: "127.0.0.1" },
        ],
    }
    mdns.on("query", () => {
        mdns.respond(answer)
        mdns.respond(answer)
    })
    return { id, name: `The ${name} = TV`, host: "127.0.0.1", port }
}

/** Returns a sender that has found the expected devices, and the list of events that it emits. */
async function findDevices(...expected: CastDevice[]) {
    const sender = new CastSender()
    const events: unknown[][] = []
    const names = ["deviceFound", "sessionUpdate", "mediaStatus", "receiverReady", "subtitleTrackChanged"] as const
    for (const name of [...names, "error"] as const) {
        // Listening for "error" is also necessary because an event emitter throws that event if
        // nothing listens.
        sender.on(name, (...details: unknown[]) => events.push([name, ...details]))
    }
    onTestFinished(() => sender.destroy())
    sender.startDiscovery()
    // The minute is just an upper limit, as the test goes on once the condition holds.
    await vi.waitUntil(() => sender.getDevices().length === expected.length, 60_000)
    return { sender, events }
}

/** Starts a device and a sender that connects to it. Await the returned `session` to wait for the connection. */
async function connect(...options: Parameters<typeof LoopbackDevice.start>) {
    const device = await LoopbackDevice.start(...options)
    const description = announce("bedroom", device)
    const { sender, events } = await findDevices(description)
    // Removes the "deviceFound" event, so that tests see only what connecting leads to.
    events.length = 0
    const session = sender.connect(description.id)
    // Keeps a rejection from counting as unhandled while the test is busy with other steps. The
    // returned promise still rejects for a test that awaits it.
    session.catch(() => {})
    return { sender, events, device, description, session }
}

/**
 * Waits for at least `count` messages, then removes and returns everything received so far. The
 * next call thus starts with later messages, and a surplus message that has already arrived makes
 * a comparison fail.
 */
const hear = (device: LoopbackDevice, count: number) =>
    vi.waitUntil(() => device.received.length >= count && device.received.splice(0), 60_000)

test("finds each device once, and starts a second search with an empty list", async () => {
    const kitchen = announce("kitchen", await LoopbackDevice.start())
    const bedroom = announce("bedroom", await LoopbackDevice.start())
    const { sender, events } = await findDevices(kitchen, bedroom)
    // The devices can be found in either order, so both lists are sorted before they're compared.
    const byPort = (a: CastDevice, b: CastDevice) => a.port - b.port
    expect(sender.getDevices().sort(byPort)).toEqual([kitchen, bedroom].sort(byPort))
    expect(events).toEqual(sender.getDevices().map((device) => ["deviceFound", device]))

    sender.startDiscovery()
    // The list is cleared before `startDiscovery()` returns, so no response can have refilled it
    // yet.
    expect(sender.getDevices()).toEqual([])
    await vi.waitUntil(() => sender.getDevices().length === 2, 60_000)
    await expect(sender.connect("attic")).rejects.toThrow("Device not found: attic")
})

test("loads, controls and stops a video on the device", async () => {
    const { sender, events, device, description, session } = await connect()
    await expect(session).resolves.toEqual({ sessionId: "session-1", transportId: TRANSPORT })
    expect(events.splice(0)).toEqual([
        ["sessionUpdate", { connected: true, device: description, sessionId: "session-1" }],
    ])
    const receiver = { destination: "receiver-0", namespace: `${PLATFORM}.receiver` }
    // The second CONNECT goes to the application, once the device has reported its transport ID.
    expect(await hear(device, 3)).toEqual([
        { destination: "receiver-0", namespace: `${PLATFORM}.tp.connection`, data: { type: "CONNECT" } },
        { ...receiver, data: { type: "LAUNCH", appId: CAST_APP_ID, requestId: 1 } },
        { destination: TRANSPORT, namespace: `${PLATFORM}.tp.connection`, data: { type: "CONNECT" } },
    ])

    // Sends nothing, because there's no media status yet. It doesn't use up a request ID either:
    // the launch had 1, and the LOAD request below gets 2.
    sender.play()
    // Has a local host in the query too, because both places must be rewritten to the LAN address.
    const streamUrl = "http://127.0.0.1:43211/stream?next=localhost"
    expect(sender.loadMedia({ streamUrl, contentType: "video/x-matroska", duration: 1440 })).toBe(2)
    const media = { destination: TRANSPORT, namespace: `${PLATFORM}.media` }
    const video = {
        contentId: "http://192.168.1.20:43211/stream?next=192.168.1.20",
        contentType: "video/mp4",
        streamType: "BUFFERED",
        metadata: { type: 0, metadataType: 0, title: "Unknown", subtitle: "", images: [] },
        duration: 1440,
    }
    expect(await hear(device, 1)).toEqual([
        { ...media, data: { type: "LOAD", media: video, autoplay: true, currentTime: 0, requestId: 2 } },
    ])

    const status = { mediaSessionId: 7, playerState: "PLAYING", currentTime: 3, volume: { level: 1, muted: false } }
    const reported = { ...status, media: { duration: 1440 }, supportedMediaCommands: 15 }
    // The empty list must not cause an event, so just the second message shows up below.
    device.tell(TRANSPORT, media.namespace, { type: "MEDIA_STATUS", status: [] })
    device.tell(TRANSPORT, media.namespace, { type: "MEDIA_STATUS", status: [reported] })
    await vi.waitUntil(() => events.length > 0, 60_000)
    // The event has `duration` moved up from `media` and lacks `supportedMediaCommands`, whereas
    // `getStatus()` returns the entry as the device sent it.
    expect(events.splice(0)).toEqual([["mediaStatus", { ...status, duration: 1440 }]])
    expect(sender.getStatus()).toMatchObject({ connected: true, sessionId: "session-1", mediaStatus: reported })

    sender.pause()
    sender.seek(60)
    sender.setVolume(1.7)
    sender.setVolume(-0.2)
    sender.setMuted(true)
    device.tell("receiver-0", `${PLATFORM}.tp.heartbeat`, { type: "PING" })
    // PONG comes last, because the other five messages were written before the PING could be read.
    expect(await hear(device, 6)).toEqual([
        { ...media, data: { type: "PAUSE", mediaSessionId: 7, requestId: 3 } },
        { ...media, data: { type: "SEEK", mediaSessionId: 7, currentTime: 60, requestId: 4 } },
        { ...receiver, data: { type: "SET_VOLUME", volume: { level: 1 }, requestId: 5 } },
        { ...receiver, data: { type: "SET_VOLUME", volume: { level: 0 }, requestId: 6 } },
        { ...receiver, data: { type: "SET_VOLUME", volume: { muted: true }, requestId: 7 } },
        { destination: "receiver-0", namespace: `${PLATFORM}.tp.heartbeat`, data: { type: "PONG" } },
    ])

    // The STOP request still arrives, because the socket is closed only after pending messages
    // have been written. The listeners are removed last, so the final "sessionUpdate" is still
    // recorded.
    sender.destroy()
    expect(events).toEqual([["sessionUpdate", { connected: false, device: null, sessionId: null }]])
    expect(await hear(device, 1)).toEqual([{ ...receiver, data: { type: "STOP", requestId: 8 } }])
    await vi.waitUntil(() => !device.isConnected, 60_000)
})

test("exchanges messages with the receiver page in a custom namespace", async () => {
    const { sender, events, device, session } = await connect()
    // Dropped, as the application has no channel yet. It would otherwise turn up among the
    // messages compared below.
    sender.disableSubtitles()
    await session
    await hear(device, 3)
    events.length = 0
    sender.switchSubtitleTrack(3)
    // Without a port, the placeholder becomes the LAN address with port 43211. The next call
    // passes 5000, which is used instead.
    sender.sendFonts(["{{SERVER_URL}}/font.ttf"])
    sender.sendFonts(["{{SERVER_URL}}/font.ttf"], 5000)
    // Without an external address, URLs fall back to 127.0.0.1.
    useAddresses(OWN)
    sender.sendFonts(["http://localhost:5000/font.ttf"])
    const heard = await hear(device, 4)
    expect(heard.every((message) => message.destination === TRANSPORT && message.namespace === CAST_NAMESPACE)).toBe(
        true,
    )
    expect(heard.map(({ data }) => data)).toEqual([
        { type: "switchTrack", payload: { trackNumber: 3 } },
        { type: "fonts", payload: ["http://192.168.1.20:43211/font.ttf"] },
        { type: "fonts", payload: ["http://192.168.1.20:5000/font.ttf"] },
        { type: "fonts", payload: ["http://127.0.0.1:5000/font.ttf"] },
    ])

    // The unknown type causes no event and doesn't keep the messages after it from being handled.
    for (const message of [
        { type: "receiverReady" },
        { type: "unknown" },
        { type: "subtitleTrackChanged", payload: { trackNumber: 3 } },
        { type: "error", payload: "No renderer" },
    ]) {
        device.tell(TRANSPORT, CAST_NAMESPACE, message)
    }
    await vi.waitUntil(() => events.length >= 3, 60_000)
    expect(events).toEqual([
        ["receiverReady"],
        ["subtitleTrackChanged", { trackNumber: 3 }],
        ["error", { type: "receiver", message: "No renderer" }],
    ])
})

test("a new connection closes the previous one, even while the application is still being launched", async () => {
    // The launch request gets no response, so the first session is still pending when the second
    // one starts.
    const { sender, device, description, session } = await connect({ launchAnswer: null })
    await hear(device, 2)
    const again = sender.connect(description.id)
    again.catch(() => {})
    await expect(session).rejects.toThrow("The connection to the cast device has ended")
    const heard = await hear(device, 3)
    // STOP travels over the old socket and the other two over the new one, so their order isn't
    // fixed and the types are sorted.
    expect(heard.map(({ data }) => data.type).sort()).toEqual(["CONNECT", "LAUNCH", "STOP"])
    // The socket is open but the launch is unfinished, hence `connected` without a session ID.
    expect(sender.getStatus()).toMatchObject({ connected: true, device: description, sessionId: null })
})

test.each([
    ["doesn't list the application", { type: "RECEIVER_STATUS", status: { applications: [] } }],
    ["is an error", { type: "LAUNCH_ERROR" }],
])("the connection fails if the response to the launch request %s", async (_case, launchAnswer) => {
    const { sender, session } = await connect({ launchAnswer })
    await expect(session).rejects.toThrow("Failed to launch app")
    // The device never reported the application, so there's no media channel to send the request
    // through.
    expect(() => sender.loadMedia({ streamUrl: "", contentType: "" })).toThrow("Not connected to a Cast device")
})

test("gives up if the device doesn't respond to the launch request within 15 seconds", async () => {
    // Fakes only the pair of functions that the launch timeout uses, and does so before
    // connecting, since a timer that's already running would stay real.
    vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] })
    onTestFinished(() => void vi.useRealTimers())
    const { device, session } = await connect({ launchAnswer: null })
    // The timeout starts before the launch request is sent, so it's running once the device has
    // heard that request.
    await hear(device, 2)
    vi.advanceTimersByTime(15_000)
    await expect(session).rejects.toThrow("App launch timed out")
})

test("invalid data closes the connection with an error, but doesn't crash the application", async () => {
    const { sender, events, device, session } = await connect()
    await session
    events.length = 0
    // Announces a body of 2 bytes. 0x12 is the key of field 2, and the high bit of 0x80 says that
    // the length goes on in another byte, but the body ends there.
    device.write(Buffer.from([0, 0, 0, 2, 0x12, 0x80]))
    await vi.waitUntil(() => events.length > 0, 60_000)
    expect(events).toEqual([["error", { type: "connection", message: "The cast device sent an incomplete message" }]])
    expect(sender.getStatus()).toEqual({ connected: false, device: null, sessionId: null, mediaStatus: null })
})
