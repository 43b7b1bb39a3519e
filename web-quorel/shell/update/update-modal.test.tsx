/*
 * Tests the update announcement from the sidebar entry down to the requests that start a download
 * or an installation. A fake server supplies the latest release, and `push` imitates the server
 * event that triggers another check. The tests observe the dialogs, the local storage and the
 * server's list of events, which holds error messages as well as requests.
 */
import { screen, waitFor, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { beforeEach, expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import type { ServerStatus } from "@/core/records/server-status"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { UpdateModal } from "./update-modal"
import { updateModalOpenAtom } from "./update-state"

const server = createFakeServer()
const ADDRESS = "GET /latest-update"
const CHECK_OFF = { settings: { library: { disableUpdateCheck: true } } }

/**
 * The text file is there to check that the download dialog doesn't offer it.
 */
const release = (version: string) => ({
    version,
    html_url: `https://code.example/${version}`,
    assets: [
        { name: "tovarin.zip", browser_download_url: "https://code.example/tovarin.zip" },
        { name: "checksums.txt", browser_download_url: "https://code.example/checksums.txt" },
    ],
})

// Local storage and the app's store outlast a rendered component, so each test has to start from a
// known state. Vitest runs the returned function after the test.
beforeEach(() => {
    localStorage.clear()
    appStore.set(updateModalOpenAtom, false)
    server.replies[ADDRESS] = { current_version: "3.1.0", release: release("3.2.0") }
    // The changelog in the dialog asks for the releases between the current version and the
    // offered one, so both offered versions need a reply.
    for (const version of ["3.2.0", "3.3.0"]) server.replies[`GET /changelog?before=${version}&after=3.1.0`] = []
    return () => appStore.set(serverStatusAtom, undefined)
})

/**
 * Sets the status before rendering, so the first render already knows whether update checks are
 * off.
 */
function show(status: ServerStatus = {}) {
    appStore.set(serverStatusAtom, status)
    return renderWithServerEvents(<UpdateModal collapsed={false} />)
}
const findDialog = () => screen.findByRole("dialog", { name: "A new update is available!" })

test("announces each release once, and keeps the sidebar entry", async () => {
    const { push } = show()
    // Closing the dialog is what marks the version as notified. Opening it stores nothing under
    // that key.
    await userEvent.click(within(await findDialog()).getByRole("button", { name: "Close" }))
    expect(localStorage.getItem("notified-available-update")).toBe('"3.2.0"')

    // The check finds 3.2.0 again, which is already stored, so only the sidebar entry may remain.
    await push("check-for-updates")
    expect(screen.queryByRole("dialog")).toBeNull()
    await userEvent.click(screen.getByText("Update available"))
    await userEvent.click(within(await findDialog()).getByRole("button", { name: "Close" }))

    // 3.3.0 differs from the stored 3.2.0, so the dialog must open without a click.
    server.replies[ADDRESS] = { current_version: "3.1.0", release: release("3.3.0") }
    await push("check-for-updates")
    expect((await findDialog()).textContent).toContain("3.3.0")
    expect(localStorage.getItem("latest-available-update")).toBe('"3.3.0"')
})

test("sends no request if update checks are off, and shows nothing if there's no new release", async () => {
    const { push } = show(CHECK_OFF)
    await push("check-for-updates")
    expect(server.events).toEqual([])

    server.replies[ADDRESS] = { current_version: "3.1.0" }
    show()
    // Wait for the request first. Before it, the page would be empty in any case, and the checks
    // below would prove nothing.
    await waitFor(() => expect(server.events).toEqual([ADDRESS]))
    expect(document.body.textContent).toBe("")
    expect(localStorage).toHaveLength(0)
})

test("tells the user to update from the desktop application if the application runs the server", async () => {
    show({ isDesktopSidecar: true })
    const dialog = within(await findDialog())
    dialog.getByText("Update Tovarin from the desktop application.")
    // The desktop application does the update, so the server must offer neither of its own two
    // ways.
    expect(dialog.queryByRole("button", { name: "Update now" })).toBeNull()
    expect(dialog.queryByRole("button", { name: "Download" })).toBeNull()
})

test("the server downloads the selected file into the selected folder, or updates itself", async () => {
    show()
    const dialog = within(await findDialog())
    await userEvent.click(dialog.getByRole("button", { name: "Download" }))
    const download = within(await screen.findByRole("dialog", { name: "Download new release" }))
    await userEvent.click(download.getByRole("button", { name: "Download" }))
    // Nothing is selected yet, so the click must end in an error message instead of a request.
    expect(server.events.at(-1)).toBe("error: Missing options")

    await userEvent.click(download.getByRole("combobox", { name: "File" }))
    expect(screen.queryByRole("option", { name: "checksums.txt" })).toBeNull()
    await userEvent.click(screen.getByRole("option", { name: "tovarin.zip" }))
    await userEvent.type(download.getByRole("textbox"), "/releases")
    // Typing makes the selector query the server. Wait until it has asked about the complete path.
    await waitFor(() => expect(server.events.at(-1)).toContain('{"input":"/releases"}'))
    await userEvent.click(download.getByRole("button", { name: "Download" }))
    // The dialog closes only after a successful reply, so this also waits for the request.
    await waitFor(() => expect(screen.queryByRole("dialog", { name: "Download new release" })).toBeNull())
    expect(server.events).toContain(
        'POST /download-release {"destination":"/releases","download_url":"https://code.example/tovarin.zip"}',
    )

    // The update dialog is still open beneath the closed download dialog, so its buttons can be
    // used directly.
    await userEvent.click(dialog.getByRole("button", { name: "Update now" }))
    await userEvent.click(screen.getByRole("button", { name: "Download and Install" }))
    await waitFor(() => expect(server.events).toContain('POST /install-update {"fallback_destination":""}'))
})
