import { act, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import type { PlaylistEpisode } from "@/core/records/playlist"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { appStore } from "@/core/state/app-store"
import { queryClient } from "@/core/state/query-client"
import { serverStatusAtom } from "@/core/state/server-status"
import { playlistsModalOpenAtom, usePlaylistEditorManager } from "@/playback/playlists/use-playlist-editor-manager"
import { useDevicePlaybackSettings } from "@/playback/start/device-playback-settings"
import { chooseOption } from "@/ui/fields/choose-option"
import { moveRowUp } from "@/ui/form/move-row-up"
import { PlaylistsList } from "./playlists-list"
import { PlaylistsModal } from "./playlists-modal"

const server = createFakeServer()
const LIST = "GET /playlists"

const episode = (episodeNumber: number, more: PlaylistEpisode = {}): PlaylistEpisode => ({
    episode: { episodeNumber, displayTitle: `Episode ${episodeNumber}`, localFile: { path: `/${episodeNumber}.mkv` } },
    ...more,
})
const episodes = [episode(1), episode(2)]

async function openEditor() {
    server.replies[LIST] = [{ dbId: 1, name: "Rain", episodes }]
    renderWithServerEvents(<PlaylistsList collection={undefined} onStart={vi.fn()} />)
    await click("Edit")
}

const click = async (name: string | RegExp) => userEvent.click(await screen.findByRole("button", { name }))
const nameField = () => screen.findByRole<HTMLInputElement>("textbox", { name: "Name" })
const sent = () => server.getBodies("PATCH /playlist")

test("keeps what the user types while the playlist is being saved, but discards it when the editor closes", async () => {
    await openEditor()
    await click(/^Remove .*2$/)
    await userEvent.type(await nameField(), "y")
    server.replies[LIST] = [{ dbId: 1, name: "Rainy", episodes }]
    await click("Update")
    await userEvent.type(await nameField(), " days")
    await waitFor(() => expect(server.events).toContain("success: Playlist updated"))
    expect((await nameField()).value).toBe("Rainy days")
    expect(sent()).toMatchObject([{ name: "Rainy", episodes: [{ episode: { episodeNumber: 1 } }] }])

    await userEvent.keyboard("{Escape}")
    await click("Edit")
    expect((await nameField()).value).toBe("Rainy")
})

test("saves only changes: a new name doesn't replace the server's episodes, and new episodes don't replace the server's name and watched marks", async () => {
    await openEditor()
    await userEvent.type(await nameField(), "y")
    server.replies[LIST] = [{ dbId: 1, name: "Rain", episodes: [...episodes, episode(3, { isCompleted: true })] }]
    await click("Update")
    await waitFor(() => expect(server.events).toContain("success: Playlist updated"))
    expect(sent()).toMatchObject([{ name: "Rainy", episodes: [{}, {}, { isCompleted: true, watchType: "localfile" }] }])
    await screen.findByRole("button", { name: /^Remove .*3$/ })

    const watched = [episode(1), episode(2, { isCompleted: true }), episode(3)]
    server.replies[LIST] = [{ dbId: 1, name: "Renamed elsewhere", episodes: watched }]
    await click(/^Remove .*1$/)
    await click("Update")
    await waitFor(() => expect(sent()).toHaveLength(2))
    expect(sent()[1]).toMatchObject({
        name: "Renamed elsewhere",
        episodes: [{ episode: { episodeNumber: 2 }, isCompleted: true }, { episode: { episodeNumber: 3 } }],
    })
})

test("keeps the editor open with the user's input when another device deletes the playlist", async () => {
    await openEditor()
    await userEvent.type(await nameField(), "y")
    server.replies[LIST] = []
    await act(() => queryClient.invalidateQueries())
    await screen.findByText("No playlists")
    await click("Update")
    await waitFor(() => expect(server.events).toContain("error: This playlist doesn't exist any more"))
    expect((await nameField()).value).toBe("Rainy")
    expect(sent()).toEqual([])
})

test("reports that the library failed to load instead of showing an empty one", async () => {
    server.refused.add("GET /library/collection")
    await openEditor()
    await click("Add episodes")
    await screen.findByText("Your library could not be loaded")
})

const anime = { id: 7, title: { userPreferred: "Night Signal", english: "Night Signal" } }
const streamed = [1, 2, 3].map((number) => ({
    episode: { aniDBEpisode: `${number}`, episodeNumber: number, progressNumber: number, baseAnime: anime },
}))

/** Opens the drawer. With `mediaId`, opens it to add the second episode of this anime to a playlist. */
function openDrawer(mediaId?: number) {
    server.replies = {
        "GET /library/collection": {
            lists: [{ type: "PAUSED", entries: [{ mediaId: 7, media: anime }] }],
            stream: { anime: [{ id: 8, title: { romaji: "Ferry Stream" } }] },
        },
        "GET /playlist/episodes/7": streamed,
        "GET /playlist/episodes/8": [],
        [LIST]: [{ dbId: 1, name: "Rain", episodes }],
    }
    appStore.set(serverStatusAtom, {
        torrentstreamSettings: { enabled: true },
        debridSettings: { enabled: true, provider: "a" },
        settings: { library: { enableOnlinestream: true } },
    })
    const { socket } = renderWithServerEvents(<PlaylistsModal />)
    socket.accept()
    const { current: manager } = server.render(usePlaylistEditorManager)
    act(() => (mediaId ? manager.selectEpisodeToAddAndOpenEditor(mediaId, "2") : manager.setModalOpen(true)))
    return { socket, manager }
}

afterEach(() => {
    appStore.set(serverStatusAtom, undefined)
    appStore.set(playlistsModalOpenAtom, false)
})

test("creates a playlist from the selected episodes, in the user's order and with the selected type of stream", async () => {
    openDrawer()
    await click("Create a Playlist")
    await click("Add episodes")
    await click("Ferry Stream")
    await screen.findByText("No episodes found")
    await userEvent.keyboard("{Escape}")
    await chooseOption("List", "Paused")
    await click("Night Signal")
    await click("Select all")
    await click("Deselect all")
    await click("Select all")
    await click("Episode 1")
    await userEvent.keyboard("{Escape}")
    expect((await screen.findByTitle("Chosen episodes")).textContent).toBe("2")
    const list = screen.getByRole("button", { name: /^Night Signal/ }).closest("[data-radix-scroll-area-viewport]")
    if (list) list.scrollTop = 500
    await userEvent.type(screen.getByRole("textbox", { name: "Search" }), "stream ")
    const found = await screen.findByRole("button", { name: "Ferry Stream" })
    expect(list?.contains(found) && list.scrollTop).toBe(0)
    await userEvent.keyboard("{Escape}")

    const choose = (stream: string, index: number) =>
        userEvent.click(screen.getAllByRole("button", { name: stream })[index] as HTMLElement)
    await screen.findByRole("button", { name: "Create" })
    await choose("Online streaming", 0)
    await choose("Debrid streaming", 1)
    await moveRowUp(screen.getByRole("button", { name: /^Move .* 3$/ }))
    await click("Create")
    expect(server.events).toContain("error: Please enter a name for the playlist")
    await userEvent.type(await nameField(), "Lamps")
    await click("Create")
    await waitFor(() => expect(server.events).toContain("success: Playlist created"))
    const chosen = [
        { ...streamed[2], watchType: "debrid", isCovena: false },
        { ...streamed[1], watchType: "online", isCovena: false },
    ]
    expect(server.getBodies("POST /playlist")).toEqual([{ name: "Lamps", episodes: chosen }])

    await click("Create a Playlist")
    expect((await nameField()).value).toBe("")
    screen.getByText("No episodes yet")
})

test("adds an episode to the playlist that the user selects", async () => {
    const { manager } = openDrawer(7)
    server.refused.add("GET /playlist/episodes/7")
    await click("Add to Playlist")
    await screen.findByText("The episodes could not be loaded")
    server.refused.clear()
    await click("Retry")
    await waitFor(() => expect(server.events).toContain("info: Episode added to playlist. Not saved yet."))
    await userEvent.keyboard("{Escape}")
    await click("Update")
    const all = [{}, {}, { episode: { aniDBEpisode: "2" } }]
    await waitFor(() => expect(sent()).toMatchObject([{ dbId: 1, episodes: all }]))

    await userEvent.keyboard("{Escape}{Escape}")
    act(() => manager.setModalOpen(true))
    await screen.findByRole("button", { name: "Create a Playlist" })
})

test("closes the drawer with a warning if the anime to add isn't in the library", async () => {
    openDrawer(9)
    await waitFor(() => expect(server.events.join()).toContain("warning: This anime is not in your library"))
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
})

test.each([
    ["nativePlayer", { localFilePlaybackMethod: "nativePlayer", streamPlaybackMethod: "nativePlayer" }],
    ["default", { localFilePlaybackMethod: "transcode", streamPlaybackMethod: "default" }],
] as const)("starts a playlist with this device's player (%s), and closes the drawer", async (method, methods) => {
    const settings = server.render(useDevicePlaybackSettings)
    act(() => settings.current.setElectronPlaybackMethod(method))
    const { socket } = openDrawer()
    await screen.findByText("2 episodes")
    await click("Start Rain")
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
    const payload = { clientId: "", dbId: 1, ...methods }
    expect(socket.sent).toEqual([{ type: "playlist", payload: { type: "start-playlist", payload } }])
})

test("deletes a playlist and closes its editor", async () => {
    openDrawer()
    await click("Edit")
    await click("Delete")
    await userEvent.click(screen.getAllByRole("button", { name: "Delete" }).at(-1) as HTMLElement)
    await waitFor(() => expect(server.events).toContain('DELETE /playlist {"dbId":1}'))
    await waitFor(() => expect(screen.queryByText("Edit playlist")).toBeNull())
})
