import { screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { StrictMode } from "react"
import { afterEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { passTime } from "@/core/browser/pass-time"
import type { TorrentFilePreview } from "@/core/records/torrent"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { autoPlayTorrentAtom } from "@/playback/streams/autoplay-info"
import {
    torrentForFileSelectionAtom,
    torrentSearchDrawerTypeAtom,
    torrentSearchStreamEpisodeAtom,
} from "@/torrents/torrent-search-state"
import { DebridStreamFileSelectionDrawer, TorrentstreamFileSelectionDrawer } from "./stream-file-selection-drawer"

const server = createFakeServer()
const TORRENT_FILES = "POST /torrentstream/torrent-file-previews"
const DEBRID_FILES = "POST /debrid/torrents/file-previews"

const entry = { mediaId: 21, media: { id: 21 } }
const torrent = { name: "Lamp", infoHash: "hash", isBatch: true }
/** The server omits the index of the first file, because it is 0. */
const files = ["01.mkv", "02.mkv"].map(
    (name, index): TorrentFilePreview => ({
        index: index || undefined,
        path: name,
        displayPath: name,
        displayTitle: `File ${name}`,
        fileId: `${index + 7}`,
    }),
)

function open(Drawer: typeof TorrentstreamFileSelectionDrawer) {
    appStore.set(torrentSearchDrawerTypeAtom, "torrentstream-select-file")
    appStore.set(torrentSearchStreamEpisodeAtom, { episodeNumber: 1, aniDBEpisode: "1" })
    appStore.set(torrentForFileSelectionAtom, torrent)
    renderWithServerEvents(
        <StrictMode>
            <Drawer entry={entry} />
        </StrictMode>,
    )
}

const getStarts = () =>
    server.events
        .filter((event) => event.includes("/start "))
        .map((event) => JSON.parse(event.slice(event.indexOf("{"))))

afterEach(() => {
    appStore.set(torrentForFileSelectionAtom, undefined)
    appStore.set(serverStatusAtom, undefined)
})

test("streams the first file of a torrent, and closes the torrent search", async () => {
    const user = userEvent.setup()
    server.replies[TORRENT_FILES] = files
    open(TorrentstreamFileSelectionDrawer)

    await user.click(await screen.findByText("File 01.mkv"))
    await user.click(screen.getByRole("button", { name: "Stream" }))
    await waitFor(() => expect(getStarts()).toMatchObject([{ fileIndex: 0, batchEpisodeFiles: { current: 0 } }]))
    expect(appStore.get(autoPlayTorrentAtom)).toMatchObject({ torrent, batchFiles: { currentAniDBEpisode: "1" } })
    expect(appStore.get(torrentForFileSelectionAtom)).toBeUndefined()
    expect(appStore.get(torrentSearchDrawerTypeAtom)).toBeUndefined()
})

test("preselects a file if it is the only likely one", async () => {
    server.replies[TORRENT_FILES] = files.map((file) => ({ ...file, isLikely: file.index === 1 }))
    open(TorrentstreamFileSelectionDrawer)
    await userEvent.click(await screen.findByRole("button", { name: "Stream" }))
    await waitFor(() => expect(getStarts()).toMatchObject([{ fileIndex: 1 }]))
})

test("starts a torrent with a single file automatically, and only once", async () => {
    vi.useFakeTimers()
    server.replies[TORRENT_FILES] = files.slice(0, 1)
    open(TorrentstreamFileSelectionDrawer)
    await passTime(500)
    expect(getStarts()).toMatchObject([{ fileIndex: 0 }])
})

test.each([
    ["realdebrid", "7", { current: 7 }],
    ["realdebrid", "a7", undefined],
    ["torbox", "7", undefined],
])("with %s, streams the file %s and sends `batchEpisodeFiles` %o", async (provider, fileId, batchEpisodeFiles) => {
    appStore.set(serverStatusAtom, { debridSettings: { enabled: true, provider } })
    server.replies[DEBRID_FILES] = [{ ...files[0], fileId }]
    open(DebridStreamFileSelectionDrawer)
    await waitFor(() => expect(getStarts()).toMatchObject([{ fileId }]))
    if (batchEpisodeFiles) expect(getStarts()[0].batchEpisodeFiles).toMatchObject(batchEpisodeFiles)
    else expect(getStarts()[0].batchEpisodeFiles).toBeUndefined()
})
