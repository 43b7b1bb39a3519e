import { act, cleanup, waitFor } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { appStore } from "@/core/state/app-store"
import { queryClient } from "@/core/state/query-client"
import { rememberedStreamAtom } from "../remembered-stream"
import type { ServerStreamEvent } from "../stream-records"
import { ownPendingVideoAtom, streamRecordsAtom } from "../stream-state"
import { useDebridstreamSelection, useTorrentstreamSelection } from "../use-stream-selection"
import { useVideoStart } from "../use-video-start"
import { StreamStateListener } from "./stream-state-listener"

const server = createFakeServer()
let page: ReturnType<typeof openPage>

beforeEach(() => {
    vi.spyOn(console, "info").mockReturnValue()
    queryClient.setQueryData(["ANIME-ENTRIES-get-anime-entry", "21"], { media: { title: { romaji: "Kites" } } })
    page = openPage()
})
afterEach(() => {
    leavePage()
    sessionStorage.clear()
})

let startVideo: ReturnType<typeof useVideoStart>
let torrents: ReturnType<typeof useTorrentstreamSelection>
let debrid: ReturnType<typeof useDebridstreamSelection>

function Page() {
    startVideo = useVideoStart()
    torrents = useTorrentstreamSelection()
    debrid = useDebridstreamSelection()
    return <StreamStateListener />
}

const openPage = () => renderWithServerEvents(<Page />)

/** Unmounts the page and clears its state, as a reload does. */
function leavePage() {
    cleanup()
    const { pending } = appStore.get(streamRecordsAtom)
    if (pending) appStore.set(streamRecordsAtom, { type: "over", identity: pending.identity })
    appStore.set(rememberedStreamAtom, undefined)
}

function reload() {
    window.dispatchEvent(new Event("pagehide"))
    leavePage()
    page = openPage()
    server.events = []
}

const episode = { mediaId: 21, episodeNumber: 5, aniDBEpisode: "5" }
async function start(ask: () => void) {
    act(ask)
    await waitFor(() => expect(server.events).toHaveLength(1))
}
const startFile = () => act(() => startVideo("file", async () => server.events.push("file")))
const choose = (mediaTitle: string): ServerStreamEvent => ({
    type: "stream-auto-select-status",
    payload: { active: true, mediaTitle, episode: 5, candidates: [{ name: "Kites 05" }] },
})
const load = (torrentBeingLoaded: string): ServerStreamEvent => ({
    type: "torrentstream-state",
    payload: { state: "loading", data: { state: "ADDING_TORRENT", torrentBeingLoaded } },
})
const fail: ServerStreamEvent = { type: "torrentstream-state", payload: { state: "loading-failed" } }
const tell = async (...events: ServerStreamEvent[]) => {
    for (const { type, payload } of events) await page.push(type, payload)
}

const STOP = ["POST /torrentstream/stop", "success: Stream stopped"]

test.each<[string, ServerStreamEvent[], ServerStreamEvent[], string[]]>([
    ["is stopped when another video is requested", [], [load(""), choose("Kites")], [...STOP, "file"]],
    [
        "is recognized by a name that the server sent before the reload",
        [choose("Kites")],
        [load("Kites 05")],
        [...STOP, "file"],
    ],
    ["isn't confused with another anime's torrent", [], [load(""), choose("Lamps")], ["file"]],
    [
        "is forgotten when another device's torrent loads",
        [choose("Kites")],
        [load("Lamps 05"), load("Kites 05")],
        ["file"],
    ],
    ["is forgotten when it fails", [], [fail, choose("Kites")], ["file"]],
    ["isn't stopped if no event mentions it", [], [], ["file"]],
])("a torrent that loads during a reload %s", async (_, before, after, events) => {
    await start(() => torrents.handleAutoSelectStream(episode))
    await tell(...before)
    reload()
    await tell(...after)
    await startFile()
    await waitFor(() => expect(server.events).toEqual(events))
})

test("stops a stream that was requested before a reload if another video has been requested since", async () => {
    const torrent = { name: "Kites 05" }
    await start(() => debrid.handleStreamSelection({ ...episode, torrent, chosenFileId: "1" }))
    reload()
    await startFile()
    await tell({ type: "debrid-stream-state", payload: { status: "downloading", torrentName: "Kites 05" } })
    await waitFor(() =>
        expect(server.events).toEqual([
            "file",
            'POST /debrid/stream/cancel {"options":{"removeTorrent":true}}',
            "success: Stream cancelled",
        ]),
    )
    expect(appStore.get(ownPendingVideoAtom)?.kind).toBe("file")
})

test("remembers a stream across two reloads, but not in a duplicated tab or after a minute", async () => {
    const isKnown = async () => {
        await tell(choose("Kites"))
        return appStore.get(ownPendingVideoAtom) !== undefined
    }
    await start(() => torrents.handleAutoSelectStream(episode))
    reload()
    reload()
    const copiedStorage = sessionStorage.length
    expect([await isKnown(), copiedStorage]).toEqual([true, 0])

    reload()
    vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 60_000 })
    expect(await isKnown()).toBe(false)
})

test.each(["{", "7", '{"kind":"video","names":[],"until":1}', '{"kind":"torrent","names":[1],"until":1}'])(
    "ignores the invalid stored stream %s",
    (text) => {
        leavePage()
        sessionStorage.setItem("tov-asked-stream", text)
        page = openPage()
        expect(appStore.get(rememberedStreamAtom)).toBeUndefined()
    },
)
