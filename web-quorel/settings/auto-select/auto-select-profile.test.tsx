import { act, screen, waitFor, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { queryClient } from "@/core/state/query-client"
import { moveRowUp } from "@/ui/form/move-row-up"
import { AutoSelectProfileButton } from "./auto-select-profile-button"

const server = createFakeServer()
const PROFILE = "/auto-select/profile"
const EXTENSIONS = "GET /extensions/list/anime-torrent-provider"

const stored = {
    dbId: 4,
    providers: ["gone", "nya", "tosho"],
    releaseGroups: ["Judas"],
    multipleAudioPreference: "",
    addedLater: 0,
}
/** Values that the editor shows for settings that are missing in the profile. */
const UNSET = {
    providers: [],
    releaseGroups: [],
    resolutions: [],
    excludeTerms: [],
    preferredLanguages: [],
    preferredCodecs: [],
    preferredSources: [],
    requireLanguage: false,
    requireCodec: false,
    requireSource: false,
    multipleAudioPreference: "neutral",
    multipleSubsPreference: "neutral",
    batchPreference: "neutral",
    bestReleasePreference: "neutral",
    minSeeders: 0,
    minSize: "",
    maxSize: "",
}
const installed = [
    { id: "tosho", name: "Tosho" },
    { id: "nya", name: "Nya" },
    { id: "rss", name: "Feeds" },
    { id: "more", name: "More" },
]

async function openEditor(profile: object | null, extensions: unknown = installed) {
    server.replies = { [`GET ${PROFILE}`]: profile, [EXTENSIONS]: extensions }
    const submitSettings = vi.fn((event: { preventDefault: () => void }) => event.preventDefault())
    renderWithServerEvents(
        <form onSubmit={submitSettings}>
            <AutoSelectProfileButton />
        </form>,
    )
    const opener = await screen.findByRole<HTMLButtonElement>("button", { name: "Customize auto-select" })
    await waitFor(() => expect(opener.disabled).toBe(false))
    await userEvent.click(opener)
    await screen.findByRole("button", { name: "Save" })
    return { submitSettings }
}

const click = (name: string) => userEvent.click(screen.getByRole("button", { name }))
const list = (name: string | RegExp) => within(screen.getByRole("group", { name }))
const rowsOf = (name: string | RegExp) =>
    list(name)
        .queryAllByRole("listitem")
        .map((row) => row.textContent)

async function readSaved() {
    const getSaves = () => server.getBodies(`POST ${PROFILE}`)
    await waitFor(() => expect(getSaves()).not.toEqual([]))
    return getSaves().at(-1).profile
}

test("saves the profile as typed, without submitting the surrounding form, and closes after reloading the profile", async () => {
    const { submitSettings } = await openEditor(stored)
    const groups = list(/^Release Groups/)
    expect(groups.getByRole<HTMLButtonElement>("button", { name: "Judas" }).disabled).toBe(true)
    await userEvent.click(groups.getByRole("button", { name: "Remove Judas" }))
    expect(groups.getByRole<HTMLButtonElement>("button", { name: "Judas" }).disabled).toBe(false)
    await userEvent.click(groups.getByRole("button", { name: "Add" }))
    await userEvent.type(groups.getByRole("textbox"), "  ")
    await userEvent.click(list(/^Resolutions/).getByRole("button", { name: "Add" }))
    await userEvent.type(list(/^Resolutions/).getByRole("textbox"), " 720p ")
    await userEvent.click(screen.getByRole("checkbox", { name: "Require codec match" }))
    await userEvent.clear(screen.getByRole("spinbutton", { name: "Min Seeders" }))
    await userEvent.type(screen.getByRole("textbox", { name: "Min Size" }), " 100 MB ")

    server.refused.add(`POST ${PROFILE}`)
    await userEvent.keyboard("{Enter}")
    await waitFor(() => expect(server.events).toContainEqual(expect.stringContaining("error: ")))
    // The provider "gone" isn't installed, but is kept, because the user hasn't changed the providers.
    expect(await readSaved()).toEqual({
        ...UNSET,
        ...stored,
        releaseGroups: [],
        resolutions: [" 720p "],
        requireCodec: true,
        minSize: " 100 MB ",
    })

    server.refused.clear()
    server.events = []
    server.replies[`GET ${PROFILE}`] = { dbId: 4, resolutions: [" 720p "] }
    await click("Save")
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
    expect(server.events.map((event) => event.split(" {")[0])).toEqual([
        `GET ${PROFILE}`,
        `POST ${PROFILE}`,
        "success: Settings saved",
        `GET ${PROFILE}`,
    ])
    expect(screen.getByText("Resolutions:")).toBeDefined()
    expect(submitSettings).not.toHaveBeenCalled()
})

test("keeps all providers if the list of extensions fails to load, and hides uninstalled ones once it has loaded", async () => {
    await openEditor(stored, new Response("{}", { status: 500 }))
    expect(rowsOf(/^Providers/)).toEqual(["gone", "nya", "tosho"])
    await click("Save")
    expect((await readSaved()).providers).toEqual(["gone", "nya", "tosho"])
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())

    await click("Customize auto-select")
    await screen.findByRole("button", { name: "Save" })
    server.replies[EXTENSIONS] = installed
    await act(() => queryClient.invalidateQueries())
    await waitFor(() => expect(rowsOf(/^Providers/)).toEqual(["Nya", "Tosho"]))
})

test.each([
    ["changes", { dbId: 4, releaseGroups: ["EMBER"], requireSource: true }],
    ["resets", null],
])("keeps typed values when another device %s the profile, and can still save them", async (_, latest) => {
    await openEditor(stored)
    await userEvent.type(screen.getByRole("textbox", { name: "Max Size" }), "2GB")
    server.replies[`GET ${PROFILE}`] = latest
    await act(() => queryClient.invalidateQueries())
    expect(screen.getByRole<HTMLInputElement>("textbox", { name: "Max Size" }).value).toBe("2GB")
    await click("Save")
    const shown = { ...UNSET, dbId: 0, providers: ["nya", "tosho"], releaseGroups: ["Judas"] }
    expect(await readSaved()).toEqual({ ...shown, ...latest, maxSize: "2GB" })
})

test("allows up to three of the installed providers", async () => {
    await openEditor(stored)
    const chooser = screen.getByRole<HTMLButtonElement>("combobox", { name: "Add provider" })
    await userEvent.click(chooser)
    expect((await screen.findAllByRole("option")).map((option) => option.textContent)).toEqual(["Feeds", "More"])
    await userEvent.click(screen.getByRole("option", { name: "More" }))
    await waitFor(() => expect(chooser.disabled).toBe(true))
    await userEvent.keyboard("{Escape}")
    expect(rowsOf(/^Providers/)).toEqual(["Nya", "Tosho", "More"])
})

test("a list can be reordered with the keyboard", async () => {
    await openEditor({ resolutions: ["480p", "720p", "1080p"] })
    await moveRowUp(screen.getByRole("button", { name: "Move 1080p" }))
    await waitFor(() =>
        expect(
            list(/^Resolutions/)
                .getAllByRole<HTMLInputElement>("textbox")
                .map(({ value }) => value),
        ).toEqual(["480p", "1080p", "720p"]),
    )
    await click("Save")
    expect((await readSaved()).resolutions).toEqual(["480p", "1080p", "720p"])
})

test("opens empty if there is no stored profile, and saves a new one", async () => {
    await openEditor(null)
    await userEvent.click(screen.getByRole("combobox", { name: "Best Releases" }))
    expect((await screen.findAllByRole("option")).map((option) => option.textContent)).toEqual([
        "Neutral",
        "Prefer",
        "Avoid",
        "Never",
    ])
    await userEvent.click(screen.getByRole("option", { name: "Avoid" }))
    await click("Save")
    expect(await readSaved()).toMatchObject({ dbId: 0, bestReleasePreference: "avoid", providers: [] })
})

test("after confirmation, deletes the profile and removes its summary from the page", async () => {
    await openEditor(stored)
    server.replies[`GET ${PROFILE}`] = null
    await click("Reset all")
    await click("Cancel")
    expect(server.events).not.toContain(`DELETE ${PROFILE}`)
    await click("Reset all")
    await click("Reset")
    await waitFor(() => expect(server.events).toContain("success: Settings saved"))
    expect(server.events).toContain(`DELETE ${PROFILE}`)
    expect(screen.queryByText("Groups:")).toBeNull()
})
