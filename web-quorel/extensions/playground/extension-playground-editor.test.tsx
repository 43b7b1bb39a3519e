import { act, fireEvent, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { copyToClipboard } from "@/core/browser/clipboard"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { appStore } from "@/core/state/app-store"
import { chooseOption } from "@/ui/fields/choose-option"
import { ExtensionPlaygroundEditor } from "./extension-playground-editor"
import { shortenConsolePrefix } from "./playground-log-line"
import { extensionPlaygroundCodeAtom } from "./playground-params"

vi.mock("@/core/browser/clipboard")
vi.mock("@/ui/code/code-mirror-editor", () => ({
    CodeMirrorEditor: ({ value, onChange }: { value: string; onChange: (value: string) => void }) => (
        <textarea aria-label="Code" value={value} onChange={(event) => onChange(event.target.value)} />
    ),
}))

const server = createFakeServer()
const RUN = "POST /extensions/playground/run"

beforeEach(() => {
    appStore.set(extensionPlaygroundCodeAtom, "class Provider {}")
    server.replies[RUN] = { logs: "21:00 |INF| extension > (console.log): Hello\n\nplain", value: "[\n\n]" }
})

test("runs a method with the values of its fields, and copies its output", async () => {
    await renderOnTestPage(<ExtensionPlaygroundEditor />)
    act(() => screen.getByLabelText("Media ID").focus())
    await userEvent.keyboard("21")
    await chooseOption("Method", "smartSearch")
    fireEvent.change(screen.getByLabelText("Query"), { target: { value: "Ferry" } })
    await chooseOption("Resolution", "1080")
    fireEvent.click(screen.getByRole("switch", { name: "Batch" }))
    fireEvent.keyDown(document.body, { key: "s", ctrlKey: true })
    await screen.findByText(/log > Hello/)
    const options = { query: "Ferry", episodeNumber: 0, resolution: "1080p", batch: true, bestReleases: false }
    const params = {
        type: "anime-torrent-provider",
        language: "typescript",
        code: "class Provider {}",
        function: "smartSearch",
        inputs: { mediaId: 21, options },
    }
    expect(server.events).toEqual([`${RUN} ${JSON.stringify({ params })}`])
    fireEvent.click(screen.getByRole("button", { name: "Copy" }))
    expect(copyToClipboard).toHaveBeenCalledWith("[\n\n]")
})

test("keeps the edited code, and runs it as another type and language", async () => {
    const page = await renderOnTestPage(<ExtensionPlaygroundEditor />)
    fireEvent.change(await screen.findByLabelText("Code"), { target: { value: "class Reader {}" } })
    page.unmount()
    await renderOnTestPage(<ExtensionPlaygroundEditor />)
    await chooseOption("Type", "Manga Provider")
    await chooseOption("Language", "Javascript")
    fireEvent.click(screen.getByRole("button", { name: "Run" }))
    const params = {
        type: "manga-provider",
        language: "javascript",
        code: "class Reader {}",
        function: "search",
        inputs: { mediaId: 0 },
    }
    await waitFor(() => expect(server.events).toEqual([`${RUN} ${JSON.stringify({ params })}`]))
})

test.each(["log", "error", "warn", "info", "debug"])(
    "shortens the prefix of lines that an extension logs with console.%s",
    (level) => {
        expect(shortenConsolePrefix(` extension > (console.${level}): Hello`)).toBe(` ${level} > Hello`)
    },
)
