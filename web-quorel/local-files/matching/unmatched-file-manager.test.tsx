import { act, fireEvent, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { Provider } from "jotai"
import { beforeEach, expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { appStore } from "@/core/state/app-store"
import { tovCommandInputAtom, tovCommandOpenAtom } from "@/core/state/tov-command"
import { mediaSelectionRequestAtom, selectedAnimeAtom } from "@/core/state/tov-command-media-selection"
import { unmatchedFileManagerOpenAtom } from "./manager-state"
import { UnmatchedFileManager } from "./unmatched-file-manager"

const server = createFakeServer()

beforeEach(() => {
    server.replies["GET /extensions/list/custom-source"] = []
    appStore.set(unmatchedFileManagerOpenAtom, true)
})

const folder = (dir: string, ...episodes: string[]) => ({
    dir,
    localFiles: episodes.map((episode) => ({
        path: `${dir}/${episode || "extra"}.mkv`,
        parsedInfo: { episode },
        parsedFolderInfo: [{ title: `Title of ${dir}` }],
    })),
})
type Group = ReturnType<typeof folder>

const manager = (...unmatchedGroups: Group[]) => (
    <Provider store={appStore}>
        <UnmatchedFileManager unmatchedGroups={unmatchedGroups} />
    </Provider>
)

const click = (role: string, name: string | RegExp) => fireEvent.click(screen.getByRole(role, { name }))
const idField = () => screen.getByLabelText<HTMLInputElement>("AniList ID")
const ticks = () =>
    screen.getAllByRole("checkbox").map((box) => [box.textContent || box.getAttribute("aria-checked")].join())
const isOpen = () => appStore.get(unmatchedFileManagerOpenAtom)
const changes = () => server.events.filter((event) => !event.startsWith("GET"))

test("matches a folder's files to the ID that the user types, and keeps the displayed folder when the list changes", async () => {
    const [a, b, c] = [folder("/a", "1"), folder("/b", "1"), folder("/c", "10", "2", "")]
    const page = await renderOnTestPage(manager(a, b, c))
    click("button", "Next")
    click("button", "Next")
    expect(screen.getAllByText(/\.mkv$/).map((name) => name.textContent)).toEqual(["2.mkv", "10.mkv", "extra.mkv"])
    click("checkbox", "extra.mkv")
    await userEvent.type(idField(), "12345")

    page.rerender(manager(b, folder("/c", "10", "2", "", "11")))
    screen.getByText("2 / 2")
    expect(idField().value).toBe("12345")
    click("button", "Match selection")
    await waitFor(() => expect(changes()).toHaveLength(2))
    expect(changes()).toEqual([
        'POST /library/anime-entry/manual-match {"paths":["/c/2.mkv","/c/10.mkv"],"mediaId":12345}',
        "success: Files matched",
    ])

    await screen.findByText("1 / 2")
    expect(idField().value).toBe("")
    expect(ticks()).toEqual(["true", "true"])
    expect(isOpen()).toBe(true)
})

test("keeps the selection if the server rejects the change, and closes the drawer once the only folder is done", async () => {
    await renderOnTestPage(manager(folder("/a", "1", "2")))
    expect(screen.queryByText("1 / 1")).toBeNull()
    click("button", "Match selection")
    click("checkbox", "Select all files")
    click("button", "Ignore selection")
    click("checkbox", "2.mkv")
    server.refused.add("PATCH /library/local-files")
    click("button", "Ignore selection")
    const request = 'PATCH /library/local-files {"paths":["/a/2.mkv"],"action":"ignore"}'
    await waitFor(() => expect(changes()).toEqual([request, "error: Error: refused"]))
    expect(ticks()).toEqual(["mixed", "false", "true"])

    server.refused.clear()
    click("button", "Ignore selection")
    await waitFor(() => expect(isOpen()).toBe(false))
    expect(changes().slice(2)).toEqual([request, "success: Files ignored"])
})

test("takes the ID from a suggestion or from the palette's search", async () => {
    const suggestions = "POST /library/anime-entry/suggestions"
    server.replies[suggestions] = []
    await renderOnTestPage(manager(folder("/a", "1")))
    click("button", "Fetch suggestions")
    await waitFor(() => expect(server.events).toContain("warning: No suggestions found, try searching manually"))

    server.replies[suggestions] = [{ id: 7, startDate: { month: 4 } }]
    click("button", "Fetch suggestions")
    fireEvent.click(await screen.findByRole("radio", { name: /N\/A.*Aired: -/ }))
    expect(idField().value).toBe("7")
    expect(screen.getByRole("link", { name: "Open on AniList" }).getAttribute("href")).toMatch(/\/anime\/7$/)

    click("button", "Search on AniList")
    expect([appStore.get(mediaSelectionRequestAtom), appStore.get(tovCommandOpenAtom)]).toEqual(["anime", true])
    await waitFor(() => expect(appStore.get(tovCommandInputAtom)).toBe("/search Title of /a"))
    act(() => appStore.set(selectedAnimeAtom, { id: 21 }))
    expect(idField().value).toBe("21")
    expect([appStore.get(mediaSelectionRequestAtom), appStore.get(tovCommandOpenAtom)]).toEqual([null, false])
})

test("closes the drawer when no folder is left, and when its page unmounts", async () => {
    const page = await renderOnTestPage(manager(folder("/a", "1")))
    page.rerender(manager())
    expect(isOpen()).toBe(false)

    page.rerender(manager(folder("/a", "1")))
    act(() => appStore.set(unmatchedFileManagerOpenAtom, true))
    page.unmount()
    expect(isOpen()).toBe(false)
})
