import { act, fireEvent, screen, waitFor } from "@testing-library/react"
import { Provider } from "jotai"
import { beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { appStore } from "@/core/state/app-store"
import { type EntryFileAction, entryFileDialogAtom } from "./entry-file-dialog-state"
import { EntryFileDialogs } from "./entry-file-dialogs"

const server = createFakeServer()

beforeEach(() => appStore.set(entryFileDialogAtom, null))

const files = (...names: string[]) => names.map((name) => ({ path: `/anime/${name}` }))
const entry = { mediaId: 21, media: { id: 21 }, localFiles: files("1 #a.mkv", "2.mkv") }
const dialogs = (shown = entry) => (
    <Provider store={appStore}>
        <EntryFileDialogs entry={shown} />
    </Provider>
)

async function openDialog(action: EntryFileAction) {
    const page = await renderOnTestPage(dialogs())
    act(() => appStore.set(entryFileDialogAtom, action))
    return page
}

const click = (role: string, name: string | RegExp) => fireEvent.click(screen.getByRole(role, { name }))
const isOpen = () => appStore.get(entryFileDialogAtom) !== null

test("deletes only selected files that still belong to the anime", async () => {
    const page = await openDialog("delete")
    click("checkbox", /2\.mkv$/)
    page.rerender(dialogs({ ...entry, localFiles: files("1 #a.mkv", "3.mkv") }))
    expect(screen.getByRole("checkbox", { name: /3\.mkv$/ }).getAttribute("aria-checked")).toBe("false")
    click("button", "Delete")
    screen.getByText(/^\d+ files? will be deleted. This action cannot be undone.$/)
    click("button", "Confirm")
    await waitFor(() => expect(isOpen()).toBe(false))
    expect(server.events).toEqual([expect.stringContaining('{"paths":["/anime/1 #a.mkv"]}'), "success: Files deleted"])
})

test("stays open if unmatching the selected files fails, disables the button if no file is selected, and can be canceled", async () => {
    await openDialog("unmatch")
    server.refused.add("PATCH /library/local-files")
    click("checkbox", /2\.mkv$/)
    click("button", "Unmatch")
    click("button", "Confirm")
    await waitFor(() => expect(server.events).toContain("error: Error: refused"))
    expect(server.events[0]).toBe('PATCH /library/local-files {"paths":["/anime/1 #a.mkv"],"action":"unmatch"}')
    expect(isOpen()).toBe(true)

    click("checkbox", /1 #a\.mkv$/)
    expect(screen.getByRole("button", { name: "Unmatch" })).toHaveProperty("disabled", true)
    click("button", "Cancel")
    expect(isOpen()).toBe(false)
})

test("downloads each selected file in its own tab", async () => {
    const open = vi.spyOn(window, "open").mockReturnValue(null)
    await openDialog("download")
    click("checkbox", /2\.mkv$/)
    click("checkbox", /1 #a\.mkv$/)
    click("button", "Download")
    await waitFor(() => expect(isOpen()).toBe(false))
    const address = "http://127.0.0.1:43211/api/v1/mediastream/file?path=%2Fanime%2F"
    expect(open.mock.calls.map(([url]) => url)).toEqual([`${address}2.mkv`, `${address}1%20%23a.mkv`])
})

test("closes when its page is unmounted", async () => {
    const page = await openDialog("delete")
    page.unmount()
    expect(isOpen()).toBe(false)
})
