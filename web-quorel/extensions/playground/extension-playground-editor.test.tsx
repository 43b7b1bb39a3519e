import { fireEvent, screen, waitFor } from "@testing-library/react"
import { beforeEach, expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { appStore } from "@/core/state/app-store"
import { ExtensionPlaygroundEditor } from "./extension-playground-editor"
import { shortenConsolePrefix } from "./playground-log-line"
import { extensionPlaygroundCodeAtom } from "./playground-params"

const server = createFakeServer()
const RUN = "POST /extensions/playground/run"

beforeEach(() => {
    appStore.set(extensionPlaygroundCodeAtom, "class Provider {}")
    server.replies[RUN] = { logs: "21:00 |INF| extension > (console.log): Hello\n\nplain", value: "[\n\n]" }
})

async function choose(select: string, option: string) {
    fireEvent.click(screen.getByRole("combobox", { name: select }))
    fireEvent.click(await screen.findByRole("option", { name: option }))
}

test("runs a method with the values of its fields", async () => {
    await renderOnTestPage(<ExtensionPlaygroundEditor />)
    await choose("Method", "smartSearch")
    fireEvent.change(screen.getByLabelText("Query"), { target: { value: "Ferry" } })
    await choose("Resolution", "1080")
    fireEvent.keyDown(document.body, { key: "s", ctrlKey: true })
    await screen.findByText(/log > Hello/)
    const options = { query: "Ferry", episodeNumber: 0, resolution: "1080p", batch: false, bestReleases: false }
    const params = {
        type: "anime-torrent-provider",
        language: "typescript",
        code: "class Provider {}",
        function: "smartSearch",
        inputs: { mediaId: 0, options },
    }
    expect(server.events).toEqual([`${RUN} ${JSON.stringify({ params })}`])

    await choose("Type", "Manga Provider")
    fireEvent.click(screen.getByRole("button", { name: "Run" }))
    await waitFor(() => expect(server.events.at(-1)).toContain('"function":"search","inputs":{"mediaId":0}'))
})

test.each(["log", "error", "warn", "info", "debug"])(
    "shortens the prefix of lines that an extension logs with console.%s",
    (level) => {
        expect(shortenConsolePrefix(` extension > (console.${level}): Hello`)).toBe(` ${level} > Hello`)
    },
)
