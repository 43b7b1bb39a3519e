import { EventEmitter } from "node:events"
import { app, type BrowserWindow } from "electron"
import { autoUpdater } from "electron-updater"
import { beforeEach, expect, test, vi } from "vitest"
import { state } from "./process-state"
import { stopServer } from "./stop-server"
import { chooseUpdateFeed } from "./update-feed"
import { checkForUpdates, checkForUpdatesAndNotify, followUpdateFeed, installUpdate } from "./updater"

vi.mock("electron", () => ({ app: { isPackaged: true, releaseSingleInstanceLock: vi.fn() } }))
vi.mock("./stop-server", () => ({ stopServer: vi.fn() }))
vi.mock("./update-feed", () => ({ chooseUpdateFeed: vi.fn() }))
vi.mock("electron-updater", () => {
    const client = Object.assign(new EventEmitter(), {
        setFeedURL: vi.fn(),
        checkForUpdates: vi.fn(),
        checkForUpdatesAndNotify: vi.fn(async () => {}),
        quitAndInstall: vi.fn(),
    })
    return { autoUpdater: client }
})

const client = vi.mocked(autoUpdater)
const emit = (event: string, ...details: unknown[]) => (autoUpdater as unknown as EventEmitter).emit(event, ...details)
const update = { version: "2.0.0", releaseDate: "2025-01-31", files: [{ url: "quorel.exe", sha512: "…" }] }
/** `update` as electron-updater reports it, with additional properties. */
const release = { ...update, path: "quorel.exe", sha512: "…" }
const toPage = vi.fn()

beforeEach(() => {
    vi.clearAllMocks()
    const window = { isDestroyed: () => false, webContents: { send: toPage } }
    Object.assign(state, { updateDownloaded: false, mainWindow: window as unknown as BrowserWindow })
})

test("doesn't check for updates without a feed", async () => {
    await followUpdateFeed()
    await checkForUpdatesAndNotify()
    expect(await checkForUpdates()).toEqual({ updateAvailable: false, updateDownloaded: false })
    expect(client.checkForUpdates).not.toHaveBeenCalled()
})

test("configures electron-updater with the feed, and forwards its events to the page", async () => {
    vi.mocked(chooseUpdateFeed).mockResolvedValue({ url: "https://feed.example/", allowPrerelease: true })
    await followUpdateFeed()
    expect(client.setFeedURL).toHaveBeenCalledWith({
        provider: "generic",
        url: "https://feed.example/",
        channel: "latest",
    })
    expect(client).toMatchObject({
        allowPrerelease: true,
        autoDownload: true,
        autoInstallOnAppQuit: true,
        disableWebInstaller: true,
    })

    const progress = { percent: 42.6, bytesPerSecond: 5, transferred: 426, total: 1000 }
    emit("update-available", release)
    emit("download-progress", { ...progress, delta: 1 })
    emit("error", Object.assign(new Error("No space left"), { code: "ENOSPC", stack: "trace" }))
    emit("error", Object.assign(new Error("Odd"), { stack: undefined }))
    expect(state.updateDownloaded).toBe(false)
    emit("update-downloaded", release)
    expect(state.updateDownloaded).toBe(true)
    expect(toPage.mock.calls).toEqual([
        ["update-available", update],
        ["download-progress", progress],
        ["update-error", { code: "ENOSPC", message: "No space left", stack: "trace" }],
        ["update-error", { code: "unknown", message: "Odd", stack: undefined }],
        ["update-downloaded", update],
    ])

    state.mainWindow = undefined
    emit("update-available", update)
    expect(toPage).toHaveBeenCalledTimes(5)
})

test("reports an available update only if electron-updater finds one", async () => {
    const failedDownload = Promise.reject(new Error("The connection broke"))
    const reply = { versionInfo: release, updateInfo: release }
    client.checkForUpdates
        .mockResolvedValueOnce({ ...reply, isUpdateAvailable: true, downloadPromise: failedDownload })
        .mockResolvedValueOnce({ ...reply, isUpdateAvailable: false })
        .mockResolvedValueOnce(null)
        .mockRejectedValueOnce(new Error("No connection"))
    expect(await checkForUpdates()).toEqual({ updateAvailable: true, updateInfo: update, updateDownloaded: false })
    state.updateDownloaded = true
    expect(await checkForUpdates()).toEqual({ updateAvailable: false, updateDownloaded: true })
    expect(await checkForUpdates()).toEqual({ updateAvailable: false, updateDownloaded: true })
    await expect(checkForUpdates()).rejects.toThrow("No connection")
})

test("installs only a downloaded update, and rejects if the installer doesn't start", async () => {
    for (let request = 1; request <= 2; request++) {
        await expect(installUpdate()).rejects.toThrow(
            "Update download initiated. Please wait for download to complete.",
        )
        expect(client.checkForUpdatesAndNotify).toHaveBeenCalledTimes(request)
    }
    expect(client.quitAndInstall).not.toHaveBeenCalled()
    expect(stopServer).not.toHaveBeenCalled()

    state.updateDownloaded = true
    client.quitAndInstall.mockImplementationOnce(() => void emit("error", new Error("Access denied")))
    await expect(installUpdate()).rejects.toThrow("Access denied")
    expect(app.releaseSingleInstanceLock).not.toHaveBeenCalled()
    expect(await Promise.all([installUpdate(), installUpdate()])).toEqual([true, true])
    expect(client.quitAndInstall).toHaveBeenCalledTimes(2)
    expect(app.releaseSingleInstanceLock).toHaveBeenCalled()
    expect(client.quitAndInstall).toHaveBeenLastCalledWith(false, true)
    expect(stopServer).toHaveBeenCalledBefore(client.quitAndInstall)
})
