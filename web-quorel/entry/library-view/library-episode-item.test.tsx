import { screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { copyToClipboard } from "@/core/browser/clipboard"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import { LibraryEpisodeItem } from "./library-episode-item"

vi.mock("@/core/browser/clipboard", () => ({ copyToClipboard: vi.fn() }))

const server = createFakeServer()
const REQUEST = "PATCH /library/local-file"

const metadata = { episode: 4, aniDBEpisode: "4", type: "main" } as const
const localFile = { path: "/anime/4 #a.mkv", metadata, locked: false, ignored: false, mediaId: 21 }
const episode: AnimeEntryEpisode = { displayTitle: "Episode 4", type: "main", localFile, fileMetadata: metadata }

async function showItem(changes: AnimeEntryEpisode = {}) {
    await renderOnTestPage(<LibraryEpisodeItem episode={{ ...episode, ...changes }} media={{ id: 21 }} />)
    const user = userEvent.setup()
    return {
        user,
        press: async (name: string) => user.click(await screen.findByRole("button", { name })),
        choose: async (name: string) => {
            await user.click(screen.getByRole("button", { name: "Episode actions" }))
            await user.click(await screen.findByRole("menuitem", { name }))
        },
    }
}

const sent = () =>
    server.events.filter((event) => event.startsWith(REQUEST)).map((event) => JSON.parse(event.slice(REQUEST.length)))

test("a file is locked, and taken from its anime", async () => {
    const { press, choose } = await showItem()
    await press("Lock the file")
    await waitFor(() => expect(sent()).toEqual([{ ...localFile, locked: true }]))
    await choose("Unmatch")
    await waitFor(() => expect(sent()[1]).toEqual({ ...localFile, mediaId: 0 }))
})

test("a correction that the server refuses stays open, and is saved in upper case", async () => {
    const { user, press, choose } = await showItem()
    await choose("Update metadata")
    const name = await screen.findByLabelText("AniDB episode")
    await user.clear(name)
    await user.type(name, "s1")
    server.refused.add(REQUEST)
    await press("Save")
    await waitFor(() => expect(server.events).toContain("error: Error: refused"))
    expect(screen.getByRole("dialog", { name: "Episode 4" })).toBeTruthy()

    server.refused.clear()
    await press("Save")
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
    expect(sent()[1]).toEqual({ ...localFile, metadata: { ...metadata, aniDBEpisode: "S1" } })
    expect(server.events.filter((event) => event.startsWith("success"))).toEqual([
        "success: File metadata updated",
        "success: Metadata saved",
    ])
})

test("the address of the stream is said to be copied only when it was", async () => {
    const { choose } = await showItem()
    vi.mocked(copyToClipboard).mockRejectedValueOnce(new Error("not allowed"))
    await choose("Copy stream URL")
    await waitFor(() => expect(server.events).toEqual(["error: The stream URL could not be copied"]))
    await choose("Copy stream URL")
    await waitFor(() => expect(server.events[1]).toBe("info: Stream URL copied"))
    const address = "http://127.0.0.1:43211/api/v1/mediastream/file?path=%2Fanime%2F4%20%23a.mkv"
    expect(vi.mocked(copyToClipboard).mock.lastCall).toEqual([address])
})

test.each<[string, AnimeEntryEpisode, string[]]>([
    ["an episode without a file", { localFile: null }, []],
    ["a file of the Covena host", { _isCovenaEpisode: true }, ["Copy stream URL"]],
])("%s offers %j", async (_kind, changes, offered) => {
    const { press } = await showItem(changes)
    await press("Episode actions")
    const items = await screen.findAllByRole("menuitem")
    const usable = items.filter((item) => !item.hasAttribute("aria-disabled"))
    expect(usable.map(({ textContent }) => textContent?.trim())).toEqual(offered)
})
