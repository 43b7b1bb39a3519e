import { act, fireEvent, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import type { ReactNode } from "react"
import { record as recordPage } from "rrweb"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { saveFile } from "@/core/browser/save-file"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { IssueRecording } from "@/core/records/issue-report"
import { FakeWebSocket } from "@/core/socket/fake-websocket"
import { WebsocketContext } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import { queryClient } from "@/core/state/query-client"
import { serverAuthTokenAtom } from "@/core/state/server-auth-token"
import { serverStatusAtom } from "@/core/state/server-status"
import { Modal } from "@/ui/overlays/modal"
import { IssueRecorder } from "./issue-recorder"
import { issueRecorderOpenAtom, issueRecorderRecordingAtom } from "./issue-recorder-state"
import { RecordIssueButton } from "./record-issue-button"

vi.mock("@/core/browser/save-file")
const endPageRecording = vi.hoisted(() => vi.fn())
vi.mock("rrweb", () => ({ record: vi.fn(() => endPageRecording) }))

const server = createFakeServer()
const user = userEvent.setup()
const SAVE = "POST /report/issue"
const DOWNLOAD = "GET /report/issue/download"
const press = (name: string) => fireEvent.click(screen.getByRole("button", { name, hidden: true }))
const ownFunctions = () => [window.fetch, XMLHttpRequest.prototype.open, XMLHttpRequest.prototype.send, console.error]

async function record(beside?: ReactNode): Promise<FakeWebSocket> {
    const socket = new FakeWebSocket("ws://server")
    await renderOnTestPage(
        <WebsocketContext value={socket.asSocket()}>
            <button type="button" className={"long-name ".repeat(6).trim()}>
                Play
            </button>
            <IssueRecorder />
            {beside}
        </WebsocketContext>,
    )
    act(() => {
        appStore.set(issueRecorderOpenAtom, true)
        appStore.set(issueRecorderRecordingAtom, true)
    })
    return socket
}

/** Returns the recording that was saved as a file. */
async function readRecording(): Promise<IssueRecording> {
    const file = vi.mocked(saveFile).mock.lastCall?.[0] as Blob
    return JSON.parse(await file.text())
}

beforeEach(() => {
    vi.spyOn(console, "error").mockReturnValue()
    server.refused.add(SAVE)
})

afterEach(() => {
    act(() => appStore.set(issueRecorderOpenAtom, false))
    appStore.set(serverStatusAtom, undefined)
    appStore.set(serverAuthTokenAtom, undefined)
    vi.restoreAllMocks()
})

test("saves a recording without secrets as a file if the server rejects it", async () => {
    const before = ownFunctions()
    const socket = await record()
    expect(ownFunctions().some((own, index) => own === before[index])).toBe(false)

    console.error("Refused", { password: "open sesame" })
    console.error(new Error("It broke"))
    const endless: { self?: object } = {}
    endless.self = endless
    console.error(endless)
    press("Play")
    press("Add note")
    fireEvent.change(screen.getByLabelText("Note"), { target: { value: "It stops" } })
    socket.push({ type: "settings-changed", payload: { token: "sesame" } })
    socket.push({ type: "plugin", payload: {} })
    socket.pushText("no JSON")
    queryClient.setQueryData(["settings"], { apiKey: "sesame", name: "n".repeat(300) })
    queryClient.setQueryData(["EXTENSIONS-get-extension-user-config", "pier"], { savedUserConfig: "sesame" })

    press("Stop & Save")
    expect(ownFunctions()).toEqual(before)
    await waitFor(() => expect(saveFile).toHaveBeenCalled())
    const recording = await readRecording()
    expect(JSON.stringify(recording)).not.toContain("sesame")
    expect(recording).toMatchObject({
        description: "It stops",
        consoleLogs: [
            { type: "error", content: 'Refused {"password":"***"}' },
            { type: "error", content: expect.stringContaining("It broke") },
        ],
        clickLogs: [
            { element: "BUTTON", className: JSON.stringify(`${"long-name ".repeat(6).trim()}...`), text: "Play" },
        ],
        websocketLogs: [{ eventType: "settings-changed", payload: { token: "***" } }],
    })
    expect(recording.reactQueryLogs[0]?.dataPreview).toHaveLength(200)
    await screen.findByRole("button", { name: "Start Recording" })
})

test("canceling the recording or closing the recorder restores the patched functions and saves nothing", async () => {
    const before = ownFunctions()
    await record()
    await waitFor(() => expect(recordPage).toHaveBeenCalled())
    press("Cancel recording")
    expect(ownFunctions()).toEqual(before)
    vi.useFakeTimers()
    press("Start Recording")
    act(() => vi.advanceTimersByTime(61_000))
    expect(screen.queryByText("01:01")).not.toBeNull()
    vi.useRealTimers()
    act(() => appStore.set(issueRecorderOpenAtom, false))
    expect(ownFunctions()).toEqual(before)
    expect(appStore.get(issueRecorderRecordingAtom)).toBe(false)
    await waitFor(() => expect(endPageRecording).toHaveBeenCalledTimes(vi.mocked(recordPage).mock.calls.length))
    expect(server.events).toEqual([])
})

test("a note can be written while a dialog stays open", async () => {
    await record(
        <Modal defaultOpen title="Search">
            <input />
        </Modal>,
    )
    press("Add note")
    const note = screen.getByLabelText("Note")
    fireEvent.pointerDown(note)
    note.focus()
    expect(document.activeElement).toBe(note)
    expect(screen.queryByRole("dialog", { name: "Search" })).not.toBeNull()
})

test("sends the note, screenshots and scanner logs to the server, and downloads its report", async () => {
    server.refused.clear()
    const headers = { "Content-Disposition": 'attachment; filename="report-7.zip"' }
    server.replies[DOWNLOAD] = new Response("zip", { headers })
    vi.spyOn(HTMLCanvasElement.prototype, "getContext").mockReturnValue({} as never)
    const { history } = await renderOnTestPage(
        <>
            <RecordIssueButton />
            <IssueRecorder />
        </>,
        "/settings",
    )
    press("Record an issue")
    await waitFor(() => expect(history.location.pathname).toBe("/"))
    fireEvent.click(screen.getByRole("checkbox", { name: "Include library scanner logs" }))
    press("Start Recording")
    await user.click(screen.getByRole("button", { name: "Add note" }))
    await user.type(screen.getByLabelText("Note"), "It stops")
    for (const [caption, button] of [
        ["The player", "Attach"],
        ["", "Attach"],
        ["", "Close"],
    ] as const) {
        const picker = screen.getByLabelText<HTMLInputElement>("Screenshot")
        const picked = vi.spyOn(picker, "click")
        press("Attach screenshot")
        expect(picked).toHaveBeenCalled()
        fireEvent.change(picker, { target: { files: [new File(["x"], "x.png", { type: "image/png" })] } })
        const field = await screen.findByLabelText(/^Add a caption/)
        if (caption) await user.type(field, caption)
        await user.click(screen.getByRole("button", { name: button }))
    }
    press("Stop & Save")
    await waitFor(() => expect(server.events).toContain("success: Issue report saved successfully"))
    const data = "data:image/png;base64,eA=="
    const recording = {
        description: "It stops",
        isAnimeLibraryIssue: true,
        screenshots: ["The player", "", ""].map((caption) => ({ data, caption })),
        navigationLogs: [{ from: "/settings", to: "/" }],
    }
    expect(server.getBodies(SAVE)).toMatchObject([recording])
    const [report, name] = vi.mocked(saveFile).mock.lastCall ?? []
    expect([await report?.text(), name]).toEqual(["zip", "report-7.zip"])
    press("Close")
    expect(screen.queryByRole("region", { name: "Issue Recorder" })).toBeNull()
})

test("signs the URL of the report if the server has a password", async () => {
    server.refused.clear()
    appStore.set(serverStatusAtom, { serverHasPassword: true })
    appStore.set(serverAuthTokenAtom, "key")
    await record()
    press("Stop & Save")
    const download = expect.stringMatching(/^GET \/report\/issue\/download\?token=.+/)
    await waitFor(() => expect(server.events).toContainEqual(download))
})

test("saves no file if the report can't be downloaded", async () => {
    server.refused = new Set([DOWNLOAD])
    vi.mocked(saveFile).mockClear()
    await record()
    press("Stop & Save")
    await screen.findByRole("button", { name: "Start Recording" })
    expect(server.events.slice(1)).toEqual([DOWNLOAD, "error: refused"])
    expect(saveFile).not.toHaveBeenCalled()
})
