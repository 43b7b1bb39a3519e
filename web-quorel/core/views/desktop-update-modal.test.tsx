import { QueryClientProvider } from "@tanstack/react-query"
import { act, cleanup, fireEvent, render, screen } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "../api/fake-server"
import { FakeWebSocket } from "../socket/fake-websocket"
import { WebsocketContext } from "../socket/socket-state"
import { appStore } from "../state/app-store"
import {
    desktopUpdateInstalledAtom,
    desktopUpdateInstallingAtom,
    desktopUpdateModalOpenAtom,
} from "../state/desktop-update"
import { queryClient } from "../state/query-client"
import { serverStatusAtom } from "../state/server-status"
import "./desktop-update-dialog"
import { DesktopUpdateModal } from "./desktop-update-modal"
import { updateCheckAtom, updateDownloadAtom } from "./desktop-updater"

const server = createFakeServer()
const listeners = new Map<string, (payload?: unknown) => void>()
const bridge = {
    platform: "win32",
    on: (channel: string, listener: () => void) => {
        listeners.set(channel, listener)
        return () => listeners.delete(channel)
    },
    checkForUpdates: vi.fn(),
    killServer: vi.fn(),
    installUpdate: vi.fn(),
    send: vi.fn(),
}
const socket = new FakeWebSocket("ws://server")

const release = { version: "3.5.0", tag_name: "v3.5.0", html_url: "https://code.example/3.5.0", body: "- New" }
const found = { updateAvailable: true, updateDownloaded: false }

beforeEach(() => {
    vi.useFakeTimers()
    vi.stubGlobal("desktopBridge", bridge)
    bridge.platform = "win32"
    bridge.checkForUpdates.mockReset().mockResolvedValue(found)
    for (const call of ["killServer", "installUpdate", "send"] as const) {
        bridge[call].mockReset().mockImplementation(async () => void server.events.push(call))
    }
    appStore.set(serverStatusAtom, {})
    appStore.set(desktopUpdateModalOpenAtom, false)
    appStore.set(desktopUpdateInstallingAtom, false)
    appStore.set(desktopUpdateInstalledAtom, false)
    appStore.set(updateCheckAtom, { isPending: true, isAvailable: false })
    appStore.set(updateDownloadAtom, { stage: "none", percent: 0 })
    server.replies["GET /latest-update"] = { current_version: "3.4.0", release }
    server.replies["GET /changelog?before=3.5.0&after=3.4.0"] = []
})
afterEach(() => appStore.set(serverStatusAtom, undefined))

const pass = (milliseconds = 10) => act(() => vi.advanceTimersByTimeAsync(milliseconds))

async function show() {
    render(
        <QueryClientProvider client={queryClient}>
            <WebsocketContext value={socket.asSocket()}>
                <DesktopUpdateModal collapsed={false} />
            </WebsocketContext>
        </QueryClientProvider>,
    )
    await pass()
    await pass()
    server.events = []
}

const text = () => document.body.textContent
const press = async (name: string) => {
    fireEvent.click(screen.getByRole("button", { name }))
    await pass()
}
const report = async (channel: string, payload?: unknown) => {
    act(() => listeners.get(channel)?.(payload))
    await pass()
}

const INSTALLATION = [
    "info: Shutting down server...",
    "killServer",
    "info: Installing update...",
    "installUpdate",
    "info: Update installed. Restarting app...",
]

test("downloads the update, stops the server and installs the update once after a single click, even if the download ends twice", async () => {
    await show()
    await press("Download & Install")
    await report("update-available")
    await report("download-progress", { percent: 42.6 })
    expect(screen.getByRole("button", { name: "Downloading... 43%" })).toHaveProperty("disabled", true)
    await press("Close")
    expect(text()).toContain("A new update is available!")

    server.events = []
    act(() => listeners.get("update-downloaded")?.())
    await report("update-downloaded")
    expect(server.events.filter((event) => !event.startsWith("success"))).toEqual(INSTALLATION)
    expect(text()).toBe("Update installed. Restart the app.")
})

test("installs an update that was downloaded before the page loaded, even if the server can't be stopped", async () => {
    bridge.checkForUpdates.mockResolvedValue({ ...found, updateDownloaded: true })
    bridge.killServer.mockRejectedValue(new Error("Access denied"))
    await show()
    await press("Install now")
    expect(server.events).toEqual(INSTALLATION.filter((event) => event !== "killServer"))
})

test("installs the update immediately if the update check finds that it has already been downloaded", async () => {
    await show()
    bridge.checkForUpdates.mockResolvedValue({ ...found, updateDownloaded: true })
    await press("Download & Install")
    expect(server.events).toEqual(["info: Downloading update...", ...INSTALLATION])
})

test.each([
    [
        "the update client reports an error",
        "Update error: No space left",
        () => report("update-error", { message: "No space left\n    at write (main.cjs:1:1)" }),
    ],
    ["the download makes no progress", "Failed to install update: The download has stopped.", () => pass(120_000)],
])("lets the user try again if %s", async (_case, message, fail) => {
    await show()
    await press("Download & Install")
    await pass(119_000)
    await report("download-progress", { percent: 5 })
    await fail()
    expect(server.events).toEqual(["info: Downloading update...", `error: ${message}`])
    expect(appStore.get(desktopUpdateInstallingAtom)).toBe(false)

    await report("update-downloaded")
    expect(bridge.killServer).not.toHaveBeenCalled()
    bridge.installUpdate.mockRejectedValueOnce(new Error("Access denied"))
    await press("Install now")
    expect(server.events.at(-1)).toBe("error: Failed to install update: Access denied")

    bridge.installUpdate.mockImplementationOnce(async () => {
        listeners.get("update-error")?.({ message: "No installer" })
        throw new Error("No installer")
    })
    await press("Install now")
    expect(server.events.at(-1)).toBe("error: Update error: No installer")
    expect(screen.getByRole("button", { name: "Install now" })).toHaveProperty("disabled", false)
})

test("shows a release without an install button until the update feed offers it", async () => {
    bridge.checkForUpdates.mockResolvedValue({ updateAvailable: false, updateDownloaded: false })
    await show()
    await report("update-error", { message: "The feed has no file for this system" })
    expect(server.events).toEqual([])
    expect(text()).toContain("This update is not yet available for desktop clients.")
    expect(screen.queryByRole("button", { name: /Install/ })).toBeNull()
    expect(screen.getByRole("link", { name: "See on GitHub" })).toHaveProperty("href", release.html_url)

    await press("Close")
    cleanup()
    await show()
    expect(text()).toBe("Update available")
    bridge.checkForUpdates.mockResolvedValue(found)
    act(() => socket.push({ type: "check-for-updates" }))
    await pass()
    await press("Update available")
    expect(screen.getByRole("button", { name: "Download & Install" })).toBeTruthy()
})

test("if update checks are off, offers an update only in a dialog that the user has opened", async () => {
    appStore.set(serverStatusAtom, { settings: { library: { disableUpdateCheck: true } } })
    await show()
    act(() => socket.push({ type: "check-for-updates" }))
    await pass()
    expect(text()).toBe("")
    expect(bridge.checkForUpdates).not.toHaveBeenCalled()
    expect(queryClient.getQueryData(["RELEASES-get-latest-update"])).toBeUndefined()

    queryClient.setQueryData(["RELEASES-get-latest-update"], { release })
    await report("update-available")
    expect(text()).toBe("")
    act(() => appStore.set(desktopUpdateModalOpenAtom, true))
    expect(screen.getByRole("button", { name: "Downloading... 0%" })).toBeTruthy()
})

test("on macOS, installs the archive for arm64 through the server, then quits", async () => {
    bridge.platform = "darwin"
    const names = ["quorel_MacOS_x64.zip", "quorel_MacOS_arm64.ZIP", "quorel_MacOS_arm64.zip"]
    const assets = names.map((name) => ({ name, browser_download_url: `https://code.example/${name}` }))
    server.replies["GET /latest-update"] = { current_version: "3.4.0", release: { ...release, assets } }
    await show()
    await press("Install now")
    await pass()
    const body = JSON.stringify({ download_url: assets[2]?.browser_download_url, version: "3.5.0" })
    expect(server.events).toEqual([
        "info: Downloading and installing update...",
        `POST /download-mac-quorel-update ${body}`,
        "success: Update installed! Closing app...",
    ])
    await pass(2000)
    expect(bridge.send).toHaveBeenCalledExactlyOnceWith("quit-app")
})

test.each([
    [{ version: undefined }, "Update version not found"],
    [{ assets: [{ name: "quorel_MacOS_x64.zip" }] }, "macOS update asset not found"],
    [
        { assets: [{ name: "quorel_MacOS_arm64.zip", browser_download_url: "https://code.example/quorel.zip" }] },
        "Failed to install update: refused",
    ],
])("on macOS, lets the user try again if a release can't be installed: %o", async (changes, message) => {
    bridge.platform = "darwin"
    server.replies["GET /latest-update"] = { release: { ...release, ...changes } }
    server.refused.add("POST /download-mac-quorel-update")
    await show()
    await press("Install now")
    await pass()
    expect(server.events.at(-1)).toBe(`error: ${message}`)
    expect(screen.getByRole("button", { name: "Install now" })).toHaveProperty("disabled", false)
})
