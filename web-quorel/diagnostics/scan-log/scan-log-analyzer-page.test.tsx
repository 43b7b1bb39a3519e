import { fireEvent, screen, waitFor } from "@testing-library/react"
import { beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { clearSavedScanLog, loadSavedScanLog, saveScanLog } from "./saved-scan-log"
import { ScanLogAnalyzerPage } from "./scan-log-analyzer-page"

vi.mock("./saved-scan-log")

const server = createFakeServer()
const find = (name: string | RegExp) => screen.findByRole("button", { name })
const press = async (name: string | RegExp) => fireEvent.click(await find(name))

const matcher = (filename: string, message: string, members = {}) => ({
    context: "Matcher",
    filename,
    message,
    ...members,
})
const LOG = [
    { path: "/ferry.mkv", filename: "ferry.mkv", parsedData: { title: "Night Ferry" } },
    matcher("ferry.mkv", "Best match found", { id: 21, match: "Night Ferry", score: 15 }),
    matcher("clock.mkv", "No match found", { score: 9.9, level: "warn" }),
    { context: "FileHydrator", filename: "ferry.mkv", mediaId: 21, message: "Read", level: "error" },
]
    .map((line) => JSON.stringify(line))
    .join("\n")

beforeEach(() => {
    server.replies["GET /status"] = { serverHasPassword: false }
    vi.mocked(loadSavedScanLog).mockResolvedValue(undefined)
    vi.mocked(saveScanLog).mockResolvedValue()
    vi.mocked(clearSavedScanLog).mockResolvedValue()
})

test("saves a dropped log, and lists the files that it mentions", async () => {
    await renderOnTestPage(<ScanLogAnalyzerPage />)
    const prompt = await screen.findByText("Load a scan log file to begin analysis")
    fireEvent.dragEnter(prompt)
    fireEvent.dragEnter(prompt)
    fireEvent.dragLeave(prompt)
    expect(screen.queryByText("Drop log file")).not.toBeNull()
    fireEvent.drop(prompt, { dataTransfer: { files: [new File([LOG], "scan.png")] } })
    await screen.findByText("Pipeline")
    expect(screen.queryByText("Drop log file")).toBeNull()
    expect(saveScanLog).toHaveBeenCalledWith(LOG)

    await press("Matcher")
    await screen.findByText("2 files")
    await press("Issues")
    expect(screen.queryByText("clock.mkv")).not.toBeNull()
    fireEvent.change(screen.getByRole("textbox"), { target: { value: "FERRY" } })
    await screen.findByText("1 files")
    await press(/ferry\.mkv/)
    await press("View full flow")
    await screen.findByText("→ Night Ferry [21] (score: 15)")
    await press("← Back")
    expect((await find(/ferry\.mkv/)).getAttribute("aria-expanded")).toBe("false")
})

test("restores the last log on the next visit, and keeps it if clearing fails", async () => {
    vi.mocked(loadSavedScanLog).mockResolvedValue(LOG)
    vi.mocked(clearSavedScanLog).mockRejectedValueOnce(new Error("The disk is full"))
    await renderOnTestPage(<ScanLogAnalyzerPage />)
    await press("Clear log")
    await waitFor(() =>
        expect(server.events.slice(-2)).toEqual([
            "success: Restored previous scan log",
            "error: Failed to clear saved log",
        ]),
    )
    await press("Clear log")
    await screen.findByText("Load a scan log file to begin analysis")
})
