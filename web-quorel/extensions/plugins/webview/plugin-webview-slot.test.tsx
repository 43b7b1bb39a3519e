/*
 * Tests the webview slot from both of its sides: plugins, which send documents and receive events,
 * and the documents themselves, which exchange window messages with the client. `showWebview`
 * renders a slot and waits for a first document from plugin "a", after which `post` can speak for
 * that document. Both rely on the token that the client writes into the document's source, so a
 * frame must be on the page before a valid message can be posted. The later tests follow a webview
 * through closing, hiding, repeated requests and dragging.
 */
import { act, fireEvent, screen, waitFor } from "@testing-library/react"
import { beforeEach, expect, test, vi } from "vitest"
import { isMainTabAtom } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import { renderWithPlugins } from "../render-with-plugins"
import { PluginWebviewSlot } from "./plugin-webview-slot"
import { WebviewPage } from "./webview-page"

beforeEach(() => {
    appStore.set(isMainTabAtom, true)
    for (const method of ["info", "warn"] as const) vi.spyOn(console, method).mockReturnValue()
})

const getFrame = (id: string) => document.getElementById(`webview-${id}`) as HTMLIFrameElement | null
/**
 * Reads the token from the script that the client inserted. The result is undefined while the
 * frame isn't shown.
 */
const getToken = (id: string) => getFrame(id)?.srcdoc.match(/WEBVIEW_TOKEN = "(.*)"/)?.[1]

async function showWebview(options: object = {}, slot = "home-screen-bottom") {
    const plugins = renderWithPlugins(<PluginWebviewSlot slot={slot} />)
    const send = (content: string, from = "a") =>
        plugins.sendFromPlugin(from, "webview:iframe", { slot, content, options })
    await send("<p>First</p>")
    // The component that renders the frames is imported on demand, so the first frame appears with
    // a delay.
    await waitFor(() => expect(getFrame(`a-${slot}`)).toBeTruthy())
    return { ...plugins, send }
}

/** Dispatches a message as if the webview's document had sent it. `event` overrides its properties. */
function post(webviewId: string, message: object, event: MessageEventInit = {}) {
    // `message` is spread last, so that a test can replace the token with an outdated one.
    const data = { webviewId, token: getToken(webviewId), ...message }
    const source = getFrame(webviewId)?.contentWindow
    // A sandboxed document without `allow-same-origin` has an opaque origin, which message events
    // report as the string "null".
    act(() => void window.dispatchEvent(new MessageEvent("message", { data, origin: "null", source, ...event })))
}

test.each([
    ["<p>Hi</p>", "|<p>Hi</p>"],
    [
        "<html><head><title>A</title></head><body>B</body></html>",
        "<html><head>|<title>A</title></head><body>B</body></html>",
    ],
    ["<html><body>B</body></html>", "<html><body>|B</body></html>"],
])("inserts the client's script into %j: %j", async (content, expected) => {
    const { send } = await showWebview()
    await send(content)
    // The `s` flag lets the pattern span the line breaks of the script. The bar then marks where
    // the script was inserted: at the start of the head if there is one, else of the body, else of
    // the content.
    expect(getFrame("a-home-screen-bottom")?.srcdoc.replace(/<script>.*<\/script>/s, "|")).toBe(expected)
})

test("documents can't access the client, and can embed other web pages", async () => {
    await showWebview()
    const frame = getFrame("a-home-screen-bottom")
    // The exact match matters: adding `allow-same-origin` would give the document the client's
    // origin, and with it access to the client's page and storage.
    expect(frame?.getAttribute("sandbox")).toBe("allow-scripts allow-forms")
    expect(frame?.hasAttribute("credentialless")).toBe(true)
})

test("a plugin receives only messages from its own current document", async () => {
    const id = "a-home-screen-bottom"
    const { send, sentToPlugins } = await showWebview()
    const trigger = { type: "plugin-webview-trigger", event: "pin" }
    post(id, trigger, { origin: "https://elsewhere.example" })
    post(id, trigger, { source: window })
    // Has to be read before the next document arrives, because that one gets a new token.
    const oldToken = getToken(id)
    await send("<p>Second</p>")
    post(id, { ...trigger, token: oldToken })
    expect(vi.mocked(console.warn).mock.calls.map(([line]) => line)).toEqual([
        "[PLUGIN WEBVIEWS] Rejected message from invalid origin",
        "[PLUGIN WEBVIEWS] Rejected message from another window",
        "[PLUGIN WEBVIEWS] Rejected message with invalid token",
    ])

    post(id, { ...trigger, payload: { at: 3 } })
    // A payload that isn't an object reaches the plugin as an empty object.
    post(id, { ...trigger, payload: 0 })
    const message = { slot: "home-screen-bottom", eventName: "pin" }
    await waitFor(() =>
        expect(sentToPlugins("webview:post-message")).toEqual([
            ["a", { ...message, event: { at: 3 } }],
            ["a", { ...message, event: {} }],
        ]),
    )
})

test("a document receives state only from its own plugin and only in the main tab", async () => {
    const id = "a-home-screen-bottom"
    const { sendFromPlugin } = await showWebview()
    // Shadows the helper `post` within this test: here it is the spy on messages to the document.
    const post = vi.spyOn(getFrame(id)?.contentWindow as Window, "postMessage").mockReturnValue()
    const state = { webviewId: id, key: "pins", value: 3 }
    // The state names the webview of "a" but comes from "b", so the webview id alone must not be
    // enough.
    await sendFromPlugin("b", "webview:sync-state", state)
    act(() => appStore.set(isMainTabAtom, false))
    await sendFromPlugin("a", "webview:sync-state", state)
    expect(post).not.toHaveBeenCalled()

    act(() => appStore.set(isMainTabAtom, true))
    await sendFromPlugin("a", "webview:sync-state", state)
    // Called once in total, so neither of the two earlier messages was delivered late. The target
    // origin has to be "*", because an opaque origin can't be named.
    expect(post).toHaveBeenCalledExactlyOnceWith(
        { type: "plugin-webview-sync", key: "pins", value: 3, token: getToken(id) },
        "*",
    )
})

// The document reports 400 by 90 in every case, but that counts only with `autoHeight`. Otherwise
// the options decide, with `style` overriding `height`, and `fullWidth` overrides the reported
// width.
test.each([
    [{ height: "50px" }, "", "50px"],
    [{ width: 120, height: 50, style: "height: 70px" }, "120px", "70px"],
    [{ autoHeight: true }, "400px", "90px"],
    [{ autoHeight: true, fullWidth: true }, "100%", "90px"],
])("with %j, a document of 400 by 90 pixels is shown with a size of %s by %s", async (options, width, height) => {
    await showWebview(options)
    post("a-home-screen-bottom", { type: "plugin-webview-resize", width: 400, height: 90 })
    expect(getFrame("a-home-screen-bottom")?.style).toMatchObject({ width, height })
})

test("a document can request the width of the area that it may fill", async () => {
    const id = "a-home-screen-bottom"
    await showWebview()
    const frame = getFrame(id) as HTMLIFrameElement
    const answer = vi.spyOn(frame.contentWindow as Window, "postMessage").mockReturnValue()
    // Gives the container a width without real layout. The answer must be this width, not that of
    // the iframe.
    vi.spyOn(frame.parentElement as HTMLElement, "offsetWidth", "get").mockReturnValue(640)
    post(id, { type: "plugin-webview-request-container-width" })
    const width = { type: "plugin-webview-container-width", width: 640, token: getToken(id) }
    expect(answer).toHaveBeenCalledExactlyOnceWith(width, "*")
})

test("removes a webview when its own plugin hides or closes it or is unloaded", async () => {
    const { sendFromPlugin, send, push } = await showWebview()
    await send("<p>Other</p>", "b")
    const ids = () => [...document.querySelectorAll("iframe")].map(({ id }) => id)
    const all = ["webview-a-home-screen-bottom", "webview-b-home-screen-bottom"]
    // "b" names the webview of "a", and closing requires that the sender owns it.
    await sendFromPlugin("b", "webview:close", { webviewId: "a-home-screen-bottom" })
    expect(ids()).toEqual(all)
    await sendFromPlugin("a", "webview:close", { webviewId: "a-home-screen-bottom" })
    expect(ids()).toEqual(all.slice(1))
    // Hiding removes the iframe but keeps the webview in the slot's state, so sending the document
    // without `hidden` shows it again.
    const hidden = { slot: "home-screen-bottom", content: "<p>Other</p>", options: { hidden: true } }
    await sendFromPlugin("b", "webview:iframe", hidden)
    expect(ids()).toEqual([])
    await send("<p>Other</p>", "b")
    expect(ids()).toEqual(all.slice(1))
    await push("plugin-unloaded", "b")
    expect(ids()).toEqual([])
})

test("a slot for one plugin ignores other plugins' documents", async () => {
    const { sendFromPlugin, sentToPlugins } = renderWithPlugins(<PluginWebviewSlot slot="screen" extensionId="a" />)
    await waitFor(() => expect(sentToPlugins("webview:mounted")).toEqual([[undefined, { slot: "screen" }]]))
    // Sent before the document of "a", so that by the time the frame of "a" is there, this one has
    // been handled too.
    await sendFromPlugin("b", "webview:iframe", { slot: "screen", content: "" })
    await sendFromPlugin("a", "webview:iframe", { slot: "screen", content: "" })
    await waitFor(() => expect(getFrame("a-screen")).toBeTruthy())
    expect(getFrame("b-screen")).toBeNull()
})

test("a plugin's page disappears when the user opens another plugin's page", async () => {
    const { visit, sendFromPlugin, sentToPlugins } = renderWithPlugins(<WebviewPage />)
    const openPage = async (id: string) => {
        await visit(`/webview?id=${id}`)
        // Both plugins answer for each page, so the page itself has to pick the document of the
        // plugin in the address.
        for (const sender of ["a", "b"]) await sendFromPlugin(sender, "webview:iframe", { slot: "screen", content: "" })
        await waitFor(() => expect(getFrame(`${id}-screen`)).toBeTruthy())
    }
    expect(screen.getByText("This plugin shows nothing here")).toBeTruthy()
    await openPage("a")
    await openPage("b")
    expect(getFrame("a-screen")).toBeNull()
    await waitFor(() => expect(sentToPlugins("webview:unmounted")).toContainEqual([undefined, { slot: "screen" }]))
})

test("notifies plugins about the slot again when this becomes the main tab", async () => {
    // Set before rendering, because the slot reacts to a change of this value and not to its first
    // one.
    appStore.set(isMainTabAtom, false)
    const { sentToPlugins } = renderWithPlugins(<PluginWebviewSlot slot="fixed" />)
    await waitFor(() => expect(sentToPlugins("webview:mounted")).toHaveLength(1))
    act(() => appStore.set(isMainTabAtom, true))
    await waitFor(() => expect(sentToPlugins("webview:mounted")).toHaveLength(2))
})

test("keeps a document that its plugin sends again on request, and reloads one that is sent without a request", async () => {
    const id = "a-home-screen-bottom"
    const { send, sentToPlugins } = await showWebview({ width: "50px" })
    const askAgain = () => {
        // Two separate `act` calls, so that the slot renders with each value. Within a single one,
        // the change to false and back could go unnoticed.
        for (const isMainTab of [false, true]) act(() => appStore.set(isMainTabAtom, isMainTab))
    }
    const token = getToken(id)
    const loads = () => sentToPlugins("webview:loaded").length
    await waitFor(() => expect(loads()).toBe(1))

    // The mount was request 1, so now 3 are sent and 1 is answered. The next two documents answer
    // requests 2 and 3 and keep their token, and the one after that finds no open request and is
    // loaded anew.
    askAgain()
    askAgain()
    await send("<p>First</p>")
    await send("<p>First</p>")
    expect(getToken(id)).toBe(token)
    await waitFor(() => expect(loads()).toBe(2))
    await send("<p>First</p>")
    expect(getToken(id)).not.toBe(token)

    // An open request alone doesn't keep the old document: the content has to be equal as well.
    askAgain()
    await send("<p>Second</p>")
    expect(getFrame(id)?.srcdoc).toContain("Second")
})

test("a floating window stays where it was dragged, even with another document or after being hidden", async () => {
    const { send, sendFromPlugin, visit } = await showWebview({ window: { draggable: true, defaultX: 200 } }, "fixed")
    const frame = getFrame("a-fixed")
    expect(frame?.closest("body > .plugin-webview-portal")).toBeTruthy()
    expect(frame?.style).toMatchObject({ left: "200px", top: "0px", zIndex: "100" })

    const handle = document.querySelector('[data-plugin-webview-el="drag-handle"]') as HTMLElement
    // The simulated pointer events have no real pointer that could be captured.
    handle.setPointerCapture = () => {}
    fireEvent.pointerDown(handle, { clientX: 210, clientY: 10 })
    // Moves the window by 100 and 30 pixels, from 200, 0 to 300, 30.
    fireEvent.pointerMove(handle, { clientX: 310, clientY: 40 })
    fireEvent.lostPointerCapture(handle)
    // Capture was lost before this move, so the drag has ended and the position must not change.
    fireEvent.pointerMove(handle, { clientX: 500, clientY: 500 })
    await send("<p>Second</p>")
    expect(frame?.style).toMatchObject({ left: "300px", top: "30px" })
    // `frame` was looked up before the drag, so this also shows that the iframe element is reused
    // for the new document.
    expect(frame?.srcdoc).toContain("Second")
    await sendFromPlugin("a", "webview:iframe", { slot: "fixed", content: "", options: { hidden: true } })
    expect(getFrame("a-fixed")).toBeNull()
    await send("<p>Second</p>")
    // The dragged position survives because the component that stores it stays mounted while it
    // renders nothing.
    expect(getFrame("a-fixed")?.style).toMatchObject({ left: "300px", top: "30px" })

    // On this page, the user can disable the plugin, so its window must not cover anything.
    await visit("/extensions")
    // The container is hidden rather than removed, which keeps the documents running.
    expect(document.querySelector<HTMLElement>(".plugin-webview-portal")?.style.display).toBe("none")
})
