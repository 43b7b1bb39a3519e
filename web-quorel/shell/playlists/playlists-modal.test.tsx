import { act, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import type { PlaylistEpisode } from "@/core/records/playlist"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { queryClient } from "@/core/state/query-client"
import { PlaylistsList } from "./playlists-list"

const server = createFakeServer()
const LIST = "GET /playlists"
const UPDATE = "PATCH /playlist "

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
const sent = () =>
    server.events.filter((event) => event.startsWith(UPDATE)).map((event) => JSON.parse(event.slice(UPDATE.length)))

test("keeps what the user types while the playlist is being saved, but discards it when the editor closes", async () => {
    await openEditor()
    await userEvent.type(await nameField(), "y")
    server.replies[LIST] = [{ dbId: 1, name: "Rainy", episodes }]
    await click("Update")
    await userEvent.type(await nameField(), " days")
    await waitFor(() => expect(server.events).toContain("success: Playlist updated"))
    expect((await nameField()).value).toBe("Rainy days")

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
