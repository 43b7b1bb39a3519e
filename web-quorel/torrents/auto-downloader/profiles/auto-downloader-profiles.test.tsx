import { act, screen, waitFor, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { queryClient } from "@/core/state/query-client"
import { chooseOption } from "@/ui/fields/choose-option"
import { AutoDownloaderProfileList } from "./auto-downloader-profile-list"

const server = createFakeServer()
const LIST = "GET /auto-downloader/profiles"
const UPDATE = "PATCH /auto-downloader/profile"

const stored = {
    dbId: 7,
    name: "Small",
    global: true,
    releaseGroups: ["Yoru", "Yoru "],
    conditions: [{ term: "HEVC", action: "score", score: 3 }],
    providers: ["night"],
    delayMinutes: 30,
    skipDelayScore: 8,
    addedLater: "kept",
}

const click = async (name: string) => userEvent.click(await screen.findByRole("button", { name }))

function showProfiles() {
    const providers = ["night", "canal"].map((id) => ({ id, name: id }))
    server.replies = { [LIST]: [stored], "GET /extensions/list/anime-torrent-provider": providers }
    renderWithServerEvents(<AutoDownloaderProfileList />)
}

test("merges the changes to a profile into the server's version, and closes after saving", async () => {
    showProfiles()
    await click("Edit")
    const changedElsewhere = { ...stored, global: false, skipDelayScore: 9 }
    server.replies[LIST] = [changedElsewhere]
    const score = await screen.findByRole("spinbutton", { name: "Minimum Score" })
    await userEvent.clear(score)
    await userEvent.type(score, "-5")
    await userEvent.type(screen.getByRole("spinbutton", { name: "Min Seeders" }), "2.9")
    await userEvent.clear(screen.getByRole("spinbutton", { name: "Delay" }))
    expect(screen.queryByRole("spinbutton", { name: "Skip Delay Score" })).toBeNull()
    await click("Add Release Group")
    await userEvent.keyboard("Amadare")
    const ownScore = screen.getByRole("spinbutton", { name: "Score:" })
    await userEvent.clear(ownScore)
    await userEvent.type(ownScore, "4")
    await click("Add Condition")
    await userEvent.keyboard("FLAC")
    await chooseOption("Select providers", "canal")
    await click("720p")
    expect(screen.getByRole<HTMLButtonElement>("button", { name: "720p" }).disabled).toBe(true)

    server.refused.add(UPDATE)
    await click("Update")
    await waitFor(() => expect(server.events).toContainEqual(expect.stringContaining("error: ")))
    expect(server.getBodies(UPDATE)[0]).toEqual({
        ...changedElsewhere,
        releaseGroups: [...stored.releaseGroups, "Amadare"],
        conditions: [
            { ...stored.conditions[0], score: 4, id: expect.stringMatching(/^condition-\d+-/) },
            expect.objectContaining({ term: "FLAC" }),
        ],
        resolutions: ["720p"],
        providers: ["night", "canal"],
        minimumScore: -5,
        minSeeders: 2,
        delayMinutes: 0,
    })

    server.refused.clear()
    server.replies[LIST] = []
    await act(() => queryClient.invalidateQueries())
    await screen.findByText("No profiles created yet.")
    await click("Update")
    await waitFor(() => expect(server.events).toContain("error: This profile doesn't exist any more"))
    expect(screen.getByRole<HTMLInputElement>("spinbutton", { name: "Minimum Score" }).value).toBe("-5")

    server.replies[LIST] = [stored]
    await click("Update")
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
})

test("keeps typed text after a refetch, but discards it when the dialog closes", async () => {
    showProfiles()
    await click("Edit")
    const readName = () => screen.findByRole<HTMLInputElement>("textbox", { name: /Profile Name/ })
    await userEvent.type(await readName(), "er")
    server.replies[LIST] = [{ ...stored, name: "Renamed elsewhere" }]
    await act(() => queryClient.invalidateQueries())
    expect((await readName()).value).toBe("Smaller")

    await userEvent.keyboard("{Escape}")
    await click("New Profile")
    expect((await readName()).value).toBe("")
    await userEvent.type(await readName(), "New")
    await click("Create")
    await waitFor(() =>
        expect(server.getBodies("POST /auto-downloader/profile")).toMatchObject([
            { dbId: 0, name: "New", conditions: [] },
        ]),
    )
})

test('toggles a profile\'s "Global" switch, reverts it if the server rejects the change, and deletes the profile after a confirmation', async () => {
    showProfiles()
    server.refused.add(UPDATE)
    const global = await screen.findByRole("switch", { name: "Global" })
    await userEvent.click(global)
    await waitFor(() => expect(server.getBodies(UPDATE)[0]).toEqual({ ...stored, global: false }))
    await waitFor(() => expect(global.getAttribute("aria-checked")).toBe("true"))
    await click("Delete Small")
    await userEvent.click(within(await screen.findByRole("dialog")).getByRole("button", { name: "Delete" }))
    await waitFor(() => expect(server.events).toContain("success: Profile deleted"))
    expect(server.events).toContain("DELETE /auto-downloader/profile/7")
})
