import { act, fireEvent, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { EntryListData } from "@/core/records/list-entry"
import { appStore } from "@/core/state/app-store"
import { queryClient } from "@/core/state/query-client"
import { serverStatusAtom } from "@/core/state/server-status"
import "./anilist-media-entry-form"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { AnilistMediaEntryModal, type AnilistMediaEntryModalProps } from "./anilist-media-entry-modal"

const server = createFakeServer()

beforeEach(() => appStore.set(serverStatusAtom, { user: { isSimulated: true } }))

afterEach(() => {
    appStore.set(serverStatusAtom, undefined)
    vi.unstubAllEnvs()
})

const media: AnimeMedia = { id: 21, status: "FINISHED", episodes: 12, title: { userPreferred: "Night Bus North" } }

/** Sets the list entry that the server returns from now on. */
function store(listData?: EntryListData) {
    server.replies["GET /library/anime-entry/21"] = { listData }
    server.replies["GET /manga/entry/21"] = { listData }
}

async function openEditor(listData: EntryListData, props: Partial<AnilistMediaEntryModalProps> = {}) {
    store(listData)
    const view = await renderOnTestPage(<AnilistMediaEntryModal media={media} listData={{}} {...props} />)
    await press("Edit list entry")
    await screen.findByText("Status")
    return view
}

async function press(name: string) {
    await waitFor(() => expect(screen.getByRole("button", { name })).toHaveProperty("disabled", false))
    await act(async () => fireEvent.click(screen.getByRole("button", { name })))
}

/** Waits for the requests to an endpoint, and returns their bodies in order. */
async function sent(request: string, count = 1): Promise<unknown[]> {
    await waitFor(() => expect(server.getBodies(request)).toHaveLength(count))
    return server.getBodies(request)
}

const toasts = () => server.events.filter((event) => /^(success|error): /.test(event))

function number(label: string): HTMLInputElement {
    return screen.getByLabelText(label)
}

async function retype(label: string, text: string) {
    const user = userEvent.setup()
    await user.clear(number(label))
    if (text) await user.type(number(label), text)
}

test.each(["Asia/Tokyo", "America/Los_Angeles"])(
    "opening and saving an entry in the time zone %s doesn't change it",
    async (zone) => {
        vi.stubEnv("TZ", zone)
        const dates = { startedAt: "2024-03-05T00:00:00Z", completedAt: "2024-06-01T00:00:00Z" }
        await openEditor({ status: "PAUSED", score: 85, progress: 3, repeat: 2, ...dates })
        expect(number("Score").value).toBe("8.5")
        expect(document.activeElement).toBe(screen.getByLabelText("Status"))
        await press("Save")
        expect(await sent("POST /anilist/list-entry")).toEqual([
            {
                mediaId: 21,
                status: "PAUSED",
                score: 85,
                progress: 3,
                startedAt: { year: 2024, month: 3, day: 5 },
                completedAt: { year: 2024, month: 6, day: 1 },
                type: "anime",
            },
        ])
        expect(server.events.filter((event) => event.includes("update-repeat"))).toEqual([])
        expect(screen.getByRole("button", { name: "Save" })).toBeTruthy()
    },
)

test("sends 0 for emptied fields", async () => {
    await openEditor({ status: "CURRENT", score: 85, progress: 3, repeat: 2 })
    for (const label of ["Score", "Progress", "Total rewatches"]) await retype(label, "")
    await press("Save")
    expect(await sent("POST /library/anime-entry/update-repeat")).toEqual([{ mediaId: 21, repeat: 0 }])
    expect(await sent("POST /anilist/list-entry")).toMatchObject([{ score: 0, progress: 0 }])
})

test("keeps the editor open with the typed values if saving fails", async () => {
    server.refused.add("POST /anilist/list-entry")
    await openEditor({ status: "CURRENT", score: 85 })
    await retype("Score", "7.5")
    await press("Save")
    expect(await sent("POST /anilist/list-entry")).toMatchObject([{ score: 75 }])
    await waitFor(() => expect(server.events.some((event) => event.startsWith("error:"))).toBe(true))
    expect(number("Score").value).toBe("7.5")
})

test("if saving the rewatch count fails, keeps it in the form, saves the rest and reports no success", async () => {
    server.refused.add("POST /library/anime-entry/update-repeat")
    await openEditor({ status: "CURRENT", score: 85, repeat: 1 })
    await retype("Total rewatches", "2")
    await press("Save")
    await sent("POST /anilist/list-entry")
    server.refused.clear()
    await press("Save")
    await sent("POST /anilist/list-entry", 2)
    await waitFor(() => expect(toasts()).toEqual(["error: Error: refused", "success: Entry updated"]))
    expect(await sent("POST /library/anime-entry/update-repeat", 2)).toEqual([
        { mediaId: 21, repeat: 2 },
        { mediaId: 21, repeat: 2 },
    ])
})

test("reports a score above 10, and neither saves it nor changes it to 10", async () => {
    await openEditor({ status: "CURRENT" })
    await retype("Score", "85")
    expect(await screen.findByText("Must be between 0 and 10")).toBeTruthy()
    await userEvent.keyboard("{Enter}")
    await userEvent.tab()
    expect(number("Score").value).toBe("85")
    await retype("Score", "8.5{Enter}")
    expect(await sent("POST /anilist/list-entry")).toMatchObject([{ score: 85 }])
})

async function chooseStatus(name: string) {
    fireEvent.keyDown(screen.getByRole("combobox", { name: "Status" }), { key: "Enter" })
    fireEvent.keyDown(await screen.findByRole("option", { name }), { key: "Enter" })
}

test.each([
    { type: "anime" as const, progress: 12 },
    { type: "manga" as const, progress: 3 },
])('choosing "Completed" for $type saves a progress of $progress', async ({ type, progress }) => {
    await openEditor({ status: "CURRENT", progress: 3 }, { type })
    await chooseStatus("Completed")
    await press("Save")
    expect(await sent("POST /anilist/list-entry")).toMatchObject([{ status: "COMPLETED", progress }])
})

test.each<[string, EntryListData, () => unknown, string]>([
    ["the stored progress", { progress: 3 }, () => {}, "3"],
    ["an empty progress", {}, () => {}, ""],
    ["the typed progress", { progress: 3 }, () => retype("Progress", "5"), "5"],
])('choosing another status after "Completed" restores %s', async (_, listData, edit, progress) => {
    await openEditor({ status: "CURRENT", ...listData })
    await edit()
    await chooseStatus("Completed")
    await waitFor(() => expect(number("Progress").value).toBe("12"))
    await chooseStatus("Paused")
    await waitFor(() => expect(number("Progress").value).toBe(progress))
    await press("Save")
    expect(await sent("POST /anilist/list-entry")).toMatchObject([{ status: "PAUSED", progress: Number(progress) }])
})

test.each<[string, () => unknown, string]>([
    ["typed", () => retype("Progress", "11"), "11"],
    [
        "saved",
        async () => {
            store({ status: "COMPLETED", progress: 12 })
            await press("Save")
            await waitFor(() => expect(toasts()).toEqual(["success: Entry updated"]))
        },
        "12",
    ],
])('choosing another status after "Completed" keeps a progress that was %s in between', async (_, keep, progress) => {
    await openEditor({ status: "CURRENT", progress: 3 })
    await chooseStatus("Completed")
    await keep()
    await chooseStatus("Paused")
    await waitFor(() => expect(screen.getByRole("combobox", { name: "Status" }).textContent).toContain("Paused"))
    expect(number("Progress").value).toBe(progress)
})

test('unreleased media have only a status, which can only be "Planning"', async () => {
    await openEditor({ status: "PLANNING" }, { media: { ...media, status: "NOT_YET_RELEASED" } })
    expect(screen.getByText("Status")).toBeTruthy()
    expect(screen.queryByRole("spinbutton")).toBeNull()
    expect(screen.queryByText("Start date")).toBeNull()
    fireEvent.keyDown(screen.getByRole("combobox", { name: "Status" }), { key: "Enter" })
    expect((await screen.findAllByRole("option")).map(({ textContent }) => textContent)).toEqual(["Planning"])
})

test.each([
    { media: { ...media, nextAiringEpisode: { episode: 8 } }, type: "anime" as const, most: "7" },
    { media, type: "anime" as const, most: "12" },
    { media: { ...media, chapters: 40 }, type: "manga" as const, most: "40" },
])("limits the progress of $type to $most", async ({ most, ...props }) => {
    await openEditor({ status: "CURRENT", progress: 3 }, props)
    expect(number("Progress").getAttribute("aria-valuemax")).toBe(most)
})

test("keeps edits when another device saves the entry, and updates the other fields", async () => {
    await openEditor({ status: "CURRENT", progress: 3, repeat: 1 })
    await retype("Score", "7.5")
    store({ status: "CURRENT", progress: 12, repeat: 2 })
    await act(() => queryClient.invalidateQueries())
    await waitFor(() => expect(number("Progress").value).toBe("12"))
    expect([number("Score").value, number("Total rewatches").value]).toEqual(["7.5", "2"])

    store({ status: "COMPLETED", progress: 13, repeat: 3 })
    await press("Save")
    expect(await sent("POST /anilist/list-entry")).toMatchObject([{ status: "COMPLETED", progress: 13, score: 75 }])
    expect(server.events.filter((event) => event.includes("update-repeat"))).toEqual([])
})

test("if the list entry can't be loaded, each save combines the known list data with all edits so far", async () => {
    server.refused.add("GET /library/anime-entry/21")
    const listData: EntryListData = { status: "PAUSED", progress: 3, startedAt: "2024-03-05T00:00:00Z" }
    await renderOnTestPage(<AnilistMediaEntryModal media={media} listData={listData} />)
    await press("Edit list entry")
    await screen.findByText("Status")
    await retype("Score", "7.5")
    await press("Save")
    const startedAt = { year: 2024, month: 3, day: 5 }
    expect(await sent("POST /anilist/list-entry")).toMatchObject([
        { status: "PAUSED", progress: 3, score: 75, startedAt },
    ])
    await waitFor(() => expect(toasts()).toEqual(["success: Entry updated"]))
    expect([number("Score").value, number("Progress").value]).toEqual(["7.5", "3"])

    await retype("Progress", "4")
    await press("Save")
    expect((await sent("POST /anilist/list-entry", 2))[1]).toMatchObject({ progress: 4, score: 75, startedAt })
})

test("doesn't add an anime to a list if its current entry can't be loaded", async () => {
    server.refused.add("GET /library/anime-entry/21")
    await renderOnTestPage(<AnilistMediaEntryModal media={media} listData={null} />)
    await press("Add to list")
    await waitFor(() => expect(toasts()).toEqual(["error: Error: refused"]))
    expect(server.events.filter((event) => event.startsWith("POST"))).toEqual([])
})

test("an anime can be added to a list and deleted from it, and can then be added again", async () => {
    store()
    const { rerender } = await renderOnTestPage(<AnilistMediaEntryModal media={media} listData={null} />)
    await press("Add to list")
    expect(await sent("POST /anilist/list-entry")).toEqual([
        { mediaId: 21, status: "PLANNING", score: 0, progress: 0, type: "anime" },
    ])
    await waitFor(() => expect(screen.queryByRole("button")).toBeNull())

    rerender(<AnilistMediaEntryModal media={media} listData={{ status: "PLANNING" }} />)
    await press("Edit list entry")
    await screen.findByText("Status")
    await press("Delete")
    await press("Confirm")
    expect(await sent("DELETE /anilist/list-entry")).toEqual([{ mediaId: 21, type: "anime" }])
    await waitFor(() => expect(screen.queryByRole("button", { name: "Save" })).toBeNull())

    rerender(<AnilistMediaEntryModal media={media} listData={null} />)
    expect(screen.getByRole("button", { name: "Add to list" })).toBeTruthy()
})

test("keeps typed values when the window becomes narrower", async () => {
    await openEditor({ status: "CURRENT", progress: 3 })
    await retype("Progress", "7")
    vi.stubGlobal("innerWidth", 600)
    await act(async () => fireEvent(window, new Event("resize")))
    expect(number("Progress").value).toBe("7")
    vi.unstubAllGlobals()
})

test("renders nothing without a user", async () => {
    appStore.set(serverStatusAtom, {})
    await renderOnTestPage(<AnilistMediaEntryModal media={media} listData={null} />)
    expect(screen.queryByRole("button")).toBeNull()
})
