import { screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { useGetPlaylists } from "@/core/api/playlist"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { PlaylistEditorModal } from "./playlist-editor-modal"

const server = createFakeServer()
const LIST = "GET /playlists"
const episodes = [{ episode: { displayTitle: "Episode 1", localFile: { path: "/1.mkv" } }, watchType: "localfile" }]

function StoredPlaylist() {
    const [playlist] = useGetPlaylists().data ?? []
    return playlist ? (
        <PlaylistEditorModal collection={undefined} playlist={playlist} trigger={<button type="button">Edit</button>} />
    ) : null
}

const name = () => screen.findByRole<HTMLInputElement>("textbox", { name: "Name" })

test("a saved playlist leaves alone what was typed meanwhile, and is there when the editor opens again", async () => {
    server.replies[LIST] = [{ dbId: 1, name: "Rain", episodes }]
    renderWithServerEvents(<StoredPlaylist />)
    await userEvent.click(await screen.findByRole("button", { name: "Edit" }))
    await userEvent.type(await name(), "y")
    server.replies[LIST] = [{ dbId: 1, name: "Rainy", episodes }]
    await userEvent.click(screen.getByRole("button", { name: "Update" }))
    await userEvent.type(await name(), " days")
    await waitFor(() => expect(server.events).toContain("success: Playlist updated"))
    expect((await name()).value).toBe("Rainy days")

    await userEvent.keyboard("{Escape}")
    await userEvent.click(await screen.findByRole("button", { name: "Edit" }))
    expect((await name()).value).toBe("Rainy")
})
