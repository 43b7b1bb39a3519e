import { mkdtempSync, renameSync, rmSync, writeFileSync } from "node:fs"
import { tmpdir } from "node:os"
import { join } from "node:path"
import { afterAll, beforeEach, expect, onTestFinished, test, vi } from "vitest"
import { mainLog } from "./log"
import { loadQuorelSettings, QUOREL_SETTINGS_DEFAULTS, saveQuorelSettings } from "./settings-file"

const folder = mkdtempSync(join(tmpdir(), "quorel-settings-"))
const file = join(folder, "quorel-settings.json")
vi.mock("electron", () => ({ app: { getPath: () => folder } }))
vi.mock("node:fs", { spy: true })

const logged = vi.spyOn(mainLog, "error").mockReturnValue()

beforeEach(() => {
    logged.mockClear()
    rmSync(file, { force: true })
})
afterAll(() => rmSync(folder, { recursive: true }))

test("stored settings override the defaults, and unknown ones are kept when saving", () => {
    expect(loadQuorelSettings()).toEqual(QUOREL_SETTINGS_DEFAULTS)
    writeFileSync(file, '{ "minimizeToTray": false, "fromTheFuture": [1] }')
    const settings = loadQuorelSettings()
    expect(settings).toEqual({ ...QUOREL_SETTINGS_DEFAULTS, minimizeToTray: false, fromTheFuture: [1] })
    saveQuorelSettings({ ...settings, openAtLaunch: true })
    expect(loadQuorelSettings()).toEqual({ ...settings, openAtLaunch: true })
})

test("returns the defaults and logs an error if the file isn't valid JSON", () => {
    writeFileSync(file, '{ "minimizeToTray": fal')
    expect(loadQuorelSettings()).toEqual(QUOREL_SETTINGS_DEFAULTS)
    expect(logged).toHaveBeenCalledWith("[Quorel] Failed to load settings:", expect.any(SyntaxError))
})

test("an incomplete save leaves the previous settings unchanged, and the next save succeeds", () => {
    const settings = { ...QUOREL_SETTINGS_DEFAULTS, openAtLaunch: true }
    saveQuorelSettings(settings)

    const diskFull = new Error("No space left on device")
    vi.mocked(writeFileSync).mockImplementationOnce((path, text) => {
        writeFileSync(path, String(text).slice(0, 20))
        throw diskFull
    })
    saveQuorelSettings(QUOREL_SETTINGS_DEFAULTS)
    expect(logged).toHaveBeenCalledWith("[Quorel] Failed to save settings:", diskFull)
    expect(loadQuorelSettings()).toEqual(settings)

    saveQuorelSettings(QUOREL_SETTINGS_DEFAULTS)
    expect(loadQuorelSettings()).toEqual(QUOREL_SETTINGS_DEFAULTS)
})

test("saves a setting even if another program has the new file open for a moment", () => {
    for (const code of ["EPERM", "EACCES", "EBUSY"]) {
        vi.mocked(renameSync).mockImplementationOnce(() => {
            throw Object.assign(new Error(code), { code })
        })
    }
    const settings = { ...QUOREL_SETTINGS_DEFAULTS, openAtLaunch: true }
    saveQuorelSettings(settings)
    expect(loadQuorelSettings()).toEqual(settings)
    expect(logged).not.toHaveBeenCalled()

    const denied = Object.assign(new Error("Not permitted"), { code: "EPERM" })
    vi.mocked(renameSync).mockImplementation(() => {
        throw denied
    })
    onTestFinished(() => void vi.mocked(renameSync).mockReset())
    saveQuorelSettings(QUOREL_SETTINGS_DEFAULTS)
    expect(logged).toHaveBeenCalledWith("[Quorel] Failed to save settings:", denied)
})
