import { act, screen, waitFor, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, beforeEach, expect, test } from "vitest"
import { useGetAutoDownloaderRules } from "@/core/api/auto-downloader"
import { createFakeServer } from "@/core/api/fake-server"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { anilistAnimeMediaListAtom } from "@/core/state/anilist-anime-collection"
import { appStore } from "@/core/state/app-store"
import { queryClient } from "@/core/state/query-client"
import { AutoDownloaderRuleList } from "./auto-downloader-rule-list"

const server = createFakeServer()
const user = userEvent.setup()
const LIST = "GET /auto-downloader/rules"
const stored = { dbId: 5, mediaId: 1, enabled: true, comparisonTitle: "Lamp", destination: "/old", releaseGroups: null }

function StoredRules() {
    return <AutoDownloaderRuleList rules={useGetAutoDownloaderRules().data ?? []}>No rules</AutoDownloaderRuleList>
}

beforeEach(async () => {
    Object.assign(server.replies, {
        [LIST]: [stored],
        "GET /auto-downloader/profiles": [],
        "GET /extensions/list/anime-torrent-provider": [],
        "POST /directory-selector": { exists: true },
    })
    appStore.set(anilistAnimeMediaListAtom, [{ id: 1, title: { romaji: "Furui Ranpu" } }])
    renderWithServerEvents(<StoredRules />)
    await user.click(await screen.findByRole("button", { name: "Edit the rule for Lamp" }))
})

afterEach(() => appStore.set(anilistAnimeMediaListAtom, undefined))

const title = () => screen.getByRole<HTMLInputElement>("textbox", { name: "Comparison title" })
const click = (name: string) => user.click(screen.getByRole("button", { name }))
const sentRules = () => server.getBodies("PATCH /auto-downloader/rule").map(({ rule }) => rule)

test("saving keeps changes from another device, and shows them afterwards", async () => {
    server.replies[LIST] = [{ ...stored, enabled: false, releaseGroups: ["Yoru"] }]
    await user.type(title(), "s")
    await click("Update")
    await waitFor(() => expect(server.events).toContain("success: Rule updated"))
    expect(sentRules()).toEqual([
        expect.objectContaining({ dbId: 5, enabled: false, comparisonTitle: "Lamps", releaseGroups: ["Yoru"] }),
    ])
    const enabled = screen.getByRole("switch", { name: "Enabled" })
    await waitFor(() => expect(enabled.getAttribute("aria-checked")).toBe("false"))

    // Undoing a change after it was saved counts as another change.
    server.replies[LIST] = sentRules()
    await user.type(title(), "{Backspace}")
    await click("Update")
    await waitFor(() => expect(sentRules()[1]).toMatchObject({ enabled: false, comparisonTitle: "Lamp" }))
})

test("keeps the editor with the typed text open if another device deletes the rule", async () => {
    server.replies[LIST] = []
    await user.type(title(), "s")
    await act(() => queryClient.invalidateQueries())
    await screen.findByText("No rules")
    await click("Update")
    await waitFor(() => expect(server.events).toContain("error: This rule doesn't exist any more"))
    expect(title().value).toBe("Lamps")
    expect(sentRules()).toEqual([])
})

test("closes the editor when its rule is deleted", async () => {
    await click("Delete")
    await user.click(
        within(screen.getAllByRole("dialog").at(-1) as HTMLElement).getByRole("button", { name: "Delete" }),
    )
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
    expect(server.events).toContain("DELETE /auto-downloader/rule/5")
})
