/*
 * Tests the ignored files drawer against a fake server, whose event log shows both the requests
 * and the success message. The drawer's open state lives in the shared store, so the setup opens
 * it directly and the cleanup closes it again. The tests mainly pin down how the selection behaves
 * when the list of files changes under it.
 */
import { screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, beforeEach, expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { appStore } from "@/core/state/app-store"
import { IgnoredFilesModal } from "./ignored-files-modal"
import { ignoredFilesModalOpenAtom } from "./ignored-files-modal-state"

const server = createFakeServer()
const PATCH = "PATCH /library/local-files"

beforeEach(() => {
    server.replies = { [PATCH]: true }
    appStore.set(ignoredFilesModalOpenAtom, true)
})
afterEach(() => appStore.set(ignoredFilesModalOpenAtom, false))

/**
 * An event is the request line followed by its JSON body, so a prefix match finds the request
 * whatever its paths are.
 */
const sent = () => server.events.filter((event) => event.startsWith(PATCH))

test("selects all files by default, un-ignores only the selected ones, and sends nothing without a selection", async () => {
    await renderOnTestPage(<IgnoredFilesModal files={FILES} />)
    const unignore = await screen.findByRole("button", { name: "Un-ignore selection" })
    // All files start out ticked, so this first click unticks them all.
    await userEvent.click(screen.getByRole("checkbox", { name: "Select all files" }))
    await userEvent.click(unignore)
    expect(sent()).toEqual([])

    // Ticks everything again, then unticks one file, which leaves only 02.mkv for the request.
    await userEvent.click(screen.getByRole("checkbox", { name: "Select all files" }))
    await userEvent.click(screen.getByRole("checkbox", { name: "01.mkv" }))
    await userEvent.click(unignore)
    await waitFor(() => expect(sent()).toEqual([`${PATCH} {"paths":["/anime/02.mkv"],"action":"unignore"}`]))
})

test("keeps the selection when new files appear, until the selected files are un-ignored", async () => {
    const page = await renderOnTestPage(<IgnoredFilesModal files={FILES} />)
    // Rerenders with another list of files, as happens when the library is fetched again. The
    // component stays mounted and keeps its state.
    const show = (...names: string[]) =>
        page.rerender(<IgnoredFilesModal files={names.map((name) => ({ path: `/anime/${name}` }))} />)
    const isTicked = (name: string) => screen.getByRole("checkbox", { name }).getAttribute("aria-checked")
    // Unticking one file turns the default "everything" into a fixed choice of 02.mkv. That is why
    // 03.mkv is unticked when it appears below.
    await userEvent.click(await screen.findByRole("checkbox", { name: "01.mkv" }))
    show("01.mkv", "02.mkv", "03.mkv")
    expect(["01.mkv", "02.mkv", "03.mkv"].map(isTicked)).toEqual(["false", "true", "false"])

    await userEvent.click(screen.getByRole("button", { name: "Un-ignore selection" }))
    await waitFor(() => expect(server.events).toContain("success: Files un-ignored"))
    // 02.mkv is still listed after the success, so the choice must hold. Resetting it too early
    // would tick 01.mkv, which the user had left out.
    expect(isTicked("01.mkv")).toBe("false")
    // Now the un-ignored file is gone, nothing chosen is left, and the default of ticking all
    // files returns.
    show("01.mkv", "03.mkv")
    expect(["01.mkv", "03.mkv"].map(isTicked)).toEqual(["true", "true"])
})

/**
 * Declared below its first uses, which works because the test callbacks run only after the whole
 * module has been evaluated.
 */
const FILES = [{ path: "/anime/01.mkv" }, { path: "/anime/02.mkv" }]

test("shows a message if there are no ignored files", async () => {
    await renderOnTestPage(<IgnoredFilesModal files={[]} />)
    expect(await screen.findByText("No ignored files")).toBeTruthy()
})
