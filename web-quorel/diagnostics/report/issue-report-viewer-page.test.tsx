/*
 * Tests the viewer page as a user would operate it: a file goes into the input, and the test then
 * looks for texts and buttons. The server is a fake that holds replies, refuses chosen requests
 * and lists events, among them the error messages. Browser storage is replaced by spies, so that
 * no report carries over from one test to the next.
 */
import { fireEvent, screen, waitFor } from "@testing-library/react"
import { beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { IssueReportViewerPage } from "./issue-report-viewer-page"
import { readIssueReport } from "./read-issue-report"
import { storedIssueReport } from "./stored-issue-report"

const server = createFakeServer()
const DECOMPRESS = "POST /report/issue/decompress"
/**
 * Gives three timeline events: two requests, one of them failed, and one server log line with an
 * error. The body of the second request is JSON text that was itself encoded as a JSON string.
 */
const REPORT = {
    records: { page: "http://{client}/settings" },
    description: "The clock stops",
    networkLogs: [
        { method: "GET", url: "http://{server}/api/v1/status", status: 200, pageUrl: "$ref:page" },
        { method: "POST", url: "http://{server}/api/v1/login", status: 500, body: '"{\\"name\\":\\"Aki\\"}"' },
    ],
    serverLogs: "2026-12-23 10:00:00 |ERR|Refused",
}

/**
 * Takes the arguments of the `File` constructor. The input appears only after the stored report
 * has been looked up, so the search for it has to wait. Its label depends on whether a report is
 * shown.
 */
async function open(...content: ConstructorParameters<typeof File>) {
    await renderOnTestPage(<IssueReportViewerPage />)
    const input = await screen.findByLabelText(/Load (report|another) file/)
    fireEvent.change(input, { target: { files: [new File(...content)] } })
}
const press = async (name: string | RegExp) => fireEvent.click(await screen.findByRole("button", { name }))
/**
 * Waits because messages appear only after the file has been read or the server has replied.
 */
const until = (event: string) => waitFor(() => expect(server.events).toContain(event))

beforeEach(() => {
    vi.spyOn(console, "error").mockReturnValue()
    server.replies["GET /status"] = { serverHasPassword: false }
    // Starts each test without a stored report. A test that needs one overrides this before it
    // renders the page.
    vi.spyOn(storedIssueReport, "load").mockResolvedValue(undefined)
    vi.spyOn(storedIssueReport, "save").mockResolvedValue()
})

test("shows the lists of a report, and keeps the search text when the user switches between them", async () => {
    await open([JSON.stringify(REPORT)], "report.json")
    await screen.findByText("The clock stops")
    // What is stored is the report after reading, with references already replaced, not the
    // content of the file.
    expect(storedIssueReport.save).toHaveBeenCalledWith(readIssueReport(REPORT))
    expect(screen.queryByRole("button", { name: "Session Replay" })).toBeNull()

    await press("Network (2)")
    // Only the request with status 500 counts, not the one with 200.
    await press("Errors (1)")
    // The capitals check that the search ignores case, since the address has "login".
    fireEvent.change(screen.getByRole("textbox"), { target: { value: "LOGIN" } })
    await press(/login/)
    await screen.findByText(/"name": "Aki"/)

    await press("Timeline")
    // The search text is still set, so one of the three events is left.
    await screen.findByText("1 filtered events")
    fireEvent.change(screen.getByRole("textbox"), { target: { value: "" } })
    fireEvent.click(screen.getByRole("checkbox", { name: "Errors only" }))
    // The failed request and the server log line with the level ERR.
    await screen.findByText("2 filtered events")
})

test("sends an archive to the server to decompress it, and shows an error for unreadable files", async () => {
    server.refused.add(DECOMPRESS)
    // The name in capitals and the missing type check that the extension alone marks an archive,
    // in either case.
    await open(["PK"], "REPORT.ZIP")
    await until("error: Failed to decompress report")
    const input = screen.getByLabelText("Load report file")
    fireEvent.change(input, { target: { files: [new File(["PNG"], "picture.png")] } })
    await until("error: Failed to parse report")

    server.refused.clear()
    server.replies[DECOMPRESS] = REPORT
    // The opposite case: the name has no extension, so only the type marks the archive.
    fireEvent.change(input, { target: { files: [new File(["PK"], "issue", { type: "application/zip" })] } })
    await screen.findByText("The clock stops")
})

test("keeps showing the report if clearing it fails", async () => {
    // The invalid list checks that stored reports are read anew too. It becomes an empty list,
    // hence the "Clicks (0)" below.
    vi.mocked(storedIssueReport.load).mockResolvedValue({ ...readIssueReport({}), clickLogs: 3 } as never)
    vi.spyOn(storedIssueReport, "clear").mockRejectedValueOnce(new Error("The disk is full"))
    await renderOnTestPage(<IssueReportViewerPage />)
    await press("Clear report")
    await until("error: Failed to clear saved report")
    expect(screen.queryByRole("button", { name: "Clicks (0)" })).not.toBeNull()
})
