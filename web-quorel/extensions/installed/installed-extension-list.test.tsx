/*
 * Tests the installed tab of the extensions page as a whole, from what the user clicks to the
 * requests that reach a fake server. Before each test the page is rendered with the same set of
 * extensions, and the test starts once the list is visible. Tests change the server's replies
 * before the action that causes the request, then compare the recorded events or the text on the
 * screen. Messages from the server are imitated by pushing them through a fake web socket.
 */
import { act, fireEvent, screen, waitFor, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { AllExtensions } from "@/core/records/extension"
import { FakeWebSocket } from "@/core/socket/fake-websocket"
import { WebsocketContext } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import { queryClient } from "@/core/state/query-client"
import { waitForDrawing } from "@/ui/foundation/wait-for-drawing"
import { ExtensionsPage } from "../page/extensions-page"
import { extensionsPageTabAtom } from "../page/extensions-page-tab"

interface FakeEditorProps {
    original?: string
    value: string
    onChange: (value: string) => void
}

// Vitest moves this call above the imports, so the page gets the fake editor from the start. With
// an original text it shows a comparison as one string, such as "ding() → dong()", which a test
// can find by its text; without one it is a plain text area that can be changed with fireEvent.
vi.mock("@/ui/code/code-mirror-editor", () => ({
    CodeMirrorEditor: ({ original, value, onChange }: FakeEditorProps) =>
        original === undefined ? (
            <textarea value={value} onChange={(event) => onChange(event.target.value)} />
        ) : (
            <p>{`${original} → ${value}`}</p>
        ),
}))

/**
 * Records requests and toasts in a single list, events, in the order in which they happen.
 * Requests appear as method, path and JSON body, toasts as "info: ..." or "warning: ...".
 */
const server = createFakeServer()
const ALL = "POST /extensions/all"
const FETCH = "POST /extensions/external/fetch"
const GRANT = "POST /extensions/plugin-permissions/grant"
/**
 * The text holds the cases that the permission dialog has to handle: two bullet points, a
 * backslash in a path and a closing remark that starts with an asterisk.
 */
const PERMISSIONS = "It wants to:\n• Folder: keep notes in C:\\Media\n• Network\n* It can't change your lists."

/**
 * Each extension stands for a state. Tidewire has an update, Bell has one too but uses unsafe
 * flags, Pier lacks its preferences, Folder is built in and Wall is disabled. Rain waits for
 * permissions, Vane has invalid code, and "clock" is so broken that the server sends no extension
 * for it. Changing an entry affects several tests, above all the expected headings.
 */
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
        { id: "pier", name: "Pier", type: "custom-source", userConfig: {} },
        { id: "folder", name: "Folder", type: "manga-provider", manifestURI: "builtin" },
    ],
    disabledExtensions: [
        {
            id: "wall",
            name: "Wall",
            type: "plugin",
            version: "1.0",
            manifestURI: "https://a/w",
            readme: "https://a/readme",
            description: "Shows the notes of all your friends",
        },
    ],
    invalidExtensions: [
        {
            id: "rain",
            code: "plugin_permissions_not_granted",
            extension: { id: "rain", name: "Rain", manifestURI: "https://a/r" },
            pluginPermissionDescription: PERMISSIONS,
        },
        { id: "clock", code: "invalid_payload" },
        {
            id: "vane",
            code: "invalid_payload",
            reason: "Unexpected token",
            extension: { id: "vane", name: "Vane", manifestURI: "https://a/v" },
        },
    ],
    invalidUserConfigExtensions: [{ id: "pier", reason: "user config is missing" }],
    unsafeExtensions: { bell: {}, rain: {} },
    hasUpdate: [
        { extensionID: "tide", manifestURI: "https://a/t", version: "2.0" },
        { extensionID: "bell", manifestURI: "https://a/b", version: "2.0", payload: "dong()" },
    ],
}
const socket = new FakeWebSocket("ws://server")
/**
 * Waits for the button and searches the whole page, so it also reaches buttons in dialogs, which
 * lie outside the cards. The name must match exactly one accessible button.
 */
const press = async (name: string) => fireEvent.click(await screen.findByRole("button", { name }))
/**
 * Limits the search to one card, since names such as "Info" occur on many of them. The card is the
 * article around the heading with the extension's name.
 */
const pressOnCard = (card: string, name: string) => {
    const article = screen.getByRole("heading", { name: card }).closest("article") as HTMLElement
    fireEvent.click(within(article).getByRole("button", { name }))
}
/**
 * Waits until exactly this event has been recorded; a request with another body doesn't count.
 */
const until = (event: string) => waitFor(() => expect(server.events).toContain(event))

let history: Awaited<ReturnType<typeof renderOnTestPage>>["history"]

// Waiting for "Permissions required" ensures that the list has loaded, so that tests can use getBy
// queries at once.
beforeEach(async () => {
    server.replies[ALL] = extensions
    const page = await renderOnTestPage(
        <WebsocketContext value={socket.asSocket()}>
            <ExtensionsPage />
        </WebsocketContext>,
    )
    history = page.history
    await screen.findByText("Permissions required")
})

// The store is shared by all tests in this file. Without the reset, the tab chosen in the
// marketplace test would remain, and a test after it would wait in vain for the installed list.
afterEach(() => appStore.set(extensionsPageTabAtom, "installed"))

test("groups extensions into sections, and filters all sections by the search text", async () => {
    const headings = () => screen.getAllByRole("heading").map(({ textContent }) => textContent)
    // The first heading is the page's own. Within "Invalid extensions" the order follows the ids,
    // "clock" before "vane", and the entry without an extension is titled "Unknown".
    expect(headings()).toEqual([
        "Extensions",
        "Permissions required",
        "Rain",
        "Invalid extensions",
        "Unknown",
        "Vane",
        "Disabled",
        "Wall",
        "Plugins",
        "Bell",
        "Custom Sources",
        "Pier",
        "Anime torrents",
        "Tidewire",
        "Manga",
        "Folder",
    ])
    await screen.findByLabelText("Some extensions need your attention")
    expect(screen.getByRole("link", { name: "Pier" }).getAttribute("href")).toBe("/custom-sources?provider=pier")
    const search = screen.getByRole("textbox")
    // The first text checks that case and outer spaces are ignored, the second that descriptions
    // are searched. Sections without a match lose their heading too.
    for (const text of [" WALL ", "your friends"]) {
        fireEvent.change(search, { target: { value: text } })
        expect(headings()).toEqual(["Extensions", "Disabled", "Wall"])
    }
    fireEvent.change(search, { target: { value: "nothing" } })
    await screen.findByText("No extensions found matching your search.")
})

test("skips extensions with unsafe flags when updating all extensions", async () => {
    fireEvent.click(screen.getByRole("button", { name: "Update all" }))
    await until('POST /extensions/external/install {"manifestUri":"https://a/t"}')
    // The slice drops the one event recorded before the click. The exact comparison also proves
    // that no install request is sent for Bell.
    expect(server.events.slice(1)).toEqual([
        "info: Installing updates...",
        'warning: Skipped "bell" because it uses unsafe flags. Update it manually.',
        'POST /extensions/external/install {"manifestUri":"https://a/t"}',
    ])
})

test("grants permissions with the confirmation code that the server sends", async () => {
    // With this reply the first request doesn't complete the grant, so the dialog has to wait for
    // the confirmation code from the socket.
    server.replies[GRANT] = false
    fireEvent.click(screen.getByRole("button", { name: "Grant" }))
    const dialog = within(await screen.findByRole("dialog"))
    expect(dialog.queryByText(/relies on unsafe flags/)).not.toBeNull()
    // The exact text shows that the permissions are split into separate items, that the bullet is
    // removed and that the backslash is kept.
    expect(dialog.getByText(/keep notes/).textContent).toBe("Folder: keep notes in C:\\Media")
    await waitForDrawing()
    // Moves the next reading of the clock one second ahead, without a real delay. It holds for a
    // single reading, so it has to come directly before the click; an earlier reading would use it
    // up.
    vi.spyOn(performance, "now").mockReturnValueOnce(performance.now() + 1000)
    fireEvent.click(dialog.getByRole("button", { name: "Grant permissions" }))
    await until(`${GRANT} {"id":"rain","clientId":""}`)
    // The part before "$$$" names the extension. "rainbow" merely begins with "rain", so this
    // message must be ignored, which comparing by prefix would miss. The next message is the right
    // one, and the third checks that a second code for the same extension causes no further
    // request.
    socket.push({ type: "grant-plugin-permission-check", payload: "rainbow$$$1" })
    socket.push({ type: "grant-plugin-permission-check", payload: "rain$$$42" })
    socket.push({ type: "grant-plugin-permission-check", payload: "rain$$$43" })
    await until(`${GRANT} {"id":"rain","clientId":"CODE:42"}`)
    // One request without a code and one with code 42; codes 1 and 43 must not add any.
    expect(server.events.filter((event) => event.startsWith(GRANT))).toHaveLength(2)
})

// Each row has a card, the buttons to press in order and the end of the expected request. The
// first button is pressed on the card, the others wherever they appear. Bell's row shows that an
// extension with unsafe flags can still be updated by itself, though "Update all" skips it.
test.each([
    ["Tidewire", ["Info", "Disable"], 'disabled {"id":"tide","disabled":true}'],
    ["Wall", ["Info", "Enable"], 'disabled {"id":"wall","disabled":false}'],
    ["Bell", ["Info", "Install update"], 'install {"manifestUri":"https://a/b"}'],
    ["Bell", ["Info", "Reload"], 'reload {"id":"bell"}'],
    ["Vane", ["Reload"], 'reload {"id":"vane"}'],
    ["Vane", ["Settings", "Uninstall", "Confirm"], 'uninstall {"id":"vane"}'],
    ["Rain", ["Settings", "Uninstall", "Confirm"], 'uninstall {"id":"rain"}'],
])("on the card of %s, %j sends %s", async (card, [first = "", ...others], request) => {
    pressOnCard(card, first)
    for (const name of others) await press(name)
    await until(`POST /extensions/external/${request}`)
    // Guards against extra requests, such as an uninstall that is sent before the user confirms
    // it.
    expect(server.events.filter((event) => event.includes("/external/"))).toHaveLength(1)
})

test("checks an extension for updates, and offers a newer version until it's installed", async () => {
    // The same version as the installed one, so no update may be offered.
    server.replies[FETCH] = { version: "1.0" }
    pressOnCard("Wall", "Info")
    await press("Check for updates")
    await until("info: The extension is up to date")
    expect(server.events).toContain(`${FETCH} {"manifestUri":"https://a/w"}`)
    expect(screen.queryByText("Install update")).toBeNull()

    // The new version has a different manifest address, which shows that the install uses the
    // address just fetched and not the one stored with the extension.
    server.replies[FETCH] = { version: "3.0", manifestURI: "https://a/w3" }
    await press("Check for updates")
    await screen.findByText("3.0")
    await press("Install update")
    await until('POST /extensions/external/install {"manifestUri":"https://a/w3"}')
    // The server's list still has Wall at 1.0, so the offer has to disappear because of the
    // install, not because of a newer version in the list.
    await waitFor(() => expect(screen.queryByText("3.0")).toBeNull())
})

test("checks all extensions for updates, and shows the new versions", async () => {
    // Wall had no update before, so "1.0 → 4.0" can only come from the new reply. It also shows
    // that disabled extensions get the update badge.
    server.replies[ALL] = { ...extensions, hasUpdate: [{ extensionID: "wall", version: "4.0" }] }
    await press("Check for updates")
    await screen.findByText("1.0 → 4.0")
    expect(server.events.at(-1)).toBe(`${ALL} {"withUpdates":true}`)
})

test("changes an extension's preferences, and keeps unsaved changes when the dialog closes", async () => {
    const CONFIG = "GET /extensions/user-config/pier"
    // The fields cover the sources of a starting value: "key" has a saved one, "size" falls back
    // to its default, "subs" has neither, and "dubs" has a saved "true" that must win over its
    // default "false".
    const fields = [
        { name: "key", type: "text", label: "Key" },
        { name: "size", type: "select", label: "Size", default: "s", options: [{ value: "s", label: "Small" }] },
        { name: "subs", type: "switch", label: "Subtitles" },
        { name: "dubs", type: "switch", label: "Dubs", default: "false" },
    ]
    const saveOnServer = (key: string) => {
        server.replies[CONFIG] = {
            userConfig: { version: 2, fields },
            savedUserConfig: { values: { key, dubs: "true" } },
        }
    }
    saveOnServer("abc")
    pressOnCard("Pier", "Preferences")
    await screen.findByText("Fill out the required configuration options.")
    expect(screen.getByLabelText("Key")).toHaveProperty("value", "abc")
    expect(screen.getByRole("combobox", { name: "Size" }).textContent).toBe("Small")
    // Asking for a checked switch also verifies that the saved value was used before the click
    // turns it off.
    fireEvent.click(screen.getByRole("switch", { name: "Dubs", checked: true }))
    fireEvent.change(screen.getByLabelText("Key"), { target: { value: "xyz" } })
    fireEvent.click(screen.getByRole("switch", { name: "Subtitles" }))
    await press("Close")
    pressOnCard("Pier", "Preferences")
    await screen.findByLabelText("Key")
    screen.getByRole("switch", { name: "Dubs", checked: false })
    // Set before saving, so that the final check can tell the two apart: "xyz" is what the user
    // typed, "XYZ" what the server returns afterwards.
    saveOnServer("XYZ")
    await press("Save")
    // Switches are sent as the strings "true" and "false", and the untouched "size" is sent with
    // its default.
    const values = { key: "xyz", size: "s", subs: "true", dubs: "false" }
    await until(`POST /extensions/user-config ${JSON.stringify({ id: "pier", version: 2, values })}`)
    await waitFor(() => expect(screen.getByLabelText("Key")).toHaveProperty("value", "XYZ"))
})

test("compares an extension's code with its newest update's", async () => {
    server.replies["GET /extensions/payload/bell"] = "ding()"
    pressOnCard("Bell", "1.0 → 2.0")
    await screen.findByText("ding() → dong()")
    await press("Close")
    pressOnCard("Bell", "Info")
    await press("View updated code")
    await screen.findByText("ding() → dong()")
    // Closes the comparison but not the settings dialog under it, whose "Check for updates" button
    // is pressed next.
    fireEvent.keyDown(document.activeElement as Element, { key: "Escape" })
    server.replies[FETCH] = { version: "3.0", payload: "clang()" }
    await press("Check for updates")
    await screen.findByText("3.0")
    await press("View updated code")
    // The list still offers 2.0 with "dong()", so the code from the latest check has to take
    // precedence.
    await screen.findByText("ding() → clang()")
})

test("keeps the editor open with unsaved code when the saved code makes an extension valid or invalid", async () => {
    server.replies["GET /extensions/payload/vane"] = "turn("
    pressOnCard("Vane", "Code")
    const editor = await screen.findByDisplayValue("turn(")
    const vane = { id: "vane", name: "Vane", type: "plugin" as const }
    // Replaces the server's list and reloads it, as happens after saving code. Here it moves Vane
    // from the invalid section to the plugins and back, which replaces its card each time.
    const list = (others: AllExtensions) => {
        server.replies[ALL] = others
        return act(() => queryClient.invalidateQueries())
    }
    fireEvent.change(editor, { target: { value: "turn() // t" } })
    await list({ extensions: [vane] })
    await waitFor(() => expect(screen.queryByText("Invalid extensions")).toBeNull())
    expect(editor).toHaveProperty("value", "turn() // t")
    await list({ invalidExtensions: [{ id: "vane", code: "invalid_payload", extension: vane }] })
    await screen.findByText("Invalid extensions")
    // Comparing the element itself, not just its text, proves that the editor was never mounted
    // anew.
    expect(screen.getByDisplayValue("turn() // t")).toBe(editor)
})

test("opens an extension's documentation from its card and from its details", async () => {
    const open = vi.spyOn(window, "open").mockReturnValue(null)
    pressOnCard("Wall", "Documentation")
    pressOnCard("Wall", "Info")
    await press("Documentation")
    // The button on the card and the one in the dialog must open the same address in the same way.
    expect(open.mock.calls).toEqual(Array(2).fill(["https://a/readme", "_blank"]))
})

test("opens an extension's whole description", async () => {
    pressOnCard("Wall", "Shows the notes of all your friends")
    await within(await screen.findByRole("dialog")).findByText("Shows the notes of all your friends")
})

test("shows why an extension couldn't be loaded", async () => {
    pressOnCard("Vane", "Error details")
    await screen.findByText("Unexpected token")
})

test("doesn't offer to change a built-in extension", async () => {
    pressOnCard("Folder", "Info")
    const dialog = within(await screen.findByRole("dialog"))
    // Folder is enabled, so the list allows reloading it, yet the dialog may offer nothing but
    // "Close".
    expect(dialog.getAllByRole("button")).toEqual([dialog.getByRole("button", { name: "Close" })])
})

test("recognizes a disabled extension as installed when the user adds it", async () => {
    // The reply has just an id, so the extension must be recognized by that, and among the
    // disabled ones.
    server.replies[FETCH] = { id: "wall" }
    await press("Add extensions")
    fireEvent.change(screen.getByLabelText("Manifest URL"), { target: { value: "https://a/w" } })
    await press("Find")
    await screen.findByText("This extension is already installed.")
})

test("the menu leads to the playground and to the marketplace", async () => {
    server.replies["GET /extensions/marketplace"] = []
    // userEvent sends the pointer events around a click as well, while fireEvent.click sends the
    // click alone.
    const user = userEvent.setup()
    await user.click(screen.getByRole("button", { name: "More" }))
    await user.click(await screen.findByRole("menuitem", { name: "Playground" }))
    expect(history.location.pathname).toBe("/extensions/playground")
    await user.click(screen.getByRole("button", { name: "More" }))
    await user.click(await screen.findByRole("menuitem", { name: "Marketplace" }))
    await screen.findByRole("heading", { name: "Marketplace" })
})
