import { act, fireEvent, screen, waitFor, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { useGetHomeItems } from "@/core/api/status"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { HomeItem } from "@/core/records/home-item"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { chooseOption } from "@/ui/fields/choose-option"
import { moveRowUp } from "@/ui/form/move-row-up"
import { homeSettingsModalOpenAtom } from "../home/home-settings-modal-state"
import { removeItem, sortItems } from "./home-layout-edits"
import { HomeSettingsModal } from "./home-settings-modal"
import { useHomeLayoutEditor } from "./use-home-layout-editor"

const server = createFakeServer()
const SAVE = "POST /status/home-items"
const READ = "GET /status/home-items"

const readSaves = (): HomeItem[][] => server.getBodies(SAVE).map(({ items }) => items)

/** Makes the test server store the items that it receives. It rejects the first `refusals` saves. */
function store(items: HomeItem[] | null, refusals = 0) {
    let kept = items
    let refusalsLeft = refusals
    server.replies = {
        get [SAVE]() {
            if (refusalsLeft-- > 0) return Response.json({ error: "refused" }, { status: 500 })
            kept = readSaves().at(-1) ?? kept
            return kept
        },
        get [READ]() {
            return kept
        },
    }
}

beforeEach(() => {
    vi.stubGlobal("innerWidth", 1440)
    appStore.set(homeSettingsModalOpenAtom, true)
    appStore.set(serverStatusAtom, {})
})

const openEditor = () => renderOnTestPage(<HomeSettingsModal />)
const readRows = () =>
    screen.getAllByRole("button", { name: /^Move / }).map((handle) => handle.getAttribute("aria-label")?.slice(5))

const title = (id: string, text?: string): HomeItem => ({
    id,
    type: "centered-title",
    schemaVersion: 1,
    options: text ? { text } : undefined,
})

test("the first edit also saves the default layout", async () => {
    store(null)
    await openEditor()
    fireEvent.click(await screen.findByRole("button", { name: "Add Anime Carousel" }))
    await waitFor(() => expect(server.events).toContain("success: Home item added"))
    expect(server.events).not.toContain("success: Home screen updated")

    expect(readSaves()).toEqual([
        [
            { id: "anime-continue-watching", type: "anime-continue-watching", schemaVersion: 1 },
            {
                id: "anime-library",
                type: "anime-library",
                schemaVersion: 2,
                options: { statuses: ["CURRENT", "PAUSED", "PLANNING", "COMPLETED", "DROPPED"], layout: "grid" },
            },
            { id: expect.any(String), type: "anime-carousel", schemaVersion: 3 },
        ],
    ])
    expect(readRows()).toEqual(["Continue Watching", "Anime Library", "Anime Carousel"])
    // Carousels can be added repeatedly, the library only once.
    const offered = screen.getAllByRole("button", { name: /^Add / }).map((button) => button.getAttribute("aria-label"))
    expect(offered).toContain("Add Anime Carousel")
    expect(offered).not.toContain("Add Anime Library")
})

test("a layout that failed to load can't be overwritten", async () => {
    store([title("a", "Mine")])
    server.refused.add(READ)
    await openEditor()
    expect(await screen.findByText("Your layout could not be loaded")).toBeTruthy()
    expect(screen.queryByRole("button", { name: /^Add / })).toBeNull()

    server.refused.clear()
    fireEvent.click(screen.getByRole("button", { name: "Retry" }))
    await waitFor(() => expect(readRows()).toEqual(['Centered title: "Mine"']))
})

test("hides items of unknown types, and removes them from the server after a delay", async () => {
    store([{ id: "x", type: "unheard-of" as HomeItem["type"] }, title("a")])
    await openEditor()
    await waitFor(() => expect(readRows()).toEqual(["Centered title"]))
    expect(readSaves()).toEqual([])
    await waitFor(() => expect(readSaves()).toEqual([[{ id: "a", type: "centered-title", schemaVersion: 1 }]]))
})

test("an item's outdated options appear in its title, but not in its form", async () => {
    store([{ id: "a", type: "anime-carousel", schemaVersion: 2, options: { name: "Old", genres: ["Drama"] } }])
    await openEditor()
    fireEvent.click(await screen.findByRole("button", { name: 'Options of Anime Carousel: "Old"' }))

    const form = within(screen.getByRole("dialog", { name: "Configure Anime Carousel" }))
    const name = form.getByLabelText<HTMLInputElement>("Name")
    expect(name.value).toBe("")
    fireEvent.change(name, { target: { value: "Night" } })
    for (const genre of ["Action", "Drama", "Action"]) fireEvent.click(form.getByRole("button", { name: genre }))
    await chooseOption("Sorting", "Trending")
    await userEvent.type(form.getByLabelText("Year"), "2020", { initialSelectionStart: 0, initialSelectionEnd: 1 })
    server.refused.add(SAVE)
    fireEvent.click(form.getByRole("button", { name: "Save" }))
    await waitFor(() => expect(server.events).toContain("error: Error: refused"))
    expect(name.value).toBe("Night")

    server.refused.clear()
    fireEvent.click(await form.findByRole("button", { name: "Save" }))
    await waitFor(() => expect(screen.queryByRole("dialog", { name: "Configure Anime Carousel" })).toBeNull())
    const options = { name: "Night", genres: ["Drama"], sorting: "TRENDING_DESC", year: 2020 }
    expect(readSaves().at(-1)).toEqual([{ id: "a", type: "anime-carousel", schemaVersion: 3, options }])
    expect(readRows()).toEqual(['Anime Carousel: "Night"'])
})

test("an item's form contains the stored options, and discards changes when the user cancels", async () => {
    const options = { name: "Night", status: ["FINISHED" as const], format: "MOVIE" as const, year: 2020 }
    store([title("b"), { id: "a", type: "anime-carousel", schemaVersion: 3, options }])
    await openEditor()
    const openForm = async () => {
        fireEvent.click(await screen.findByRole("button", { name: 'Options of Anime Carousel: "Night"' }))
        return within(await screen.findByRole("dialog", { name: "Configure Anime Carousel" }))
    }
    const form = await openForm()
    fireEvent.change(form.getByLabelText("Name"), { target: { value: "Day" } })
    fireEvent.click(form.getByRole("button", { name: "Finished" }))
    fireEvent.click(form.getByRole("button", { name: "Cancel" }))
    await waitFor(() => expect(screen.queryByRole("dialog", { name: "Configure Anime Carousel" })).toBeNull())

    const reopened = await openForm()
    expect(reopened.getByLabelText("Name")).toHaveProperty("value", "Night")
    expect(reopened.getByLabelText("Year")).toHaveProperty("value", "2020")
    expect(reopened.getByRole("combobox", { name: "Format" }).textContent).toContain("Movie")
    expect(reopened.getByRole("button", { pressed: true }).textContent).toBe("Finished")
    expect(readSaves()).toEqual([])
})

test("an item can be moved with the keyboard", async () => {
    store([title("a"), { id: "b", type: "my-lists", schemaVersion: 1, options: { type: "manga" } }])
    await openEditor()
    await moveRowUp(await screen.findByRole("button", { name: "Move My Lists: Manga" }))
    await waitFor(() => expect(readSaves().map((items) => items.map(({ id }) => id))).toEqual([["b", "a"]]))
})

test("applies edits to the server's latest layout, and reloads it when the dialog opens again", async () => {
    store([title("a", "Mine"), title("b")])
    await openEditor()
    fireEvent.click(await screen.findByRole("button", { name: 'Remove Centered title: "Mine"' }))
    store([title("a", "Mine"), { id: "c", type: "missed-sequels", schemaVersion: 1 }, title("b")])
    await waitFor(() => expect(server.events).toContain("success: Home item removed"))
    expect(
        readSaves()
            .at(-1)
            ?.map(({ id }) => id),
    ).toEqual(["c", "b"])
    expect(readRows()).toEqual(["Missed Sequels", "Centered title"])

    act(() => appStore.set(homeSettingsModalOpenAtom, false))
    server.events = []
    store([title("d", "Another window's")])
    act(() => appStore.set(homeSettingsModalOpenAtom, true))
    expect(screen.queryByRole("button", { name: /^(Add|Remove) / })).toBeNull()
    await waitFor(() => expect(readRows()).toEqual(['Centered title: "Another window\'s"']))
})

const [a, b, c] = [title("a"), title("b"), title("c")]

async function editStored(refusals = 0) {
    store([a, b, c], refusals)
    const seen: string[] = []
    const editor = server.render(() => {
        const current = useHomeLayoutEditor(useGetHomeItems().data ?? null)
        const order = current.layout.map(({ id }) => id).join("")
        if (order !== seen.at(-1)) seen.push(order)
        return current
    })
    await waitFor(() => expect(seen.at(-1)).toBe("abc"))
    seen.length = 0
    server.events = []
    return { editor, seen }
}

test("saves quick edits in order, and older responses don't revert later edits", async () => {
    const { editor, seen } = await editStored()
    act(() => void editor.current.save(sortItems([b, a, c])))
    act(() => void editor.current.save(sortItems([b, c, a])))
    await waitFor(() => expect(editor.current.isSaving).toBe(false))

    expect(seen).toEqual(["bac", "bca"])
    const requests = server.events.map((event) => event.split(" {")[0]).filter((event) => !event?.startsWith("success"))
    expect(requests).toEqual([READ, SAVE, READ, READ, SAVE, READ])
})

test("reverts a rejected edit, and saves later edits without it", async () => {
    const { editor, seen } = await editStored(1)
    act(() => void editor.current.save(removeItem("a")))
    act(() => void editor.current.save(removeItem("b")))
    await waitFor(() => expect(editor.current.isSaving).toBe(false))
    expect(seen).toEqual(["bc", "c", "ac"])
    expect(server.events).toContain("error: Error: refused")
    expect(
        readSaves()
            .at(-1)
            ?.map(({ id }) => id),
    ).toEqual(["a", "c"])
})

const SOURCE_SETTINGS = ["/settings", "/torrentstream/settings", "/debrid/settings"]

async function chooseSource(name = "Local anime + Streaming") {
    store(null)
    // Settings that another device has saved since this page was opened.
    server.replies["GET /status"] = { settings: { library: { libraryPath: "/anime" } } }
    server.replies["GET /torrentstream/settings"] = { enabled: true }
    server.replies["GET /debrid/settings"] = { provider: "torbox" }
    await openEditor()
    fireEvent.click(screen.getByRole("radio", { name }))
}

test.each([
    ["Local anime + Streaming", true, {}],
    ["Local anime only", false, { debridSettings: { includeDebridStreamInLibrary: true } }],
])('"%s" changes three settings, but shows a single success message', async (name, isIncluded, status) => {
    vi.stubGlobal("innerWidth", 390)
    appStore.set(serverStatusAtom, status)
    await chooseSource(name)
    await waitFor(() => expect(server.events).toContain("success: Settings saved"))
    expect(screen.queryByText("Home Layout")).toBeNull()
    expect(server.events.filter((event) => event.startsWith("success"))).toHaveLength(1)
    expect(SOURCE_SETTINGS.flatMap((path) => server.getBodies(`PATCH ${path}`))).toEqual([
        expect.objectContaining({
            library: expect.objectContaining({ libraryPath: "/anime", includeOnlineStreamingInLibrary: isIncluded }),
        }),
        { settings: { enabled: true, includeInLibrary: isIncluded } },
        { settings: { provider: "torbox", includeDebridStreamInLibrary: isIncluded } },
    ])
})

test.each([[SOURCE_SETTINGS], [["/debrid/settings"]]])(
    "returns to the stored library source if requests to %j fail",
    async (refused) => {
        for (const path of refused) server.refused.add(`PATCH ${path}`)
        await chooseSource()
        const source = () => screen.getByRole("radio", { checked: true }).getAttribute("value")
        await waitFor(() => expect(screen.getByText(/^All anime in your currently watching list/)).toBeTruthy())
        expect(source()).toBe("stream")
        await waitFor(() => expect(source()).toBe("local"))
        expect(server.events.filter((event) => event === "error: Error: refused")).toHaveLength(refused.length)
        expect(server.events).not.toContain("success: Settings saved")
    },
)
