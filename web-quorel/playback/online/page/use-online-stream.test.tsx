import { act, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { getDefaultStore } from "jotai"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { API_ENDPOINTS } from "@/core/api/endpoints"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { AnimeEntry } from "@/core/records/anime-entry"
import type { OnlineStreamVideoSource } from "@/core/records/onlinestream"
import {
    onlinestreamDubbedPreferenceByMediaAtom,
    onlinestreamProviderAtom,
    onlinestreamQualityAtom,
    onlinestreamServerAtom,
} from "@/core/state/onlinestream-preferences"
import { queryClient } from "@/core/state/query-client"
import { covenaStatusAtom } from "@/playback/covena/covena-state"
import { NATIVE_PLAYER_INITIAL_STATE, nativePlayerStateAtom } from "@/player/state/native-player-state"
import type { PreparedStream } from "../stream/prepare-stream"
import { watchPartyStreamToLoadAtom } from "../use-online-stream-watch-party"
import { OnlineStreamActions } from "./online-stream-actions"
import { OnlineStreamPlayerArea } from "./online-stream-player-area"
import { type OnlineStream, useOnlineStream } from "./use-online-stream"

/** Functions that complete the preparation of a stream, keyed by the URL of its source. */
const checks = vi.hoisted(() => new Map<string, () => void>())
vi.mock("../stream/prepare-stream", () => ({
    prepareStream: ({ url }: OnlineStreamVideoSource) =>
        new Promise<PreparedStream>((resolve) => {
            checks.set(url ?? "", () => resolve({ url: url ?? "", streamType: "native", subtitleTracks: [] }))
        }),
}))

const server = createFakeServer()
const ENTRY: AnimeEntry = { mediaId: 7, media: {}, listData: { progress: 1 } }

beforeEach(() => {
    for (const method of ["info", "warn"] as const) vi.spyOn(console, method).mockReturnValue()
    server.replies = {
        "GET /extensions/list/onlinestream-provider": [{ id: "night", name: "Night Signal" }],
        "POST /onlinestream/episode-list": { episodes: [1, 2, 3].map((number) => ({ number })) },
        "POST /onlinestream/episode-source": {
            videoSources: ["A", "B", "C"].map((name) => ({ server: name, url: `/${name}`, quality: "auto" })),
        },
    }
})
afterEach(() => {
    checks.clear()
    getDefaultStore().set(nativePlayerStateAtom, NATIVE_PLAYER_INITIAL_STATE)
    getDefaultStore().set(onlinestreamProviderAtom, null)
    getDefaultStore().set(onlinestreamServerAtom, undefined)
    getDefaultStore().set(covenaStatusAtom, undefined)
    getDefaultStore().set(onlinestreamQualityAtom, undefined)
    getDefaultStore().set(onlinestreamDubbedPreferenceByMediaAtom, {})
    localStorage.clear()
})

let shown: OnlineStream | undefined
function Page() {
    shown = useOnlineStream(ENTRY)
    return null
}

async function openPage(address = "/entry?id=7") {
    const { history } = await renderOnTestPage(<Page />, address)
    const page = () => shown as OnlineStream
    const finishCheck = async (url: string) => {
        await waitFor(() => expect([...checks.keys()]).toContain(url))
        await act(async () => checks.get(url)?.())
    }
    return { page, history, finishCheck }
}

test("keeps the position if another server is selected, but not if another episode is selected", async () => {
    const { page, finishCheck } = await openPage()
    await finishCheck("/A")
    expect([page().episodeNumber, page().stream?.url, page().stream?.initialState]).toEqual([2, "/A", undefined])

    page().playerRef.current = { currentTime: 321, paused: true, played: {} } as HTMLVideoElement
    act(page().failover.onPlaybackChange)
    act(() => page().chooseServer("B"))
    expect(page().stream).toBeNull()
    await finishCheck("/B")
    expect(page().stream).toMatchObject({ url: "/B", initialState: { currentTime: 321, paused: true } })

    checks.clear()
    act(() => page().chooseEpisode(3))
    await finishCheck("/B")
    expect([page().episodeNumber, page().stream?.initialState]).toEqual([3, undefined])
})

test("stops the stream when the player ends it", async () => {
    const { page, finishCheck } = await openPage()
    await finishCheck("/A")
    act(() => page().terminate())
    expect(page().stream).toBeNull()
})

test("ignores a stream that is ready only after another server was selected", async () => {
    const { page, finishCheck } = await openPage()
    await waitFor(() => expect(checks.has("/A")).toBe(true))
    act(() => page().chooseServer("B"))
    await finishCheck("/B")
    await finishCheck("/A")
    expect(page().stream?.url).toBe("/B")
})

test.each<[string, (page: OnlineStream) => unknown]>([
    ["doesn't play in time", () => vi.advanceTimersByTimeAsync(20_000)],
    ["stalls before it has played", ({ failover }) => failover.onPlaybackStalled("stalled")],
])("refreshes a source that %s", async (_, fail) => {
    vi.useFakeTimers({ shouldAdvanceTime: true })
    const { page, finishCheck } = await openPage()
    await finishCheck("/A")
    await act(async () => fail(page()))
    await waitFor(() => expect(server.events.at(-1)).toContain('"refresh":true'))
})

test("tries only providers with dubs for a dubbed anime, until the user selects a source", async () => {
    getDefaultStore().set(onlinestreamDubbedPreferenceByMediaAtom, { 7: true })
    server.replies["GET /extensions/list/onlinestream-provider"] = [{ id: "canal" }, { id: "night", supportsDub: true }]
    const { page } = await openPage()
    await waitFor(() => expect(page()).toMatchObject({ provider: "canal", server: "A" }))
    act(() => page().failover.tryAllProviders())
    expect(page()).toMatchObject({ provider: "night", failover: { isTrying: true } })
    act(() => page().chooseServer("B"))
    expect(page().failover.isTrying).toBe(false)
})

test("selects the episode in the URL whenever it changes, and keeps it selected after it's removed from the URL", async () => {
    const { page, history, finishCheck } = await openPage("/entry?id=7&episode=3")
    await finishCheck("/A")
    expect(page().episodeNumber).toBe(3)
    await act(async () => page().cleanAddress())
    expect(history.location.href).toBe("/entry?id=7")

    await act(async () => history.push("/entry?id=7&episode=1"))
    expect(page().episodeNumber).toBe(1)
    await act(async () => page().cleanAddress())
    expect([history.location.href, page().episodeNumber]).toEqual(["/entry?id=7", 1])
})

test("if the built-in player is open, plays nothing until the user selects an episode", async () => {
    getDefaultStore().set(nativePlayerStateAtom, { ...NATIVE_PLAYER_INITIAL_STATE, active: true })
    const { page, finishCheck } = await openPage()
    await waitFor(() => expect(page().episodes).toHaveLength(3))
    expect(page()).toMatchObject({ isAwaitingChoice: true, episodeNumber: null })
    act(() => page().chooseEpisode(3))
    await finishCheck("/A")
    expect(page()).toMatchObject({ isAwaitingChoice: false, episodeNumber: 3, stream: { url: "/A" } })
})

test("plays the episode in the URL even if the built-in player is open", async () => {
    getDefaultStore().set(nativePlayerStateAtom, { ...NATIVE_PLAYER_INITIAL_STATE, active: true })
    const { page } = await openPage("/entry?id=7&episode=3")
    expect(page()).toMatchObject({ isAwaitingChoice: false, episodeNumber: 3 })
})

test("uses the first provider while the selected one is missing", async () => {
    getDefaultStore().set(onlinestreamProviderAtom, "canal")
    const { page } = await openPage()
    await waitFor(() => expect(page().provider).toBe("night"))
    server.replies["GET /extensions/list/onlinestream-provider"] = [{ id: "night" }, { id: "canal" }]
    await act(() => queryClient.invalidateQueries())
    await waitFor(() => expect(page().provider).toBe("canal"))
})

test.each([false, true])("continues to play while the server lists no providers, dubbed: %s", async (isDubbed) => {
    const provider = { id: "night", supportsDub: true }
    server.replies["GET /extensions/list/onlinestream-provider"] = [provider]
    getDefaultStore().set(onlinestreamProviderAtom, "night")
    getDefaultStore().set(onlinestreamDubbedPreferenceByMediaAtom, { 7: isDubbed })
    const { page, finishCheck } = await openPage()
    await finishCheck("/A")
    const [request] = server.events.filter((event) => event.startsWith("POST /onlinestream/episode-source"))
    expect(request).toContain(`"dubbed":${isDubbed}`)
    server.events = []
    server.replies["GET /extensions/list/onlinestream-provider"] = []
    const { key } = API_ENDPOINTS.EXTENSIONS.ListOnlinestreamProviderExtensions
    await act(() => queryClient.invalidateQueries({ queryKey: [key] }))
    await waitFor(() => expect(page().extensions).toEqual([]))
    expect(page()).toMatchObject({ provider: "night", stream: { url: "/A" } })
    expect(server.events.filter((event) => event.startsWith("POST /onlinestream"))).toEqual([])
})

test("in a watch party, plays only the host's stream, once the host's provider is installed", async () => {
    const guest = { hostConnectionStatus: { peerId: "ren" }, currentWatchPartySession: { participants: { ren: {} } } }
    getDefaultStore().set(covenaStatusAtom, guest)
    getDefaultStore().set(onlinestreamProviderAtom, "gone")
    getDefaultStore().set(watchPartyStreamToLoadAtom, {
        mediaId: 7,
        provider: "canal",
        server: "B",
        dubbed: true,
        quality: "480p",
        episodeNumber: 3,
    })
    const { page, history, finishCheck } = await openPage("/entry?id=7&tab=onlinestream")
    await waitFor(() => expect(server.events.join()).toContain("error: Watch Party: The provider used by the host"))
    await waitFor(() => expect(page().episodes).toHaveLength(3))
    expect(page().episodeNumber).toBeNull()
    server.replies["GET /extensions/list/onlinestream-provider"] = [{ id: "night" }, { id: "canal" }]
    await act(() => queryClient.invalidateQueries())
    await finishCheck("/B")
    expect(getDefaultStore().get(watchPartyStreamToLoadAtom)).toBeNull()
    expect(history.location.href).toBe("/entry?id=7")
    server.replies["GET /extensions/list/onlinestream-provider"] = [{ id: "canal" }]
    await act(() => queryClient.invalidateQueries())
    const stream = { provider: "canal", episodeNumber: 3, isDubbed: true, quality: "480p", stream: { url: "/B" } }
    expect(page()).toMatchObject(stream)
})

test.each([
    ["no provider", null],
    ["a provider", "night"],
])("lets the user reload the list of providers after an error if %s was selected before", async (_, provider) => {
    getDefaultStore().set(onlinestreamProviderAtom, provider)
    server.refused.add("GET /extensions/list/onlinestream-provider")
    const { page } = await openPage()
    await waitFor(() => expect(page().providerRequest.isLoadingError).toBe(true))
    const Part = provider ? OnlineStreamActions : OnlineStreamPlayerArea
    await renderOnTestPage(<Part entry={ENTRY} page={page()} />)
    server.refused.clear()
    await userEvent.click(screen.getByRole("button", { name: "Retry" }))
    await waitFor(() => expect(page()).toMatchObject({ provider: "night", extensions: [{ id: "night" }] }))
})
