import { fireEvent, screen, waitFor, within } from "@testing-library/react"
import { beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { AllExtensions } from "@/core/records/extension"
import { FakeWebSocket } from "@/core/socket/fake-websocket"
import { WebsocketContext } from "@/core/socket/socket-state"
import { waitForDrawing } from "@/ui/foundation/wait-for-drawing"
import { InstalledExtensionList } from "./installed-extension-list"

const server = createFakeServer()
const ALL = "POST /extensions/all"
const GRANT = "POST /extensions/plugin-permissions/grant"
const PERMISSIONS = "It wants to:\n• Folder: keep notes in C:\\Media\n• Network\n* It can't change your lists."

const extensions: AllExtensions = {
    extensions: [
        { id: "tide", name: "Tidewire", type: "anime-torrent-provider", version: "1.0", manifestURI: "https://a/t" },
        {
            id: "bell",
            name: "Bell",
            type: "plugin",
            version: "1.0",
            manifestURI: "https://a/b",
            readme: "javascript:0",
        },
    ],
    disabledExtensions: [{ id: "wall", name: "Wall", type: "plugin", manifestURI: "https://a/w" }],
    invalidExtensions: [
        {
            id: "rain",
            code: "plugin_permissions_not_granted",
            extension: { id: "rain", name: "Rain", manifestURI: "https://a/r" },
            pluginPermissionDescription: PERMISSIONS,
        },
        { id: "clock", code: "invalid_payload" },
    ],
    unsafeExtensions: { bell: {} },
    hasUpdate: [
        { extensionID: "tide", manifestURI: "https://a/t", version: "2.0" },
        { extensionID: "bell", manifestURI: "https://a/b", version: "2.0" },
    ],
}
const socket = new FakeWebSocket("ws://server")
const until = (event: string) => waitFor(() => expect(server.events).toContain(event))

beforeEach(async () => {
    server.replies[ALL] = extensions
    await renderOnTestPage(
        <WebsocketContext value={socket.asSocket()}>
            <InstalledExtensionList />
        </WebsocketContext>,
    )
    await screen.findByText("Permissions required")
})

test("groups extensions into sections, and filters all sections by the search text", async () => {
    const headings = () => screen.getAllByRole("heading").map(({ textContent }) => textContent)
    expect(headings()).toEqual([
        "Extensions",
        "Permissions required",
        "Rain",
        "Invalid extensions",
        "Unknown",
        "Disabled",
        "Wall",
        "Plugins",
        "Bell",
        "Anime torrents",
        "Tidewire",
    ])
    expect(screen.queryByRole("button", { name: "Documentation" })).toBeNull()
    const search = screen.getByRole("textbox")
    fireEvent.change(search, { target: { value: " WALL " } })
    expect(headings()).toEqual(["Extensions", "Disabled", "Wall"])
    fireEvent.change(search, { target: { value: "nothing" } })
    await screen.findByText("No extensions found matching your search.")
})

test("skips extensions with unsafe flags when updating all extensions", async () => {
    fireEvent.click(screen.getByRole("button", { name: "Update all" }))
    await until('POST /extensions/external/install {"manifestUri":"https://a/t"}')
    expect(server.events.slice(1)).toEqual([
        "info: Installing updates...",
        'warning: Skipped "bell" because it uses unsafe flags. Update it manually.',
        'POST /extensions/external/install {"manifestUri":"https://a/t"}',
    ])
})

test("grants permissions with the confirmation code that the server sends", async () => {
    server.replies[GRANT] = false
    fireEvent.click(screen.getByRole("button", { name: "Grant" }))
    const dialog = within(await screen.findByRole("dialog"))
    expect(dialog.getByText(/keep notes/).textContent).toBe("Folder: keep notes in C:\\Media")
    await waitForDrawing()
    vi.spyOn(performance, "now").mockReturnValueOnce(performance.now() + 1000)
    fireEvent.click(dialog.getByRole("button", { name: "Grant permissions" }))
    await until(`${GRANT} {"id":"rain","clientId":""}`)
    socket.push({ type: "grant-plugin-permission-check", payload: "rainbow$$$1" })
    socket.push({ type: "grant-plugin-permission-check", payload: "rain$$$42" })
    socket.push({ type: "grant-plugin-permission-check", payload: "rain$$$43" })
    await until(`${GRANT} {"id":"rain","clientId":"CODE:42"}`)
    expect(server.events.filter((event) => event.startsWith(GRANT))).toHaveLength(2)
})
