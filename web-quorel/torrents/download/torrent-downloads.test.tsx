/*
 * Renders the confirmation dialog and the file selection drawer together against a fake server,
 * and checks the buttons, the request bodies and the state left behind. Each test starts with
 * `confirm`, which fills `appStore` and opens the dialog, then acts as the user or the server
 * would. Results are read from the recorded requests, the atoms and the mocked router. Because the
 * store and `push` are shared by all tests here, the hooks below reset part of them.
 */
import { act, fireEvent, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { useAtom } from "jotai"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import type { AnimeEntry } from "@/core/records/anime-entry"
import type { AnimeTorrent } from "@/core/records/torrent"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { clientIdAtom } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { toggleTorrent } from "../search/toggle-torrent"
import {
    selectedTorrentsAtom,
    torrentConfirmationModalOpenAtom,
    torrentFileSelectionDownloadAtom,
    torrentSearchDrawerTypeAtom,
} from "../torrent-search-state"
import { TorrentConfirmationModal } from "./torrent-confirmation-modal"
import { TorrentFileSelectionDownloadDrawer } from "./torrent-file-selection-download-drawer"

const push = vi.fn()
// Vitest hoists this call above the imports. That works because the factory reads `push` only when
// a component calls the function that `useRouter` returns its value from, long after the constant
// has been set.
vi.mock("@/core/navigation/router", () => ({ useRouter: () => ({ push }) }))

const server = createFakeServer()
/**
 * Routes are written as method and path, the form in which the fake server looks up recorded
 * bodies, canned replies and refusals.
 */
const FILES = "POST /torrent-client/get-files"
const DOWNLOAD = "POST /torrent-client/download"
const SAVE = "POST /download-torrent-file"
const DEBRID = "POST /debrid/torrents"

const batch: AnimeTorrent = {
    provider: "x",
    infoHash: "a",
    name: "Lamp 01-12",
    isBatch: true,
    downloadUrl: "https://x.example/a",
}
const single: AnimeTorrent = { infoHash: "b", name: "Lamp 09", downloadUrl: "https://x.example/b" }
const media = { id: 21, format: "TV", status: "FINISHED", episodes: 12, title: { romaji: "Lamp" } } as const
/**
 * Builds an entry whose missing episodes are exactly the given numbers. How many there are
 * matters, too, since `media` has 12 episodes: 12 missing ones mean that the library has none.
 */
const missing = (...numbers: number[]): AnimeEntry => ({
    mediaId: 21,
    media,
    downloadInfo: { episodesToDownload: numbers.map((episodeNumber) => ({ episodeNumber })) },
})

beforeEach(() => {
    push.mockClear()
    appStore.set(clientIdAtom, "me")
    // A successful download sets this atom to undefined, so without the reset `isSearchOpen` would
    // start out false in the next test.
    appStore.set(torrentSearchDrawerTypeAtom, "download")
})

afterEach(() => appStore.set(serverStatusAtom, undefined))

/**
 * Both dialogs are needed because "Choose files to download" hands over from one to the other
 * through an atom. The selection lives in the store, so the toggle callback has to write it there.
 */
function Downloads({ entry }: { entry: AnimeEntry }) {
    const [, setSelected] = useAtom(selectedTorrentsAtom)
    return (
        <>
            <TorrentConfirmationModal
                onToggleTorrent={(torrent) => setSelected((selected) => toggleTorrent(selected, torrent, "download"))}
                media={entry.media ?? {}}
                entry={entry}
            />
            <TorrentFileSelectionDownloadDrawer entry={entry} />
        </>
    )
}

interface Situation {
    torrents?: AnimeTorrent[]
    entry?: AnimeEntry
    client?: "tovarin" | "none"
    debrid?: { enabled: boolean; provider?: string }
}

/**
 * The settings and the selection are in the store before the first render, and the dialog opens
 * afterwards. `act` flushes that update, so callers can query the buttons immediately.
 */
function confirm({ torrents = [batch], entry = missing(9, 10, 11, 12), client = "tovarin", debrid }: Situation = {}) {
    appStore.set(serverStatusAtom, {
        settings: { library: { libraryPath: "/media" }, torrent: { defaultTorrentClient: client } },
        debridSettings: debrid,
    })
    appStore.set(selectedTorrentsAtom, torrents)
    const view = renderWithServerEvents(<Downloads entry={entry} />)
    act(() => appStore.set(torrentConfirmationModalOpenAtom, true))
    return view
}

/**
 * Lists the download buttons in document order, with " (off)" after a disabled one, so that a
 * single comparison covers presence, order and state. The anchored pattern leaves out others, such
 * as "Remove Lamp 09".
 */
const getButtons = () =>
    screen
        .getAllByRole<HTMLButtonElement>("button", { name: /^(Download|Choose files)/ })
        .map(({ textContent, disabled }) => `${textContent}${disabled ? " (off)" : ""}`)
const click = async (name: string | RegExp) => userEvent.click(await screen.findByRole("button", { name }))
const isSearchOpen = () => appStore.get(torrentSearchDrawerTypeAtom) !== undefined

const FILE = "Download '.torrent' files"
const CHOOSE = "Choose files to download"
const MISSING = "Download missing episodes"

// `Array(12).keys()` yields 0 to 11, so that row has as many missing episodes as the anime has
// episodes, and a choice between missing and all would be pointless. A debrid service replaces the
// other buttons only if it has a provider; without one, just the label of the client button
// changes.
test.each<[string, Situation, string[]]>([
    ["a batch with some episodes in the library", {}, [FILE, CHOOSE, MISSING, "Download all"]],
    [
        "a batch without any episodes in the library",
        { entry: missing(...Array(12).keys()) },
        [FILE, CHOOSE, "Download"],
    ],
    ["two torrents", { torrents: [batch, single] }, [FILE, "Download"]],
    ["a torrent without a '.torrent' URL", { torrents: [{ infoHash: "c" }] }, [CHOOSE, "Download"]],
    ["no torrent client", { torrents: [single], client: "none" }, [FILE, CHOOSE, "Download (off)"]],
    [
        "a debrid service without a provider",
        { torrents: [single], debrid: { enabled: true } },
        [FILE, CHOOSE, "Download with torrent client"],
    ],
    ["a debrid service", { debrid: { enabled: true, provider: "torbox" } }, ["Download with Debrid service"]],
])("shows the right buttons for %s", (_, situation, buttons) => {
    confirm(situation)
    expect(getButtons()).toEqual(buttons)
})

test("downloads only the missing episodes of a batch, and opens the torrent list", async () => {
    confirm()
    await click(MISSING)
    // `push` is the last step of closing the search, so once it has been called, the atoms are up
    // to date and can be read without waiting.
    await waitFor(() => expect(push).toHaveBeenCalledExactlyOnceWith("/torrent-list"))
    expect(server.getBodies(DOWNLOAD)).toEqual([
        {
            torrents: [batch],
            destination: "/media/Lamp",
            smartSelect: { enabled: true, missingEpisodeNumbers: [9, 10, 11, 12] },
            media,
        },
    ])
    expect(isSearchOpen()).toBe(false)
})

test("keeps the dialog open if the server rejects the download", async () => {
    server.refused.add(DEBRID)
    confirm({ debrid: { enabled: true, provider: "torbox" } })
    await click("Download with Debrid service")
    await waitFor(() => expect(server.getBodies(DEBRID)).toHaveLength(1))
    // The label without " (off)" shows that the refused request has settled. Checking earlier
    // would prove nothing, as the search also stays open while a request is pending.
    await waitFor(() => expect(getButtons()).toEqual(["Download with Debrid service"]))
    expect(isSearchOpen()).toBe(true)
    expect(push).not.toHaveBeenCalled()
})

// Each row changes one of the two things that `endSearch` compares: the open flag or the identity
// of the selected array. In the second row, the new array [batch, single] loses the downloaded
// `batch`, which leaves [single].
test.each([
    ["closed the dialog", () => appStore.set(torrentConfirmationModalOpenAtom, false), []],
    ["selected another torrent", () => appStore.set(selectedTorrentsAtom, [batch, single]), [single]],
])(
    "keeps the search open if the user has %s before the server responds, and deselects the downloaded torrent",
    async (_, goOn, selected) => {
        confirm({ debrid: { enabled: true, provider: "torbox" } })
        // `fireEvent` is synchronous, so `goOn` runs before the response can be handled. Awaiting
        // the `click` helper could let the response in first.
        fireEvent.click(screen.getByRole("button", { name: "Download with Debrid service" }))
        act(goOn)
        await waitFor(() => expect(server.events.some((event) => event.startsWith("success"))).toBe(true))
        await waitFor(() => expect(appStore.get(selectedTorrentsAtom)).toEqual(selected))
        expect(isSearchOpen()).toBe(true)
        expect(push).not.toHaveBeenCalled()
    },
)

test("closes the dialog when no torrent is selected, and reopens it when one is selected again", async () => {
    confirm({ torrents: [single] })
    await click("Remove Lamp 09")
    await waitFor(() => expect(document.querySelector("[role=dialog][data-state=open]")).toBeNull())
    // Only the selection changes here, not the open flag, so selecting a torrent must be enough to
    // bring the dialog back.
    act(() => appStore.set(selectedTorrentsAtom, [batch]))
    expect(getButtons()).toContain("Download all")
})

test("sends back a verification code only after its own request for '.torrent' files, and only once", async () => {
    let answerRequest = (_: Response) => {}
    const { push: pushEvent } = confirm({ torrents: [batch, single] })
    // Nothing has been saved yet, so `mayBeAsked` is still false and the code must be ignored.
    await pushEvent("download-torrent-file-permission-check", "foreign")
    expect(server.events.join()).not.toContain("CODE:")

    const fakeFetch = fetch
    vi.stubGlobal("fetch", (url: string, request: RequestInit) => {
        // Holds back only the first request, which carries the plain client ID. The confirmation
        // has "CODE:12$ 3" in that place and passes through to the fake server.
        if (!String(request.body).includes('"clientId":"me"')) return fakeFetch(url, request)
        return new Promise<Response>((resolve) => {
            answerRequest = resolve
        })
    })
    await click(FILE)
    expect(getButtons()).toContain("Download (off)")
    await pushEvent("download-torrent-file-permission-check", "12$ 3")
    // The first code has used up the one permitted answer, so this one must not cause another
    // request.
    await pushEvent("download-torrent-file-permission-check", "foreign")
    await waitFor(() => expect(isSearchOpen()).toBe(false))
    // The held request never reaches the fake server, which is why only the confirmation is
    // recorded.
    expect(server.getBodies(SAVE)).toEqual([
        {
            download_urls: ["https://x.example/a", "https://x.example/b"],
            destination: "/media/Lamp",
            media,
            clientId: "CODE:12$ 3",
        },
    ])
    answerRequest(Response.json({ data: true }))
    expect(push).not.toHaveBeenCalled()
})

test("downloads only the selected files", async () => {
    server.replies[FILES] = ["Lamp/1.mkv", "Lamp/2.mkv", "Lamp/3.mkv"]
    confirm()
    await click(CHOOSE)
    await click(/^1\.mkv/)
    await click(/^3\.mkv/)
    expect(screen.getByText("2 of 3 files selected")).toBeDefined()
    await click("Download selected files")
    await waitFor(() => expect(push).toHaveBeenCalledExactlyOnceWith("/torrent-list"))
    // Files 1 and 3 were selected, so the request names the remaining one by its zero-based index:
    // "Lamp/2.mkv" is 1.
    expect(server.getBodies(DOWNLOAD)).toMatchObject([
        { destination: "/media/Lamp", smartSelect: { enabled: false }, deselect: { enabled: true, indices: [1] } },
    ])
    expect(appStore.get(torrentFileSelectionDownloadAtom)).toBeUndefined()
    expect(appStore.get(torrentConfirmationModalOpenAtom)).toBe(false)
    expect(isSearchOpen()).toBe(false)
})
