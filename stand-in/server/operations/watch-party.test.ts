import { once } from "node:events"
import { afterEach, beforeEach, expect, it, vi } from "vitest"
import { WebSocket } from "ws"
import type { HttpMethod } from "@/core/api/endpoints"
import type { AnimeEntry } from "@/core/records/anime-entry"
import type { CovenaStatus } from "@/core/records/covena"
import type { Extension } from "@/core/records/extension"
import type { LibraryCollection } from "@/core/records/library-collection"
import type { MpvCoreCommand, MpvCoreStatus } from "@/core/records/mpv-core-messages"
import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import type { VideoCoreEvents } from "@/core/records/video-core-messages"
import type { ServerMessage } from "@/core/socket/socket-events"
import { ONLINE_PROVIDERS } from "../library/online-providers"
import { startServer } from "../server"

const LIGHTHOUSE = 1001
const HOST = "http://app.localhost"
const GUEST = "http://app.guest-1a2b.localhost"

const running: { close(): void }[] = []
beforeEach(() => void vi.spyOn(console, "log").mockReturnValue())
afterEach(() => {
    for (const each of running.splice(0)) each.close()
})

async function startTwo() {
    const options = { port: 0, librarySize: "small", dataFolder: "/data", isDesktopSidecar: true } as const
    const server = await startServer(options)
    const address = `http://127.0.0.1:${server.port}`

    async function open(origin: string) {
        const socket = new WebSocket(`${address}/events?id=${origin}&platform=quorel`, { origin })
        const messages: ServerMessage[] = []
        socket.on("message", (data) => messages.push(JSON.parse(String(data))))
        await once(socket, "open")
        const hear = <Type extends ServerMessage["type"]>(type: Type, payload: unknown = expect.anything()) =>
            vi.waitFor(() => {
                expect(messages).toContainEqual({ type, payload })
                return messages.findLast((message) => message.type === type)?.payload
            }, 60_000)
        const identity = (await hear("client-identity")) as { clientId: string; proof: string }
        const headers = {
            Origin: origin,
            "X-Tovarin-Client-Id": identity.clientId,
            "X-Tovarin-Client-Id-Proof": identity.proof,
        }
        return {
            hear,
            messages,
            close: () => socket.close(),
            async ask<Reply>(method: HttpMethod, path: string, body?: object) {
                const reply = await fetch(`${address}/api/v1/${path}`, { method, headers, body: JSON.stringify(body) })
                return ((await reply.json()) as { data: Reply }).data
            },
            async readStatus() {
                messages.length = 0
                socket.send(JSON.stringify({ type: "covena-status-requested", payload: {} }))
                return (await hear("covena-status")) as CovenaStatus
            },
            tell<Type extends keyof VideoCoreEvents>(type: Type, payload: VideoCoreEvents[Type]) {
                socket.send(JSON.stringify({ type: "videocore", payload: { clientId: "", type, payload } }))
            },
            tellStatus(payload: MpvCoreStatus) {
                socket.send(JSON.stringify({ type: "mpvcore", payload: { clientId: "", type: "status", payload } }))
            },
        }
    }
    const [host, guest] = [await open(HOST), await open(GUEST)]
    running.push(host, guest, server)
    return { host, guest }
}

it("connects a second application as a friend with its own name and the host's files", async () => {
    const { host, guest } = await startTwo()
    expect(await host.readStatus()).toMatchObject({ isHost: true, connectedPeers: ["Haruka", "Ren"] })
    expect(await guest.readStatus()).toMatchObject({ isHost: false, hostConnectionStatus: { username: "Tomoko" } })

    const collection = await guest.ask<LibraryCollection>("GET", "library/collection")
    expect(collection.continueWatchingList?.[0]).toMatchObject({ _isCovenaEpisode: true })
    const path = collection.continueWatchingList?.[0]?.localFile?.path
    await guest.ask("POST", "covena/play", { path })
    await guest.hear("native-player", expect.objectContaining({ type: "watch" }))
    expect(host.messages.map(({ type }) => type)).not.toContain("native-player")

    const providers = await guest.ask<Extension[]>("GET", "extensions/list/onlinestream-provider")
    expect(providers.map(({ id }) => id)).not.toContain(ONLINE_PROVIDERS.withDeadVideos)
})

it("makes a friend's player open, pause and seek like the host's during a watch party", async () => {
    const { host, guest } = await startTwo()
    await host.ask("POST", "covena/watch-party/create", { settings: {} })
    await guest.ask("POST", "covena/watch-party/join", { clientId: "" })
    const { hostConnectionStatus, currentWatchPartySession } = await guest.readStatus()
    expect(currentWatchPartySession?.participants).toHaveProperty(String(hostConnectionStatus?.peerId))

    const { episodes } = await host.ask<AnimeEntry>("GET", `library/anime-entry/${LIGHTHOUSE}`)
    const load = (playbackInfo: VideoCorePlaybackInfo) =>
        host.tell("video-loaded", { state: { clientId: "", playerType: "native", playbackInfo } })
    const about = { id: "1", media: { id: LIGHTHOUSE }, episode: episodes?.[0] }
    load({ ...about, localFile: episodes?.[0]?.localFile })
    await guest.hear("native-player", expect.objectContaining({ type: "watch" }))

    const status = { id: "1", clientId: "", duration: 1440 }
    guest.tell("video-status", { ...status, currentTime: 1, paused: false })
    host.tell("video-status", { ...status, currentTime: 600, paused: false })
    await guest.hear("videocore", { type: "seek-to", payload: expect.closeTo(600, 0) })
    host.tell("video-paused", { ...status, currentTime: 601, paused: true })
    await guest.hear("videocore", { type: "pause" })

    const ending = { clientId: "", playerType: "native", playbackType: "" } as const
    const terminations = () =>
        guest.messages.filter(({ payload }) => JSON.stringify(payload) === '{"type":"terminate"}')
    host.tell("video-terminated", { ...ending, id: "0" })
    await host.readStatus()
    expect(terminations()).toEqual([])
    host.tell("video-terminated", { ...ending, id: "1" })
    await guest.hear("videocore", { type: "terminate" })

    const onlinestreamParams = { mediaId: LIGHTHOUSE, provider: ONLINE_PROVIDERS.playing, episodeNumber: 2 }
    load({ ...about, id: "2", onlinestreamParams })
    const started = { type: "start-onlinestream-watch-party", payload: expect.objectContaining(onlinestreamParams) }
    await guest.hear("videocore", started)

    guest.close()
    await host.hear("covena-peer-disconnected", null)
    const { currentWatchPartySession: left } = await host.readStatus()
    expect(Object.keys(left?.participants ?? {})).toEqual(["host", "peer-1"])
})

it("also lets a friend's native player follow the host", async () => {
    const { host, guest } = await startTwo()
    await guest.ask("PATCH", "settings/path", { path: "mediaPlayer.mpvVortaEnabled", value: true })
    await host.ask("POST", "covena/watch-party/create", { settings: {} })
    await guest.ask("POST", "covena/watch-party/join", { clientId: "" })
    const { episodes } = await host.ask<AnimeEntry>("GET", `library/anime-entry/${LIGHTHOUSE}`)
    const [episode] = episodes ?? []
    const playbackInfo = { id: "1", media: { id: LIGHTHOUSE }, episode, localFile: episode?.localFile }
    host.tell("video-loaded", { state: { clientId: "", playerType: "native", playbackInfo } })
    const about = { isCovenaWatchParty: true }
    await guest.hear("mpvcore", { type: "watch", payload: expect.objectContaining(about) })
    const watch = guest.messages.findLast(({ type }) => type === "mpvcore")?.payload as MpvCoreCommand
    const { id } = watch.payload as { id: string }

    const status = { clientId: "", duration: 1440 }
    host.tell("video-status", { ...status, id: "1", currentTime: 600, paused: false })
    guest.tellStatus({ ...status, id, currentTime: 0, paused: true })
    await guest.hear("mpvcore", { type: "seek-to", payload: expect.closeTo(600, 0) })
    await guest.hear("mpvcore", { type: "resume" })
    host.tell("video-terminated", { id: "1", clientId: "", playerType: "native", playbackType: "localfile" })
    await guest.hear("mpvcore", { type: "terminate" })
})
