import { screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, beforeEach, expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { MangaSourceRefreshJob } from "@/core/records/manga"
import { appStore } from "@/core/state/app-store"
import { CurrentMangaActions } from "../library/current-manga-actions"
import { mangaPreferencesSyncedAtom } from "../preferences/manga-preferences"

const server = createFakeServer()
const user = userEvent.setup()
const JOB = "/manga/source-refresh"

beforeEach(() => appStore.set(mangaPreferencesSyncedAtom, true))
afterEach(() => appStore.set(mangaPreferencesSyncedAtom, false))

const press = async (name: string) => user.click(await screen.findByRole("button", { name }))
const sent = () => server.events.filter((event) => /^(POST|DELETE)/.test(event))

/** Opens the dialog from the menu on the home screen. */
async function openDialog(job: MangaSourceRefreshJob | null) {
    server.replies[`GET ${JOB}`] = job
    server.replies["GET /extensions/list/manga-provider"] = [{ id: "dex", name: "Dex" }]
    const page = await renderOnTestPage(<CurrentMangaActions isMangaPage={false} />)
    await press("Manga list actions")
    await user.click(await screen.findByRole("menuitem", { name: "Refresh sources" }))
    return page
}

test("starts the selected kind of refresh, continues it while the dialog is closed, and stops it", async () => {
    await openDialog(null)
    await screen.findByText("1 installed provider")
    await user.click(screen.getByRole("radio", { name: /^Find missing sources/ }))
    server.replies[`POST ${JOB}`] = { id: "a", status: "running", current: 1, total: 4 }
    await press("Start refresh")
    await screen.findByText("1 of 4")
    expect(screen.getByRole("progressbar").getAttribute("aria-valuenow")).toBe("25")
    await user.click(screen.getAllByRole("button", { name: "Close" })[0] as HTMLElement)
    await press("Manga list actions")
    await user.click(await screen.findByRole("menuitem", { name: "View source refresh" }))
    server.replies[`DELETE ${JOB}`] = { id: "a", status: "cancelled", result: { found: 1 } }
    await press("Stop refresh")
    await screen.findByText("Source refresh stopped")
    screen.getByText("0 refreshed, 1 found, 0 changed.")
    expect(sent()).toEqual([`POST ${JOB} {"mode":"find_missing"}`, `DELETE ${JOB}`])
})

const finished: MangaSourceRefreshJob = {
    id: "a",
    status: "completed",
    mode: "refresh_and_find",
    result: {
        issues: [
            { mediaId: 1, title: "Saltbridge", kind: "not_found" },
            { mediaId: 2, title: "Skythread", kind: "provider_error" },
        ],
    },
}

test.each([
    ["Find alternatives", '{"mode":"reevaluate_all","mediaIds":[1,2]}'],
    ["Retry failed", '{"mode":"refresh_and_find","mediaIds":[2]}'],
])("after a refresh, %j starts another one with %s", async (button, request) => {
    await openDialog(finished)
    server.replies[`DELETE ${JOB}`] = null
    server.replies[`POST ${JOB}`] = { id: "b", status: "running" }
    await press(button)
    await screen.findByRole("button", { name: "Stop refresh" })
    expect(sent()).toEqual([`DELETE ${JOB}`, `POST ${JOB} ${request}`])
})

test("after a refresh, shows its error and issues, which lead to the manga", async () => {
    const { history } = await openDialog({ ...finished, status: "failed", error: "The disk is full" })
    await screen.findByText("The disk is full")
    await press("Review issues (2)")
    await user.click(screen.getByRole("link", { name: "Skythread" }))
    expect(history.location.href).toBe("/manga/entry?id=2")
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
})

test("a finished refresh can be run again, with the same kind selected", async () => {
    await openDialog(finished)
    server.replies[`DELETE ${JOB}`] = null
    await press("Run again")
    await screen.findByRole("radio", { name: /^Refresh and find missing/, checked: true })
})

test.each([
    ["Cancel", null, []],
    ["Done", finished, [`DELETE ${JOB}`]],
])("%j closes the dialog, and focuses the menu's button again", async (button, job, requests) => {
    await openDialog(job)
    server.replies[`DELETE ${JOB}`] = null
    await press(button)
    const opener = await screen.findByRole("button", { name: "Manga list actions" })
    await waitFor(() => expect(document.activeElement).toBe(opener))
    expect(sent()).toEqual(requests)
})
