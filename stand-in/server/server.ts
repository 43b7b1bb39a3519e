/*
 * Runs the sample server, which answers API requests, serves pictures and accepts event sockets on
 * the loopback address. `answer` handles ordinary requests and `connect` handles socket upgrades.
 * Both check the origin, record the request and apply faults set by tests before they check the
 * password and confirm the client's identity. `callOf` then builds what operations and socket
 * messages work with: the application's state and the ways to send events. Either path may throw a
 * `RequestFailure` at any step, which the listeners at the end turn into a response.
 */
import { once } from "node:events"
import { createServer, type IncomingMessage, type ServerResponse } from "node:http"
import type { AddressInfo } from "node:net"
import type { Duplex } from "node:stream"
import { text } from "node:stream/consumers"
import { setTimeout as pause } from "node:timers/promises"
import type { ServerMessage } from "@/core/socket/socket-events"
import { callOperation } from "./api"
import { StreamReply, sendStream } from "./byte-ranges"
import { confirmIdentity } from "./client-identity"
import { refuseForeignPages, shareWithClient } from "./client-origins"
import { CONTROL_PATH, Control } from "./control"
import { EventSockets } from "./event-sockets"
import { Guests } from "./guests"
import { JSON_TYPE, parseJson, writeRecord } from "./json"
import { type Picture, pictureFor } from "./library/pictures"
import { type Call, FileReply, type MessageCall } from "./operation"
import { OPEN_PROVIDER_PATH } from "./operations/manga-pictures"
import { replacePictureUrls } from "./operations/offline-pictures"
import { offlineMode } from "./operations/offline-sync"
import { answerMessage } from "./operations/socket-messages"
import { PasswordGate } from "./password-gate"
import { startQbittorrentPage } from "./qbittorrent-page"
import { RequestFailure } from "./request-failure"
import { type ServerOptions, ServerState } from "./server-state"

/** Paths of pictures. Each picture is available in all three folders. */
const PICTURE_PATH = /^\/(?:sample-library|assets|offline-assets)\/(.+)$/

/**
 * Delay in ms before the response to a request that caused events. Clients therefore receive the events, and may
 * already request the changed data, before the response.
 */
const EVENTS_LEAD = 100

export async function startServer(options: ServerOptions) {
    // Must start first, because its port goes into the options from which the state is created.
    const qbittorrent = await startQbittorrentPage()
    const state = new ServerState({ ...options, qbittorrentPort: qbittorrent.port })
    const guests = new Guests(state)
    const sockets = new EventSockets(answerMessage)
    const control = new Control(state, sockets)
    const gate = new PasswordGate(options.password)

    // Events can take three ways: `push` passes the application along with the event, `tell`
    // addresses one client by its ID, and `announce` names neither. `noteEvent` runs before each
    // of them, so the caller learns that an event was sent.
    function callOf(request: IncomingMessage, client: Call["client"], noteEvent?: () => void): MessageCall {
        const application = guests.stateFor(request)
        const sendBy =
            (send: (event: ServerMessage) => void): Call["push"] =>
            (type, payload) => {
                noteEvent?.()
                send({ type, payload } as ServerMessage)
            }
        return {
            state: application,
            client,
            push: sendBy((event) => sockets.push(event, application)),
            tell: sendBy((event) => sockets.tell(client.id, event)),
            announce: sendBy((event) => sockets.push(event)),
        }
    }

    async function answer(request: IncomingMessage, response: ServerResponse) {
        const address = readAddress(request)
        const path = address.pathname
        // Comes before everything else, so pages from foreign origins can't reach the control
        // paths either.
        refuseForeignPages(request)
        if (!path.startsWith(OPEN_PROVIDER_PATH)) shareWithClient(request, response)
        const { method = "GET" } = request
        // Browsers send preflight requests without the token, so these must be answered before the
        // password is checked.
        if (method === "OPTIONS") return response.writeHead(204).end()

        const body = parseJson(await text(request))
        // Returns before recording and faults, so tests don't find their own control requests in
        // the record and can always remove a fault.
        if (path.startsWith(CONTROL_PATH)) return sendBody(response, 200, control.answer(method, path, body))
        control.record(request, address, body)
        // Registered before the fault is applied, so that a later fault can still cut off this
        // response.
        control.follow(response, method, path)
        await control.applyFault(method, path)

        // `exec` returns null for other paths, which leaves `picture` undefined. For
        // `/assets/faces%2F1.webp` it is `faces%2F1.webp`, decoded below to `faces/1.webp`.
        const [, picture] = PICTURE_PATH.exec(path) ?? []
        if (picture) {
            const preferStored = options.librarySize === "large"
            return sendPicture(response, pictureFor(decodeURIComponent(picture), { preferStored }))
        }

        // The status is public, because clients read from it whether a password is set. Everything outside the API,
        // such as pictures, is public as well.
        const isOpen = `${method} ${path}` === "GET /api/v1/status" || !path.startsWith("/api/")
        if (!isOpen) gate.checkRequest(request, address)
        // Sets headers on the response, so it must run before any reply is begun.
        const client = identifyClient(request, response)
        const server = `http://${request.headers.host}`
        let hasSentEvents = false
        const call = callOf(request, client, () => {
            hasSentEvents = true
        })
        const data = await callOperation(method, path, { ...call, query: address.searchParams, server }, body)
        // Only events sent before the operation finishes count. Those sent later don't delay the
        // response.
        if (hasSentEvents) await pause(EVENTS_LEAD)
        // Streams and files are sent as they are, without the `data` wrapper and without replacing
        // picture URLs.
        if (data instanceof StreamReply) return sendStream(request, response, data)
        if (data instanceof FileReply) return response.writeHead(200, { "Content-Type": data.type }).end(data.body)
        // Read after the operation, so if that changed the mode, the response already follows the
        // change.
        const { isOffline } = call.state.get(offlineMode)
        const reply = writeRecord({ data: isOffline ? replacePictureUrls(data) : (data ?? null) })
        response.writeHead(200, { "Content-Type": JSON_TYPE }).end(reply)
    }

    async function connect(request: IncomingMessage, connection: Duplex, head: Buffer) {
        refuseForeignPages(request)
        const address = readAddress(request)
        const { pathname, searchParams } = address
        control.record(request, address)
        await control.applyFault("GET", pathname)
        if (pathname !== "/events") throw new RequestFailure(404, `There is no socket at ${pathname}`)
        gate.checkSocket(address)
        // The identity comes from the query here, because browsers can't set custom headers on a
        // WebSocket.
        const identity = confirmIdentity(searchParams.get("id"), searchParams.get("proof"))
        const client = {
            id: identity.clientId,
            platform: searchParams.get("platform") ?? "",
            userAgent: request.headers["user-agent"] ?? "",
        }
        // Passes no `noteEvent`, as there is no response that would have to wait for events.
        sockets.accept(request, connection, head, callOf(request, client), identity)
    }

    const server = createServer((request, response) => {
        answer(request, response).catch((error) => {
            const { status, body } = toFailure(error)
            sendBody(response, status, body)
        })
    })
    server.on("upgrade", (request, connection, head) => {
        // After an upgrade, the HTTP server no longer handles the connection's errors. Without a
        // listener, a reset by the client would end the process.
        connection.on("error", () => connection.destroy())
        connect(request, connection, head).catch((error) => {
            // Upgrades have no response object, so the refusal is written by hand. The empty line
            // ends its headers.
            connection.end(`HTTP/1.1 ${toFailure(error).status} Refused\r\nConnection: close\r\n\r\n`)
        })
    })
    server.listen(options.port, "127.0.0.1")
    // Rejects if the server can't listen, for example because the port is taken.
    await once(server, "listening")
    return {
        port: (server.address() as AddressInfo).port,
        close() {
            qbittorrent.close()
            // Needed in addition to `closeAllConnections`, which doesn't include connections that
            // were upgraded to sockets.
            sockets.endConnections()
            server.close()
            server.closeAllConnections()
        },
    }
}

/**
 * A request's URL holds only path and query, so a base is needed to parse it. Its host means
 * nothing.
 */
const readAddress = ({ url = "/" }: IncomingMessage) => new URL(url, "http://127.0.0.1")

/**
 * Node gives header names in lower case, so they are read that way. Missing ones become empty
 * strings. The confirmed ID and proof go back to the client, which needs both to keep its ID.
 */
function identifyClient({ headers }: IncomingMessage, response: ServerResponse) {
    const read = (name: string) => String(headers[name] ?? "")
    const { clientId, proof } = confirmIdentity(read("x-tovarin-client-id"), read("x-tovarin-client-id-proof"))
    response.setHeader("X-Tovarin-Client-Id", clientId)
    response.setHeader("X-Tovarin-Client-Id-Proof", proof)
    return { id: clientId, platform: read("x-tovarin-client-platform"), userAgent: read("user-agent") }
}

function sendPicture(response: ServerResponse, picture: Picture | undefined) {
    if (!picture) throw new RequestFailure(404, "There is no such picture")
    response.writeHead(200, {
        "Content-Type": picture.type,
        "Cache-Control": "max-age=3600",
        // Lets cross-origin isolated pages on other origins load the picture.
        "Cross-Origin-Resource-Policy": "cross-origin",
    })
    response.end(picture.body)
}

/** Sends a string as plain text, anything else as JSON. */
function sendBody(response: ServerResponse, status: number, body: unknown) {
    const [type, content] = typeof body === "string" ? ["text/plain", body] : [JSON_TYPE, JSON.stringify(body)]
    response.writeHead(status, { "Content-Type": type }).end(content)
}

function toFailure(error: unknown) {
    // Deliberate failures keep their status and body. Anything else is unexpected, so it is logged
    // and becomes a 500.
    if (error instanceof RequestFailure) return error
    console.error(error)
    return new RequestFailure(500, String(error))
}
