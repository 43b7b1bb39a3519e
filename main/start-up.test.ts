/*
 * Runs the real `startUp` with the server launch, the updater and the IPC registration mocked,
 * then checks the windows, tray, files and exit calls that result. A temporary folder takes the
 * place of the user data, and a folder inside it serves as both the application and the native
 * player package. The tests share this folder and the global `state`, so the hooks reset what
 * would carry over.
 */
import { existsSync, mkdirSync, mkdtempSync, rmSync, writeFileSync } from "node:fs"
import { tmpdir } from "node:os"
import { join } from "node:path"
import { app, Menu } from "electron"
import { afterAll, afterEach, beforeEach, expect, test, vi } from "vitest"
import { state } from "./process-state"
import { launchTovarinServer } from "./server-process"
import { startUp } from "./start-up"
import { checkForUpdatesAndNotify, followUpdateFeed } from "./updater"

vi.mock("./server-process", () => ({ launchTovarinServer: vi.fn() }))
// `followUpdateFeed` must return a promise, because `startUp` calls `catch` on its result.
vi.mock("./updater", () => ({ followUpdateFeed: vi.fn(async () => {}), checkForUpdatesAndNotify: vi.fn() }))
vi.mock("./ipc-handlers", () => ({ registerIpcHandlers() {} }))
vi.mock("./native-player/player-channels", () => ({ registerMpvCoreIpc() {} }))

const folder = mkdtempSync(join(tmpdir(), "quorel-start-up-"))
const application = join(folder, "application")
mkdirSync(application)
writeFileSync(join(application, "bridge.cjs"), "")
// A minimal player package. Its `dispose` leaves a file behind, which lets a test see that the
// player was ended.
writeFileSync(
    join(application, "main.cjs"),
    `exports.registerMpvVortaIpc = ({ loader }) => ({
        dispose: () => require("node:fs").writeFileSync(loader.baseDirectory + "/player-has-ended", ""),
    })`,
)

beforeEach(() => {
    // Fakes nothing but `setTimeout`, so the other timers and the clock keep running while
    // `startUp` is awaited.
    vi.useFakeTimers({ toFake: ["setTimeout"] })
    vi.clearAllMocks()
    vi.spyOn(console, "log").mockReturnValue()
    vi.spyOn(app, "getAppPath").mockReturnValue(application)
    // Returns the same folder for every path name, so the settings file is read from there too.
    vi.spyOn(app, "getPath").mockReturnValue(folder)
    vi.spyOn(app, "exit").mockReturnValue()
    vi.stubEnv("QUOREL_NATIVE_PLAYER", application)
    // A previous test may have shut down the application. With `isShutdown` still set,
    // `cleanupAndExit` would do nothing.
    Object.assign(state, { isShutdown: false, serverStarted: false })
})
afterEach(() => {
    // Each `startUp` adds another listener, so they would pile up over the tests.
    app.removeAllListeners("before-quit")
    vi.useRealTimers()
    vi.unstubAllEnvs()
    vi.restoreAllMocks()
})
afterAll(() => rmSync(folder, { recursive: true }))

test.each([false, true])("shows the splash screen unless starting in the background: %s", async (openInBackground) => {
    // Stores a single setting, and `loadQuorelSettings` adds the defaults for the others. No test
    // deletes the file, so later tests read it as well.
    writeFileSync(join(folder, "quorel-settings.json"), JSON.stringify({ openInBackground }))
    await startUp()
    // After 500 ms the splash screen is shown even if its page hasn't rendered, so the result
    // doesn't depend on the loading time.
    vi.advanceTimersByTime(500)
    expect(state.splashScreen?.isVisible()).toBe(!openInBackground)
    expect(state.mainWindow?.isVisible()).toBe(false)
    expect(checkForUpdatesAndNotify).toHaveBeenCalledOnce()
    expect(checkForUpdatesAndNotify).toHaveBeenCalledAfter(vi.mocked(followUpdateFeed))
})

test("the tray icon and its menu show and hide the window once the server has started", async () => {
    const createMenu = vi.spyOn(Menu, "buildFromTemplate")
    await startUp()
    const isVisibleAfter = (action: () => void) => {
        action()
        return state.mainWindow?.isVisible()
    }
    expect(isVisibleAfter(() => state.tray?.emit("click"))).toBe(false)
    // Set by hand, because the mocked launch doesn't start a server.
    state.serverStarted = true
    expect(isVisibleAfter(() => state.tray?.emit("click"))).toBe(true)
    const menu: Menu = createMenu.mock.results[0]?.value
    const toggle = menu.items.find(({ label }) => label === "Toggle Visibility")
    expect(isVisibleAfter(() => toggle?.click())).toBe(false)
    expect(isVisibleAfter(() => toggle?.click())).toBe(true)
})

test("deletes temporary subtitles at startup and at exit, and ends the native player", async () => {
    const subtitles = join(folder, "tovarin-mpvcore")
    // Stands for a folder left over from an earlier run.
    mkdirSync(subtitles)
    await startUp()
    expect(existsSync(subtitles)).toBe(false)

    mkdirSync(subtitles)
    // Triggers the "before-quit" listener and thereby `cleanupAndExit`. The mocked launch starts
    // no server to wait for, so the exit comes after the 500 ms delay.
    app.quit()
    await vi.advanceTimersByTimeAsync(500)
    expect(existsSync(subtitles)).toBe(false)
    expect(existsSync(join(application, "player-has-ended"))).toBe(true)
    expect(app.exit).toHaveBeenCalledWith(0)
})

test("explains why the server can't be started, and exits", async () => {
    const send = vi.fn()
    // The crash window doesn't exist until `startUp` has created it, so its `send` is replaced
    // during the launch, just before the failure.
    vi.mocked(launchTovarinServer).mockImplementationOnce(async () => {
        vi.spyOn(state.crashScreen?.webContents as Electron.WebContents, "send").mockImplementation(send)
        throw new Error("Server binary not found")
    })
    await startUp()
    // Ten seconds are enough only if the crash page has loaded. Otherwise, the display time would
    // start after the 30-second loading limit.
    await vi.advanceTimersByTimeAsync(10_000)
    expect(state.splashScreen).toBeUndefined()
    expect(state.crashScreen?.isVisible()).toBe(true)
    expect(send.mock.calls).toEqual([
        ["crash", "The server failed to start: Error: Server binary not found. Closing in 10 seconds."],
    ])
    expect(app.exit).toHaveBeenCalledWith(1)
    expect(checkForUpdatesAndNotify).not.toHaveBeenCalled()
})
