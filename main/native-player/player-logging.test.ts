/*
 * Tests how the saved setting, the environment variables and the log files depend on each other.
 * `start` plays the part of an application start: it sets the environment, loads a fresh copy of
 * the module and runs `prepareMpvCore`. Calling it again within a test simulates a restart, with
 * the log files of the first run still in `place.root`. Electron's dialog and the shutdown are
 * fakes, so a restart is only recorded.
 */
import { existsSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs"
import { tmpdir } from "node:os"
import { join } from "node:path"
import { app, dialog } from "electron"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { mainLog } from "../log"
import { QUOREL_SETTINGS_DEFAULTS } from "../settings-file"
import { cleanupAndExit } from "../shutdown"

const { place } = vi.hoisted(() => ({ place: { root: "" } }))
// Button 1 is "Later", so tests that don't choose an answer cause no relaunch.
vi.mock("electron", () => ({
    app: { getPath: () => place.root, relaunch: vi.fn() },
    dialog: { showMessageBox: vi.fn(async () => ({ response: 1 })) },
}))
vi.mock("../shutdown", () => ({ cleanupAndExit: vi.fn() }))
vi.spyOn(mainLog, "info").mockReturnValue()
const failures = vi.spyOn(mainLog, "error").mockReturnValue()
const platform = vi.spyOn(process, "platform", "get")

const VARIABLES = [
    "MPV_VORTA_DEBUG_VIDEO",
    "MPV_VORTA_DEBUG_NATIVE",
    "MPV_VORTA_MPV_LOG_FILE",
    "MPV_VORTA_NATIVE_LOG_FILE",
]
const readVariables = () => VARIABLES.map((name) => process.env[name])

/** Simulates starting the application with these environment variables. `isStored` is the saved logging setting. */
async function start(isStored: boolean, environment: Record<string, string> = {}) {
    // Variables that aren't given are unset. Otherwise those set by an earlier start would look
    // like forced logging.
    for (const name of VARIABLES) vi.stubEnv(name, environment[name])
    // The module decides only once, while loading, whether logging is forced. It must therefore be
    // imported again after the environment is set.
    vi.resetModules()
    const { prepareMpvCore, setMpvCoreLoggingEnabled } = await import("./player-logging")
    let mpvVortaLogging = isStored
    const updateLogging = vi.fn((enabled: boolean) => {
        mpvVortaLogging = enabled
    })
    // `get` builds the settings anew on each call, so a saved change is visible to the next one.
    const settings = { get: () => ({ ...QUOREL_SETTINGS_DEFAULTS, mpvVortaLogging }), updateLogging }
    prepareMpvCore(settings)
    return { updateLogging, enable: (enabled: boolean) => setMpvCoreLoggingEnabled(enabled, settings) }
}

/** Paths for the player's package have forward slashes, even on Windows. */
const logFiles = () =>
    ["mpv-vorta-libmpv.log", "mpv-vorta-native.log"].map((name) => join(place.root, name).replaceAll("\\", "/"))

beforeEach(() => {
    vi.clearAllMocks()
    place.root = mkdtempSync(join(tmpdir(), "quorel-player-logging-"))
})
afterEach(() => {
    vi.unstubAllEnvs()
    platform.mockReset()
    rmSync(place.root, { recursive: true })
})

test("writes logs once they are enabled, and clears them when the application starts", async () => {
    const { enable, updateLogging } = await start(false)
    expect(readVariables()).toEqual([undefined, undefined, undefined, undefined])
    const [mpvLog = "", nativeLog = ""] = logFiles()
    writeFileSync(mpvLog, "before\n")
    expect(enable(true)).toBe(true)
    expect(readVariables()).toEqual(["1", "1", mpvLog, nativeLog])
    // Enabling at runtime creates a missing file but keeps existing content. Only a start clears
    // the logs, as checked below.
    expect([readFileSync(mpvLog, "utf8"), existsSync(nativeLog)]).toEqual(["before\n", true])
    // The setting already has this value, so it isn't saved a second time.
    enable(true)
    expect(updateLogging.mock.calls).toEqual([[true]])

    await start(true)
    expect(readVariables()).toEqual(["1", "1", mpvLog, nativeLog])
    expect(readFileSync(mpvLog, "utf8")).toBe("")
    expect((await start(true)).enable(false)).toBe(false)
    expect(readVariables()).toEqual([undefined, undefined, undefined, undefined])
})

test("logging that is forced by environment variables isn't saved, opens no dialog and can't be disabled", async () => {
    // On Windows a changed setting would open the dialog, so the absence of a call means something
    // here.
    platform.mockReturnValue("win32")
    const own = join(place.root, "own/player.log")
    // A path alone is enough to force logging. Its folder doesn't exist yet and is created at the
    // start.
    const { enable, updateLogging } = await start(false, { MPV_VORTA_MPV_LOG_FILE: own })
    expect(readFileSync(own, "utf8")).toBe("")
    expect([updateLogging, dialog.showMessageBox].map((each) => vi.mocked(each).mock.calls)).toEqual([[], []])
    expect(enable(false)).toBe(true)
    expect(readVariables().slice(0, 3)).toEqual(["1", "1", own])
    // "0" doesn't count as forcing, so logging can be disabled again.
    expect((await start(false, { MPV_VORTA_DEBUG_VIDEO: "0" })).enable(false)).toBe(false)
})

test("the application starts even if a log file can't be written", async () => {
    // A regular file stands where the log's folder would have to be, so creating the folder fails
    // on any system.
    writeFileSync(join(place.root, "file"), "")
    const impossible = join(place.root, "file/player.log")
    const { enable } = await start(true, { MPV_VORTA_MPV_LOG_FILE: impossible })
    expect(failures.mock.calls).toEqual([["[MpvCore]", `Failed to reset log file ${impossible}:`, expect.any(Error)]])
    // The failure of the first log must not stop the second from being created.
    expect(existsSync(logFiles()[1] ?? "")).toBe(true)
    // Unlike the start, enabling at runtime passes the error on to the caller.
    expect(() => enable(true)).toThrow("EEXIST")
})

// Button 0 is "Restart Now". On Linux no dialog opens, so the same answer has no effect.
test.each<[NodeJS.Platform, number, number]>([
    ["win32", 0, 1],
    ["win32", 1, 0],
    ["linux", 0, 0],
])(
    "on %s, button %i of the restart dialog shuts down and relaunches the application %i times",
    async (name, response, times) => {
        platform.mockReturnValue(name)
        vi.mocked(dialog.showMessageBox).mockResolvedValueOnce({ response, checkboxChecked: false })
        const { enable } = await start(false)
        enable(true)
        // `enable` doesn't wait for the dialog. `setImmediate` fires after the pending promise
        // callbacks, so the answer has been handled by then.
        await new Promise(setImmediate)
        expect(app.relaunch).toHaveBeenCalledTimes(times)
        expect(cleanupAndExit).toHaveBeenCalledTimes(times)
    },
)
