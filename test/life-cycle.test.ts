import { mkdtemp, readFile, rm, writeFile } from "node:fs/promises"
import { tmpdir } from "node:os"
import { join } from "node:path"
import { expect, onTestFinished, test } from "vitest"
import { type RunningApplication, until } from "../tools/running-application"
import { isServerRunning, processesOf, startApplication } from "./start-application"

const isMainWindowShown = async (application: RunningApplication) => (await application.mainWindow()).visible

async function startToMainWindow(options?: Parameters<typeof startApplication>[0]) {
    const application = await startApplication(options)
    await until("the main window to show", () => isMainWindowShown(application))
    return application
}

async function expectNothingLeft(application: RunningApplication) {
    await until("the server to exit", async () => !(await isServerRunning(application)))
    await until("all processes to exit", async () => processesOf(application).length === 0)
}

async function folderWithSettings(settings: object) {
    const folder = await mkdtemp(join(tmpdir(), "quorel-"))
    onTestFinished(() => rm(folder, { recursive: true, force: true, maxRetries: 5 }))
    await writeFile(join(folder, "quorel-settings.json"), JSON.stringify(settings))
    return folder
}

test("shows a splash screen, then the client once the server is available, and leaves no processes behind", async () => {
    const application = await startApplication()
    const visibleAddresses = async () =>
        (await application.execute("windows")).filter(({ visible }) => visible).map(({ url }) => url)
    const first = await until("a visible page", async () => (await visibleAddresses()).find(Boolean))
    expect(first).toMatch(/^file:/)

    const main = await until("the main window to show", async () => {
        const window = await application.mainWindow()
        return window.visible && window
    })
    expect(await visibleAddresses()).toEqual([main.url])

    await application.execute("quit")
    expect(await application.exitCode).toBe(0)
    await expectNothingLeft(application)
})

test("waits for a server that starts listening late", async () => {
    const application = await startApplication({ environment: { STAND_IN_LISTEN_AFTER: "3000" } })
    await until("the main window to show", () => isMainWindowShown(application))
    expect(Date.now() - application.startedAt).toBeGreaterThan(3000)
})

test("explains why the server isn't available, and exits with an error", async () => {
    const application = await startApplication({
        environment: { STAND_IN_LISTEN_AFTER: "5000", STAND_IN_EXIT_AFTER: "300", STAND_IN_EXIT_CODE: "3" },
    })
    const crash = await application.window("app://-/splashscreen/crash")
    await until("the reason", () => application.shows(crash.id, "before starting. Closing in 10 seconds."))
    expect(await application.shows(crash.id, "Connecting...")).toBe(false)
    const windows = await application.execute("windows")
    expect(windows.filter(({ visible }) => visible).map(({ id }) => id)).toEqual([crash.id])
    expect(await application.exitCode).toBe(1)
    await expectNothingLeft(application)
})

test("restores a usable main window after its page has crashed or reloaded in full screen", async () => {
    const application = await startToMainWindow()
    const { id } = await application.mainWindow()
    const crash = await application.window("app://-/splashscreen/crash")
    const crashPage = async () => {
        void application.execute("command", id, "Page.crash", {}).catch(() => {})
        await until("the reason", () => application.shows(crash.id, "The desktop window stopped unexpectedly"))
    }
    const isCrashShown = async () => (await application.window(crash.url)).visible

    const isFullScreen = async () => (await application.mainWindow()).fullScreen
    const fillScreen = async () => {
        await application.execute("run", id, "desktopBridge.window.setFullscreen(true)")
        await until("full screen", isFullScreen)
    }
    const reloadPage = async () => {
        await application.execute("run", id, "window.isOld = true; setTimeout(() => location.reload())")
        await until("a new page", async () => !(await application.evaluate(id, "window.isOld")))
        await until("the client", () => application.shows(id, "Continue watching"))
    }
    await fillScreen()
    await reloadPage()
    expect(await isFullScreen()).toBe(false)

    // If the user leaves the player's full screen and then enters full screen again, reloading the page must not end
    // it.
    await fillScreen()
    for (const isWanted of [false, true]) await application.execute("fullScreen", id, isWanted)
    await reloadPage()
    expect(await isFullScreen()).toBe(true)

    await fillScreen()
    await crashPage()
    await application.execute("run", crash.id, `desktopBridge.send("restart-app")`)
    await until("the crash window to hide", async () => !(await isCrashShown()))
    await until("the client", () => application.shows(id, "Continue watching"))
    expect(await application.mainWindow()).toMatchObject({ visible: true, fullScreen: false })

    await crashPage()
    await until("the crash window", isCrashShown)
    await application.execute("close", crash.id)
    expect(await application.exitCode).toBe(0)
})

test("quits with a message if there is no native player", async () => {
    const application = await startApplication({ environment: { QUOREL_NATIVE_PLAYER: "no-such-player" } })
    expect(await application.exitCode).toBe(0)
    expect(application.output).toContain("Tovarin Quorel could not start MpvCore")
    expect(application.output).not.toContain("Spawning process")
})

test("a second launch shows the hidden window and exits", async () => {
    const application = await startToMainWindow()
    const { id } = await application.mainWindow()
    await application.execute("close", id)
    await until("the window to hide", async () => !(await isMainWindowShown(application)))
    expect(await isServerRunning(application)).toBe(true)

    const second = await startApplication({ userDataFolder: application.userDataFolder })
    expect(await second.exitCode).toBe(0)
    await until("the window to show again", () => isMainWindowShown(application))
})

test.each([
    ["the tray menu", (application: RunningApplication) => application.execute("tray", "quit")],
    [
        "the page",
        async (application: RunningApplication) =>
            application.execute("run", (await application.mainWindow()).id, `desktopBridge.send("quit-app")`),
    ],
    [
        "closing the window",
        async (application: RunningApplication) => application.execute("close", (await application.mainWindow()).id),
    ],
])("%s ends the application and its server", async (_way, quit) => {
    const application = await startToMainWindow({ userDataFolder: await folderWithSettings({ minimizeToTray: false }) })
    await quit(application)
    expect(await application.exitCode).toBe(0)
    await expectNothingLeft(application)
})

test("leaves no processes behind when the application is killed", async () => {
    const application = await startToMainWindow()
    process.kill(application.processId, "SIGKILL")
    await application.exitCode
    await expectNothingLeft(application)
})

test("restarts the server only once for repeated requests, even if the old server exits slowly", async () => {
    const application = await startToMainWindow({ environment: { STAND_IN_END_AFTER: "4000" } })
    const { id } = await application.mainWindow()
    const restart = `desktopBridge.emit("restart-server"); desktopBridge.emit("restart-server")`

    const countStarts = () => application.output.match(/Spawning process/g)?.length ?? 0

    // Repeat the request, because on a busy machine the server may respond too late and be restarted.
    await until("the restart to be skipped", async () => {
        if (application.output.includes("Restart skipped; server is already reachable")) return true
        await application.execute("run", id, restart)
    })
    const startsBefore = countStarts()

    await application.server("POST", "/stand-in/faults", { method: "GET", path: "/api/v1/status", status: 500 })
    await application.execute("run", id, restart)
    await until("the new server", async () => {
        const answer = await application.server("GET", "/stand-in/faults").catch(() => undefined)
        return Array.isArray(answer) && answer.length === 0
    })
    expect(countStarts()).toBe(startsBefore + 1)
    expect(application.output).toContain("Process exited SIGKILL")
})

test("hides the window when quitting, and lets a slow server exit by itself", async () => {
    const application = await startToMainWindow({ environment: { STAND_IN_END_AFTER: "4000" } })
    void application.execute("quit")
    await until("the window to hide", async () => !(await isMainWindowShown(application)))
    expect(await application.exitCode).toBe(0)
    expect(application.output).toContain("Process exited 0")
})

test("saves settings without removing unknown ones from the file", async () => {
    const userDataFolder = await folderWithSettings({ minimizeToTray: false, fromAnotherVersion: [1, 2] })
    const application = await startToMainWindow({ userDataFolder })
    const { id } = await application.mainWindow()
    await application.execute("run", id, `desktopBridge.quorelSettings.set({ openInBackground: true })`)
    await application.stop()

    const stored = JSON.parse(await readFile(join(userDataFolder, "quorel-settings.json"), "utf8"))
    expect(stored).toMatchObject({
        minimizeToTray: false,
        openInBackground: true,
        windowMaximized: true,
        fromAnotherVersion: [1, 2],
    })

    const next = await startApplication({ userDataFolder })
    await until("the start in the background", async () => next.output.includes("Opened in background"))
    expect((await next.execute("windows")).filter(({ visible }) => visible)).toEqual([])
})

test("remembers whether the window is maximized, even while it is minimized or in full screen", async () => {
    const userDataFolder = await folderWithSettings({})
    const application = await startToMainWindow({ userDataFolder })
    const { id } = await application.mainWindow()
    const use = (operation: string) => application.execute("run", id, `desktopBridge.window.${operation}`)
    const isMaximized = async () => (await application.mainWindow()).maximized

    await use("toggleMaximize()")
    await use("minimize()")
    await until("the window to be minimized", async () => !(await isMainWindowShown(application)))
    await application.execute("tray")
    await until("the window to show again", () => isMainWindowShown(application))
    expect(await isMaximized()).toBe(false)

    await use("maximize()")
    await until("the maximized window", isMaximized)
    await use("setFullscreen(true)")
    await until("full screen", async () => (await application.mainWindow()).fullScreen)
    await application.stop()
    const stored = JSON.parse(await readFile(join(userDataFolder, "quorel-settings.json"), "utf8"))
    expect(stored.windowMaximized).toBe(true)
})

test("saves the window's position and size when the system shuts down", async () => {
    const userDataFolder = await folderWithSettings({})
    const application = await startToMainWindow({ userDataFolder })
    const { id } = await application.mainWindow()
    await application.execute("run", id, "desktopBridge.window.toggleMaximize()")
    const { bounds } = await until("the smaller window", async () => {
        const window = await application.mainWindow()
        return !window.maximized && window
    })
    await application.execute("endSession")
    await application.exitCode
    const stored = JSON.parse(await readFile(join(userDataFolder, "quorel-settings.json"), "utf8"))
    expect(stored).toMatchObject({ windowMaximized: false, windowBounds: bounds })
})
