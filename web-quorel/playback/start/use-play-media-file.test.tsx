import { act, waitFor } from "@testing-library/react"
import { useAtom } from "jotai"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { clientIdAtom } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { videoCoreActivePlayerIdAtom } from "@/core/state/video-core-ui"
import { animeEntryPageViewAtom } from "@/entry/page/entry-page-view"
import { BUILT_IN_PLAYER_ID } from "@/player/state/native-player-state"
import { autoplayInfoAtom } from "../streams/autoplay-info"
import { ownPendingVideoAtom } from "../streams/stream-state"
import {
    useDevicePlaybackSettings,
    useMediastreamActiveOnDevice,
    useMediastreamFilePath,
} from "./device-playback-settings"
import { useForcePlaybackMethod } from "./force-playback-method"
import { useExternalPlayerLink } from "./use-external-player-link"
import { usePlayMediaFile } from "./use-play-media-file"

const { push, page } = vi.hoisted(() => ({ push: vi.fn(), page: { path: "/mediastream", query: "id=21" } }))
vi.mock("@/core/navigation/router", () => ({
    useRouter: () => ({ push }),
    usePathname: () => page.path,
    useSearchParams: () => new URLSearchParams(page.query),
}))

const server = createFakeServer()
const open = vi.fn()

let time = 0

beforeEach(() => {
    // Advance the clock, otherwise the clicks of two tests would count as a double click.
    time += 10_000
    vi.useFakeTimers({ toFake: ["Date", "performance"] })
    vi.advanceTimersByTime(time)
    vi.stubGlobal("open", open)
    appStore.set(clientIdAtom, "client")
    vi.spyOn(console, "info").mockReturnValue()
    vi.spyOn(console, "warn").mockReturnValue()
})
afterEach(() => {
    vi.useRealTimers()
    open.mockReset()
    push.mockReset()
    Object.assign(page, { path: "/mediastream", query: "id=21" })
    appStore.set(serverStatusAtom, undefined)
})

const path = "/anime/a.mkv"
const covenaEpisode = { _isCovenaEpisode: true, progressNumber: 3, baseAnime: { title: { userPreferred: "Hyouka" } } }

/** The settings persist between tests, so each test sets all of them. */
function setUp(settings: {
    method: "nativePlayer" | "default"
    files: "default" | "externalPlayerLink"
    link: string
}) {
    const device = server.render(() => ({
        ...useDevicePlaybackSettings(),
        ...useExternalPlayerLink(),
        ...useMediastreamActiveOnDevice(),
    }))
    act(() => {
        device.current.setElectronPlaybackMethod(settings.method)
        device.current.setDownloadedMediaPlayback(settings.files)
        device.current.setExternalPlayerLink(settings.link)
        device.current.setActiveOnDevice(null)
    })
    const player = server.render(usePlayMediaFile)
    return (episode = {}, file = path) => player.current.playMediaFile({ path: file, mediaId: 21, episode })
}

test("uses a forced method for one video only, and requests only the second of two videos that start at the same time", async () => {
    const play = setUp({ method: "nativePlayer", files: "default", link: "" })
    const { forcePlaybackMethodFn } = useForcePlaybackMethod()
    await act(async () => {
        forcePlaybackMethodFn("nativeplayer", play)
        forcePlaybackMethodFn("playbackmanager", play)
    })
    await act(async () => play())
    await waitFor(() =>
        expect(server.events).toEqual([
            'POST /playback-manager/play {"path":"/anime/a.mkv"}',
            'POST /directstream/play/localfile {"path":"/anime/a.mkv","clientId":"client"}',
        ]),
    )
})

test("ignores the second click of a double click, but not a later click, even if the system clock was set back", async () => {
    const play = setUp({ method: "nativePlayer", files: "default", link: "" })
    const files: string[] = []
    const expectStart = async (name: string) => {
        files.push(`POST /directstream/play/localfile {"path":"${name}","clientId":"client"}`)
        await waitFor(() => expect(server.events).toEqual(files))
    }
    for (const name of ["b", "c", "b"]) {
        await act(async () => play({}, name))
        await act(async () => play({}, name))
        await expectStart(name)
    }
    vi.advanceTimersByTime(1000)
    vi.setSystemTime(0)
    await act(async () => play({}, "b"))
    await expectStart("b")
})

test("sends the forced method to the server when it plays a Covena host's file", async () => {
    const play = setUp({ method: "nativePlayer", files: "default", link: "" })
    const localFile = { metadata: { aniDBEpisode: "3" } }
    await act(async () =>
        useForcePlaybackMethod().forcePlaybackMethodFn("playbackmanager", () => play({ ...covenaEpisode, localFile })),
    )
    await waitFor(() => expect(server.events).toHaveLength(1))
    const request = { path, mediaId: 21, anidbEpisode: "3", clientId: "client", forcePlaybackMethod: "playbackmanager" }
    expect(server.events).toEqual([`POST /covena/play ${JSON.stringify(request)}`])
})

test.each([
    ["the media stream page", "mobile", true, ["/mediastream?id=21"], []],
    ["the server's media player", "mobile", false, [], ['POST /playback-manager/play {"path":"/anime/a.mkv"}']],
    ["the server's media player", "desktop", true, [], ['POST /playback-manager/play {"path":"/anime/a.mkv"}']],
])("without the built-in player, uses %s by default on %s devices (transcoding: %s)", async (...row) => {
    const [, clientDevice, transcodeEnabled, pages, requests] = row
    appStore.set(serverStatusAtom, { clientDevice, mediastreamSettings: { transcodeEnabled } })
    const play = setUp({ method: "default", files: "default", link: "" })
    await act(async () => play())
    await waitFor(() => expect([push.mock.calls.flat(), server.events]).toEqual([pages, requests]))
})

test("clears the next episode of an earlier stream, otherwise it could follow the file", async () => {
    appStore.set(autoplayInfoAtom, { type: "torrentstream", episodeNumber: 2 })
    const play = setUp({ method: "nativePlayer", files: "default", link: "" })
    await act(async () => play())
    await waitFor(() => expect(server.events).toHaveLength(1))
    expect(appStore.get(autoplayInfoAtom)).toBeNull()
})

test("shows an error and plays nothing if no external player is set up", async () => {
    const play = setUp({ method: "default", files: "externalPlayerLink", link: "" })
    await act(async () => play())
    await act(async () => play(covenaEpisode))
    expect(server.events).toEqual(Array(2).fill("error: External player link is not set."))
    expect(push).not.toHaveBeenCalled()
    expect(open).not.toHaveBeenCalled()
})

test("stores the selected file without removing the files that other tabs have stored", async () => {
    localStorage.setItem("tov-mediastream-filepaths", '{"9":"/theirs.mkv"}')
    const play = setUp({ method: "default", files: "externalPlayerLink", link: "player://{url}" })
    await act(async () => play())
    expect(push).toHaveBeenCalledExactlyOnceWith("/medialinks?id=21")
    expect(appStore.get(ownPendingVideoAtom)).toBeUndefined()
    expect(server.render(() => useMediastreamFilePath(21)).current.filePath).toBe(path)
    expect(localStorage.getItem("tov-mediastream-filepaths")).toBe(JSON.stringify({ 9: "/theirs.mkv", 21: path }))
})

test.each([
    ["main", ['POST /playback-manager/manual-tracking/start {"mediaId":21,"episodeNumber":3,"clientId":"client"}']],
    ["special", []],
] as const)("opens a %s episode from a Covena host in an external player", async (type, requests) => {
    const play = setUp({ method: "nativePlayer", files: "externalPlayerLink", link: "player://{url}" })
    await act(async () => play({ ...covenaEpisode, type }))
    await new Promise((resolve) => setTimeout(resolve))
    await waitFor(() => expect(server.events).toEqual(requests))
    const address = "player://http://127.0.0.1:43211/api/v1/covena/stream?type=file&path=L2FuaW1lL2EubWt2"
    expect(open).toHaveBeenCalledExactlyOnceWith(address, "_blank")
    expect(appStore.get(ownPendingVideoAtom)).toBeUndefined()
})

test.each([
    ["/mediastream", "id=21", ["/entry?id=21&tab=library"], "onlinestream"],
    ["/entry", "id=34", ["/entry?id=21&tab=library"], "onlinestream"],
    ["/entry", "id=21", [], "library"],
])("closes the player inside %s?%s when another player opens a file", async (path, query, pages, view) => {
    Object.assign(page, { path, query })
    appStore.set(animeEntryPageViewAtom, "onlinestream")
    const playing = server.render(() => useAtom(videoCoreActivePlayerIdAtom))
    act(() => playing.current[1]("mediastream"))
    const play = setUp({ method: "nativePlayer", files: "default", link: "" })
    await act(async () => play())
    expect(playing.current[0]).toBe(BUILT_IN_PLAYER_ID)
    expect([push.mock.calls.flat(), appStore.get(animeEntryPageViewAtom)]).toEqual([pages, view])
})
