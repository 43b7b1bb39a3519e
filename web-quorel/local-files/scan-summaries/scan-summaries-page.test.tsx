/*
 * Renders the scan summaries page against a fake server and checks it through roles and visible
 * text: the choice of a scan, the filename search, the details of one file and the retry after a
 * failure. Small builders make partial scan records, and `renderPage` stores them as the server's
 * reply before it renders. The tests share one server and the app's own store, so a test must set
 * its reply itself and can't assume that the store is untouched.
 */
import { fireEvent, screen, waitFor, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { Provider } from "jotai"
import { expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { appStore } from "@/core/state/app-store"
import { formatShortDateTime } from "../format-short-date-time"
import { libraryExplorerOpenAtom, libraryExplorerRevealPathAtom } from "../library-explorer-state"
import { ScanSummariesPage } from "./scan-summaries-page"

const server = createFakeServer()
const REQUEST = "GET /library/scan-summaries"

/**
 * The second folder has an empty title but a season, so one file covers a blank value, a missing
 * value and a value that comes from a folder only.
 */
const file = (name: string, ...logs: [level: string, message: string][]) => ({
    localFile: {
        name,
        path: `/anime/${name}`,
        parsedInfo: { title: "Mushi", episode: "1" },
        parsedFolderInfo: [{ title: "Folder" }, { title: "", season: "2" }],
    },
    logs: logs.map(([level, message]) => ({ level, message })),
})
const media = (mediaTitle: string, ...files: object[]) => ({ id: mediaTitle, mediaId: 1, mediaTitle, files })
/**
 * `day` must be a single digit, because the zero before it is part of the template.
 */
const summary = (day: number, groups: object[] = [], unmatchedFiles: object[] = []) => ({
    createdAt: `2026-01-0${day}T12:00:00Z`,
    scanSummary: { id: `scan ${day}`, groups, unmatchedFiles },
})

function renderPage(...summaries: object[]) {
    server.replies[REQUEST] = summaries
    return renderOnTestPage(
        <Provider store={appStore}>
            <ScanSummariesPage />
        </Provider>,
    )
}

/**
 * An expanded file also shows its path, which ends in ".mkv" too. The `h3` selector keeps to the
 * names in the row headings, and `queryAll` gives an empty list instead of throwing when there are
 * none.
 */
const fileNames = () => screen.queryAllByText(/\.mkv$/, { selector: "h3 *" }).map((name) => name.textContent)
const logSections = () =>
    screen.getAllByRole("button", { name: "View scanner logs" }).map((button) => button.getAttribute("aria-expanded"))
const click = (name: string) => fireEvent.click(screen.getByRole("button", { name }))

// The empty object has no scan, so four items give only three options. Scan 1 has a group without
// files, which still counts as one media although the list below leaves it out.
test("shows the latest scan first, and lets the user select others", async () => {
    await renderPage(summary(1, [media("Old")]), {}, summary(2), summary(3, [], [file("a.mkv")]))
    await screen.findByText("1 file was not matched")
    screen.getByRole("combobox").focus()
    await userEvent.keyboard("{Enter}")
    const days = [3, 2, 1].map((day) => formatShortDateTime(`2026-01-0${day}T12:00:00Z`))
    expect(screen.getAllByRole("option").map((option) => option.textContent)).toEqual(days)
    await userEvent.click(screen.getByRole("option", { name: days[2] }))
    await screen.findByText("Tovarin successfully scanned 1 media")
})

// "Title 2" must come before "Title 10", so titles are compared by number and not by character.
// Index 0 is therefore "Title 2" in the checks below, although it was sent second.
test("lists the files that match a search, and expands their groups until the search is cleared", async () => {
    const groups = [media("Title 10", file("x [1080p].mkv")), media("Title 2", file("y.mkv"), file("z [1080P].mkv"))]
    await renderPage(summary(1, groups, [file("1080p.mkv"), file("b.mkv")]))
    await screen.findByText("2 files were not matched")
    expect(screen.getAllByRole("link").map((link) => link.textContent)).toEqual(["Title 2", "Title 10"])
    fireEvent.click(screen.getAllByRole("button", { name: "View scanner logs" })[1] as HTMLElement)
    expect(logSections()).toEqual(["false", "true"])

    const field = screen.getByPlaceholderText("Search filenames...")
    // The brackets are searched for literally: "1080p.mkv" has none, which leaves no match among
    // the unmatched files, while both groups keep one file each.
    fireEvent.change(field, { target: { value: "[1080p]" } })
    await screen.findByText("(2 matching)")
    screen.getByText("(0 matching)")
    expect(screen.getAllByText(/^\[1080p\]$/i, { selector: "mark" }).map((mark) => mark.textContent)).toEqual([
        "[1080P]",
        "[1080p]",
    ])
    // A click during a search must not be remembered. If it were, "Title 2" would be in a
    // different state once the search is cleared.
    fireEvent.click(screen.getAllByRole("button", { name: "View scanner logs" })[0] as HTMLElement)
    expect(logSections()).toEqual(["true", "true"])

    // A single space counts as no search. The wait is needed because the search is debounced, and
    // only the group opened by hand stays expanded.
    fireEvent.change(field, { target: { value: " " } })
    await waitFor(() => expect(logSections()).toEqual(["false", "true"]))
    expect(fileNames()).toEqual(["1080p.mkv", "b.mkv", "x [1080p].mkv"])
})

// The second file has no logs, so it's included in "2 files scanned" but gets no row.
test("shows what was read from the names of a file and its folders, shows the scanner's logs, and opens the file in the explorer", async () => {
    const failed = file("a.mkv", ["error", "PANIC: out of range"], ["warning", "No match"])
    await renderPage(summary(1, [media("Mushi", failed, { localFile: { name: "unlogged.mkv" } })]))
    await screen.findByText("2 files scanned")
    screen.getByText("Errors found")
    screen.getByText("Warnings found")
    click("View scanner logs")
    expect(fileNames()).toEqual(["a.mkv"])
    click("a.mkv")

    const details = within(screen.getByRole("region"))
    expect(details.getAllByRole("definition").map((value) => value.textContent)).toEqual([
        '"Mushi", "Folder"',
        '"1"',
        '"", "2"',
        '""',
        '""',
    ])
    details.getByText("Please report this issue on the GitHub repository")
    details.getByText("No match")
    // The group has a button with the same name, so the lookup is limited to the expanded file's
    // region.
    fireEvent.click(details.getByRole("button", { name: "Open in Library Explorer" }))
    expect(appStore.get(libraryExplorerRevealPathAtom)).toBe("/anime/a.mkv")
    await waitFor(() => expect(appStore.get(libraryExplorerOpenAtom)).toBe(true))
})

test("reports a failed request, and lets the user retry it", async () => {
    server.refused.add(REQUEST)
    await renderPage(summary(1))
    await screen.findByText("No scan summaries available")
    // The reply was already stored by `renderPage`, so lifting the refusal is enough for the retry
    // to succeed.
    server.refused.delete(REQUEST)
    await userEvent.click(screen.getByRole("button", { name: "Retry" }))
    await waitFor(() => expect(screen.queryByText("No scan summaries available")).toBeNull())
})
