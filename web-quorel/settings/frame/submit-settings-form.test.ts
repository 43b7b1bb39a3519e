/*
 * Checks how changed form values are divided among the saving steps, in which order these run, and
 * what is skipped after a failure. `submit` passes fake steps to `submitSettingsForm` that record
 * what they receive, and one of them can be made to fail by its name. The desktop bridge is faked
 * too, since it receives the update channel at the end.
 */
import { afterEach, expect, test, vi } from "vitest"
import { buildSettingsFormDefaults, buildSettingsFromForm, type SettingsFormValues } from "@/core/state/settings-form"
import { submitSettingsForm } from "./submit-settings-form"

const setDesktopSettings = vi.fn()

afterEach(() => {
    // All tests share this mock, and the last one counts its calls.
    setDesktopSettings.mockReset()
    vi.unstubAllGlobals()
})

/**
 * Saves a change while the stored update channel is "tovarin". Returns the requests that were sent, including the
 * `refused` one.
 */
async function submit(change: Partial<SettingsFormValues>, refused = ""): Promise<[step: string, sent: object][]> {
    vi.stubGlobal("desktopBridge", { quorelSettings: { set: setDesktopSettings } })
    const steps: [string, object][] = []
    const send = async (step: string, sent: object) => {
        // Recorded before the error is thrown, so a refused step is still part of the result.
        steps.push([step, sent])
        if (step === refused) throw new Error("refused")
    }
    const stored = buildSettingsFormDefaults({ settings: { library: { updateChannel: "tovarin" } } })
    const done = submitSettingsForm(change, {
        async saveSettings(settings) {
            await send("settings", settings)
            // `sent` holds the stored values with the change on top, not just the change. This is
            // how an unedited channel, "tovarin", reaches the desktop application.
            return { sent: buildSettingsFromForm({ ...stored, ...settings }) }
        },
        saveTheme: (theme) => send("theme", theme),
    })
    await (refused ? expect(done).rejects.toThrow("refused") : done)
    return steps
}

test.each<[Partial<SettingsFormValues>, [string, object][]]>([
    [{ autoScan: false }, [["settings", { autoScan: false }]]],
    [{ hideAnimeSpoilers: true }, [["theme", { hideAnimeSpoilers: true }]]],
    [
        { hideAnimeSpoilerTitles: false, autoScan: true },
        [
            ["settings", { autoScan: true }],
            ["theme", { hideAnimeSpoilerTitles: false }],
        ],
    ],
    [{}, []],
])("sends each part of %j to the right endpoint, and nothing without changes", async (change, steps) => {
    expect(await submit(change)).toEqual(steps)
})

test.each([
    ["settings", ["settings"]],
    ["theme", ["settings", "theme"]],
])("skips the remaining steps if saving the %s fails", async (refused, taken) => {
    const steps = await submit({ autoScan: true, hideAnimeSpoilers: true }, refused)
    expect(steps.map(([step]) => step)).toEqual(taken)
    // This holds even if only the theme fails, although the server's settings have been saved by
    // then.
    expect(setDesktopSettings).not.toHaveBeenCalled()
})

test.each<[Partial<SettingsFormValues>, string]>([
    [{ updateChannel: "tovarin_nightly" }, "tovarin_nightly"],
    [{ updateChannel: "" }, "github"],
    // If only other settings are saved, the application gets the stored channel.
    [{ autoScan: true }, "tovarin"],
])("after saving %j, the desktop application has the server's update channel", async (change, updateChannel) => {
    await submit(change)
    expect(setDesktopSettings).toHaveBeenCalledExactlyOnceWith({ updateChannel })
})
