import { act, screen, waitFor, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { AutoDownloaderRule } from "@/core/records/auto-downloader"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { anilistAnimeMediaListAtom } from "@/core/state/anilist-anime-collection"
import { appStore } from "@/core/state/app-store"
import { libraryCollectionAtom } from "@/core/state/library-collection"
import { serverStatusAtom } from "@/core/state/server-status"
import { chooseOption } from "@/ui/fields/choose-option"
import { AutoDownloaderRuleForm } from "./auto-downloader-rule-form"
import { autoDownloaderMediaFilterAtom } from "./media-filter"

const server = createFakeServer()
const user = userEvent.setup()

const ended: AnimeMedia = { id: 1, status: "FINISHED", title: { userPreferred: "An Old Lamp", romaji: "Furui Ranpu" } }
const airing: AnimeMedia = {
    id: 2,
    status: "RELEASING",
    title: { userPreferred: "Sky: Part 2. Final!", romaji: "Sora 2" },
}
const upcoming: AnimeMedia = { id: 3, status: "NOT_YET_RELEASED", title: { userPreferred: "Bells", romaji: "Kane" } }

beforeEach(() => {
    Object.assign(server.replies, {
        "GET /auto-downloader/profiles": [{ dbId: 7, name: "Good picture" }],
        "GET /extensions/list/anime-torrent-provider": [],
        "POST /directory-selector": { exists: true },
    })
    appStore.set(anilistAnimeMediaListAtom, [ended, airing, upcoming])
    appStore.set(autoDownloaderMediaFilterAtom, "airing-upcoming")
    appStore.set(serverStatusAtom, { settings: { library: { libraryPath: "/anime" } } })
})

afterEach(() => {
    appStore.set(anilistAnimeMediaListAtom, undefined)
    appStore.set(libraryCollectionAtom, undefined)
    appStore.set(serverStatusAtom, undefined)
})

const setSharedPath = (mediaId: number, sharedPath: string) =>
    act(() => appStore.set(libraryCollectionAtom, { lists: [{ entries: [{ mediaId, libraryData: { sharedPath } }] }] }))
const field = (name: string) => screen.getByRole<HTMLInputElement>("textbox", { name })
const texts = () => [field("Comparison title").value, field("Destination").value]
const click = (name: string) => user.click(screen.getByRole("button", { name }))
const picker = () => screen.getByRole("combobox", { name: "Anime" })
const sentRules = () =>
    server.events
        .filter((event) => event.includes("/auto-downloader/rule {"))
        .map((event): AutoDownloaderRule => JSON.parse(event.slice(event.indexOf("{"))).rule)

async function write(name: string, text: string) {
    await user.clear(field(name))
    await user.type(field(name), text)
    await user.tab()
}

async function pick(title: string) {
    await user.click(picker())
    await user.click(screen.getByRole("option", { name: new RegExp(title) }))
}

test("suggests a title and folder, keeps the user's changes to them, and replaces both when another anime is selected", async () => {
    renderWithServerEvents(<AutoDownloaderRuleForm type="create" />)
    expect(texts()).toEqual(["Sora 2", "/anime/Sky Part 2 Final"])
    setSharedPath(2, "/anime/Sky")
    expect(texts()).toEqual(["Sora 2", "/anime/Sky"])

    await write("Comparison title", "Sky")
    await write("Destination", "/mine")
    setSharedPath(2, "/anime/Sky 2")
    expect(texts()).toEqual(["Sky", "/mine"])

    await pick("Bells")
    expect(texts()).toEqual(["Kane", "/anime/Bells"])
    // Selecting "Bells" again deselects it. The form then selects the first anime in the user's lists that matches the
    // filter.
    await pick("Bells")
    expect(texts()).toEqual(["Sora 2", "/anime/Sky 2"])
})

test("keeps the filter button if no anime matches the filter, and keeps the selected anime when the filter changes", async () => {
    appStore.set(anilistAnimeMediaListAtom, [ended])
    renderWithServerEvents(<AutoDownloaderRuleForm type="create" />)
    screen.getByText("Media is not in your library")
    await click("Showing airing & upcoming")
    expect(picker().textContent).toContain("An Old Lamp")
    screen.getByText("No longer airing")
    await click("Showing all")
    expect(picker().textContent).toContain("An Old Lamp")
    screen.getByRole("button", { name: "Showing airing only" })
})

test("lets the user undo the choice to select episodes after changing to a movie", async () => {
    appStore.set(anilistAnimeMediaListAtom, [airing, { ...upcoming, format: "MOVIE" }])
    renderWithServerEvents(<AutoDownloaderRuleForm type="create" />)
    const isGrayedOut = () => screen.getByRole("region", { name: "Episodes" }).matches(".pointer-events-none")
    await user.click(screen.getByRole("radio", { name: /^Select/ }))
    await pick("Bells")
    expect(isGrayedOut()).toBe(false)
    await user.click(screen.getByRole("radio", { name: /^Recent/ }))
    expect(isGrayedOut()).toBe(true)
})

test("rejects a rule with missing values, and creates a complete one", async () => {
    const onRuleCreated = vi.fn()
    renderWithServerEvents(<AutoDownloaderRuleForm type="create" mediaId={2} onRuleCreatedOrDeleted={onRuleCreated} />)
    expect(screen.queryByRole("combobox", { name: "Anime" })).toBeNull()

    await user.clear(field("Comparison title"))
    await click("Create")
    await user.type(field("Comparison title"), "Sky")
    await user.click(screen.getByRole("radio", { name: /^Select/ }))
    await click("Create")
    expect(server.events.filter((event) => event.startsWith("error"))).toEqual([
        "error: An error occurred, verify the fields.",
        "error: You must specify at least one episode number",
    ])

    await user.click(screen.getByRole("radio", { name: /^Recent/ }))
    await chooseOption("Select a profile", "Good picture")
    await click("Create")
    await waitFor(() => expect(onRuleCreated).toHaveBeenCalledOnce())
    expect(sentRules()).toEqual([
        {
            dbId: 0,
            enabled: true,
            mediaId: 2,
            comparisonTitle: "Sky",
            titleComparisonType: "likely",
            episodeType: "recent",
            episodeNumbers: [],
            customEpisodeNumberAbsoluteOffset: 0,
            destination: "/anime/Sky Part 2 Final",
            releaseGroups: [],
            resolutions: [],
            additionalTerms: [],
            excludeTerms: [],
            minSeeders: 0,
            minSize: "",
            maxSize: "",
            providers: [],
            profileId: 7,
        },
    ])
})

test("keeps a stored rule's values regardless of the filter, and shows its simulation results", async () => {
    const rule = { dbId: 5, mediaId: 1, enabled: false, comparisonTitle: "Lamp", destination: "/old", minSeeders: 3 }
    server.replies["POST /auto-downloader/run/simulation"] = { found: 2 }
    server.replies["GET /auto-downloader/rules"] = [rule]
    setSharedPath(1, "/elsewhere")
    renderWithServerEvents(<AutoDownloaderRuleForm type="edit" rule={rule} />)
    expect(texts()).toEqual(["Lamp", "/old"])
    const [disabledPicker] = screen.getAllByRole("combobox")
    expect(disabledPicker).toMatchObject({ disabled: true, textContent: expect.stringContaining("An Old Lamp") })

    await click("Update")
    await waitFor(() => expect(server.events).toContain("success: Rule updated"))
    expect(sentRules()).toMatchObject([rule])
    expect(sentRules()[0]).not.toHaveProperty("profileId")

    await click("Run simulation")
    expect((await screen.findByRole("dialog", { name: "Result" })).textContent).toContain('"found": 2')
    expect(server.events).toContain('POST /auto-downloader/run/simulation {"ruleIds":[5]}')
})

test("lets the user remove an uninstalled provider from a rule", async () => {
    const rule = { dbId: 5, mediaId: 2, comparisonTitle: "Sky", destination: "/old", providers: ["harbor"] }
    server.replies["GET /auto-downloader/rules"] = [rule]
    renderWithServerEvents(<AutoDownloaderRuleForm type="edit" rule={rule} />)
    await screen.findByText("harbor (unavailable)")
    await chooseOption("Select providers", "harbor (unavailable)")
    await click("Update")
    await waitFor(() => expect(sentRules()).toMatchObject([{ ...rule, providers: [] }]))
})

test("offers only the deletion of a rule whose anime isn't in the user's lists, and removes the loading overlay if the server rejects the deletion", async () => {
    server.refused.add("DELETE /auto-downloader/rule/5")
    renderWithServerEvents(<AutoDownloaderRuleForm type="edit" rule={{ dbId: 5, mediaId: 99 }} />)
    screen.getByText("Media is not in your library")
    expect(screen.queryByRole("button", { name: "Update" })).toBeNull()
    await click("Delete")
    await user.click(within(screen.getByRole("dialog")).getByRole("button", { name: "Delete" }))
    await waitFor(() => expect(server.events).toContain("DELETE /auto-downloader/rule/5"))
    await waitFor(() => expect(document.querySelector(".UI-LoadingOverlay__overlay")).toBeNull())
})
