import { screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { Provider } from "jotai"
import { beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { anilistAnimeMediaListAtom, anilistListDataByMediaIdAtom } from "@/core/state/anilist-anime-collection"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { autoDownloaderMediaFilterAtom } from "../rule-form/media-filter"
import { AutoDownloaderBatchRuleForm } from "./auto-downloader-batch-rule-form"

const server = createFakeServer()
const user = userEvent.setup()
const onRuleCreated = vi.fn()
const RULES = "GET /auto-downloader/rules"

const media = (id: number, userPreferred: string, status: "RELEASING" | "FINISHED" | "NOT_YET_RELEASED") => ({
    id,
    status,
    title: { userPreferred },
})
const KITES = media(1, "Kites: Part 2!", "RELEASING")
const ENDED = media(2, "Old Tides", "FINISHED")

beforeEach(() => {
    onRuleCreated.mockClear()
    vi.stubGlobal(
        "IntersectionObserver",
        class {
            constructor(private readonly callback: (changes: object[]) => void) {}
            observe() {
                this.callback([{ isIntersecting: true }])
            }
            disconnect() {}
        },
    )
    server.replies[RULES] = null
    server.replies["GET /auto-downloader/profiles"] = [{ dbId: 7, name: "Small" }]
    server.replies["GET /extensions/list/anime-torrent-provider"] = []
    appStore.set(autoDownloaderMediaFilterAtom, "airing")
    // KITES is listed twice, because an anime can be in two lists.
    appStore.set(anilistAnimeMediaListAtom, [KITES, ENDED, KITES, media(3, "Soon", "NOT_YET_RELEASED")])
    appStore.set(anilistListDataByMediaIdAtom, { 1: { status: "CURRENT" }, 2: { status: "CURRENT" } })
    appStore.set(serverStatusAtom, { settings: { library: { libraryPath: "/anime" } } })
})

const renderForm = () =>
    renderOnTestPage(
        <Provider store={appStore}>
            <AutoDownloaderBatchRuleForm onRuleCreated={onRuleCreated} />
        </Provider>,
    )
const click = async (name: string) => user.click(await screen.findByRole("button", { name }))
const values = (label: string) => screen.queryAllByLabelText<HTMLInputElement>(label).map((input) => input.value)
const CREATION = "POST /auto-downloader/rule"
const createdRules = () => server.getBodies(CREATION).map(({ rule }) => rule)

test("creates a rule for each anime that the user is watching, and skips entries without an anime", async () => {
    await renderForm()
    await click("All Currently Watching")
    expect(values("Destination")).toEqual(["/anime/Kites Part 2", "/anime/Old Tides"])
    expect(appStore.get(autoDownloaderMediaFilterAtom)).toBe("all")
    expect(screen.queryByRole("button", { name: "All Upcoming" })).toBeNull()

    await click("Add an anime")
    await click("1080p")
    await click("Create")
    expect(onRuleCreated).not.toHaveBeenCalled()
    await waitFor(() => expect(onRuleCreated).toHaveBeenCalledOnce())
    expect(createdRules()).toHaveLength(2)
    expect(createdRules()[0]).toEqual({
        dbId: 0,
        enabled: true,
        mediaId: 1,
        comparisonTitle: "Kites Part 2",
        destination: "/anime/Kites Part 2",
        titleComparisonType: "likely",
        episodeType: "recent",
        releaseGroups: [],
        resolutions: ["1080p"],
        additionalTerms: [],
        excludeTerms: [],
        providers: [],
        minSeeders: 0,
        minSize: "",
        maxSize: "",
    })
})

test("if the server rejects some rules, leaves only their anime in the form, and stays open until they are created", async () => {
    await renderForm()
    await click("All Currently Watching")
    await click("Add an anime")
    Object.defineProperty(server.replies, CREATION, {
        get: () => (createdRules().at(-1).mediaId === 2 ? new Response("{}", { status: 500 }) : "done"),
        configurable: true,
    })
    const scrollIntoView = vi.spyOn(Element.prototype, "scrollIntoView")
    await click("Create")
    await waitFor(() => expect(values("Comparison title")).toEqual(["Old Tides"]))
    expect(onRuleCreated).not.toHaveBeenCalled()
    expect(server.events.filter((event) => /^(error|success)/.test(event))).toEqual([
        "error: Unknown error",
        "success: 1 rule created",
    ])
    expect(scrollIntoView.mock.contexts).toEqual([screen.getByRole("region", { name: "Anime" })])

    Object.defineProperty(server.replies, CREATION, { value: "done" })
    server.events = []
    await click("Add an anime")
    await user.click(screen.getAllByRole("combobox")[1] as HTMLElement)
    await user.click(await screen.findByRole("option", { name: /Soon/ }))
    await user.type(screen.getAllByLabelText("Comparison title")[0] as HTMLElement, " 2")
    await click("Create")
    await waitFor(() => expect(onRuleCreated).toHaveBeenCalledOnce())
    expect(createdRules().map(({ comparisonTitle }) => comparisonTitle)).toEqual(["Old Tides 2", "Soon"])
    expect(server.events).toContain("success: 2 rules created")
})

test("shows an error instead of the form if the existing rules failed to load", async () => {
    server.refused.add(RULES)
    await renderForm()
    await screen.findByText("The rules could not be loaded")
    expect(screen.queryByRole("button", { name: "All Currently Watching" })).toBeNull()
    server.refused.clear()
    await click("Retry")
    await screen.findByRole("button", { name: "All Currently Watching" })
})

test('skips anime that already have a rule, and shows the "All …" buttons again when no anime is left', async () => {
    server.replies[RULES] = [{ mediaId: 1 }]
    await renderForm()
    await click("All Currently Watching")
    expect(values("Comparison title")).toEqual(["Old Tides"])
    await click("Remove Old Tides")
    await click("All Upcoming")
    expect(values("Comparison title")).toEqual(["Soon"])
})

test("selecting another anime replaces the folder and title; an empty title is rejected", async () => {
    await renderForm()
    await click("Create")
    await screen.findByText("Add at least one anime")
    await waitFor(() => expect(document.activeElement).toBe(screen.getByRole("button", { name: "Add an anime" })))

    await click("All Currently Watching")
    await user.click(screen.getAllByRole("combobox")[1] as HTMLElement)
    await user.click(await screen.findByRole("option", { name: /Soon/ }))
    expect(values("Destination")).toEqual(["/anime/Kites Part 2", "/anime/Soon"])

    await user.clear(screen.getAllByLabelText("Comparison title")[1] as HTMLElement)
    await click("Create")
    await screen.findByText("Enter a title to compare torrents with")
    expect(server.events.filter((event) => event.startsWith("error"))).toHaveLength(2)
    expect(createdRules()).toEqual([])
    expect(onRuleCreated).not.toHaveBeenCalled()
})

test("stays open and shows what is missing if no entry has both an anime and a folder", async () => {
    await renderForm()
    await click("Add an anime")
    await click("Create")
    await screen.findByText("Choose an anime")
    await waitFor(() => expect(document.activeElement).toBe(screen.getAllByRole("combobox")[0]))

    await user.click(screen.getAllByRole("combobox")[0] as HTMLElement)
    await user.click(await screen.findByRole("option", { name: /Kites/ }))
    expect(screen.queryByText("Choose an anime")).toBeNull()
    await user.clear(screen.getByLabelText("Destination"))
    await click("Create")
    await screen.findByText("Choose a folder")
    expect(onRuleCreated).not.toHaveBeenCalled()
})

test("shows no form if the user's lists contain no anime", async () => {
    appStore.set(anilistAnimeMediaListAtom, [])
    await renderForm()
    screen.getByText("No media found in your library")
    expect(screen.queryByRole("button")).toBeNull()
})
