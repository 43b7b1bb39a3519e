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
const FILE = "PATCH /library/local-file"
const FILES = "PATCH /library/local-files"
const ENTRY = "GET /library/anime-entry/21"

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

test("the lock button shows the new state immediately, and the previous one again if the request fails", async () => {
    const { press } = await showItem()
    await press("Lock the file")
    await press("Unlock the file")
    const changes = ["lock", "unlock"].map((action) => ({ paths: [localFile.path], action }))
    await waitFor(() => expect(server.getBodies(FILES)).toEqual(changes))

    server.refused.add(FILES)
    await press("Lock the file")
    await waitFor(() => expect(server.events).toContain("error: Error: refused"))
    expect(await screen.findByRole("button", { name: "Lock the file" })).toBeTruthy()
})

test('"Unmatch" removes a file from its anime, and unlocks the file for the next scan', async () => {
    const { choose } = await showItem({ localFile: { ...localFile, locked: true } })
    await choose("Unmatch")
    await waitFor(() => expect(server.events).toHaveLength(2))
    expect(server.events[0]).toMatch(FILE)
    expect(server.getBodies(FILE)).toEqual([{ ...localFile, mediaId: 0 }])
})

test("saves a correction without overwriting another device's changes", async () => {
    const { user, press, choose } = await showItem()
    await choose("Update metadata")
    const name = await screen.findByLabelText("AniDB episode")
    expect(screen.getByRole("combobox", { name: "Type" }).textContent).toContain("Main")
    await user.clear(name)
    await user.type(name, "s1 ")
    const changed = { ...localFile, locked: true, metadata: { ...metadata, episode: 14 } }
    server.replies[ENTRY] = { localFiles: [changed] }
    await press("Save")
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
    expect(server.getBodies(FILE)).toEqual([
        { ...changed, metadata: { episode: 14, aniDBEpisode: "S1", type: "main" } },
    ])
    expect(server.events.filter((event) => event.startsWith("success"))).toEqual(["success: File metadata updated"])
})

test("keeps the metadata dialog open if the file no longer exists", async () => {
    const { press, choose } = await showItem()
    await choose("Update metadata")
    server.replies[ENTRY] = { localFiles: [] }
    await press("Save")
    await waitFor(() => expect(server.events.at(-1)).toBe(`error: "4 #a.mkv" isn't where it was any more`))
    expect(screen.getByRole("dialog", { name: "Episode 4" })).toBeTruthy()
    expect(server.getBodies(FILE)).toEqual([])
    await press("Close")
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
})

test("reports that the stream URL was copied only if copying succeeded", async () => {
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
    ["a file on the Covena host", { _isCovenaEpisode: true }, ["Copy stream URL"]],
])("%s has the enabled menu items %j", async (_kind, changes, offered) => {
    const { press } = await showItem(changes)
    await press("Episode actions")
    const items = await screen.findAllByRole("menuitem")
    const usable = items.filter((item) => !item.hasAttribute("aria-disabled"))
    expect(usable.map(({ textContent }) => textContent?.trim())).toEqual(offered)
})

test("shows an episode's image, file and summary, and its details with a link to AniDB", async () => {
    const { press } = await showItem({
        episodeTitle: "The ferry",
        episodeMetadata: {
            anidbId: 88,
            image: "still.png",
            airDate: "2024-03-05",
            length: 24,
            overview: "It sinks.\nSource: a paper",
        },
        localFile: { ...localFile, name: "4 #a.mkv", parsedInfo: { original: "[Kite] 4" } },
    })
    for (const text of ["The ferry", "It sinks.", "4 #a.mkv"]) expect(document.body.textContent).toContain(text)
    expect(document.querySelector("img")?.getAttribute("src")).toBe("still.png")
    await press("Episode details")
    const dialog = await screen.findByRole("dialog")
    expect(dialog.querySelector("img")?.getAttribute("src")).toBe("still.png")
    for (const text of ["The ferry", "2024-03-05 - 24 minutes", "It sinks.", "[Kite] 4"])
        expect(dialog.textContent).toContain(text)
    expect(dialog.textContent).not.toContain("Source")
    expect(dialog.querySelector("a")?.getAttribute("href")).toMatch("https://anidb.net/episode/88")
})
