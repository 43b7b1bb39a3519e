import { afterEach, expect, test, vi } from "vitest"
import type { SettingsGroups } from "@/core/records/server-settings"
import type { ServerStatus } from "@/core/records/server-status"
import type { ThemeSettings } from "@/core/records/theme-settings"
import { buildSettingsFormDefaults, type SettingsFormValues } from "@/core/state/settings-form"
import { settingsFormSchema } from "@/core/state/settings-form-schema"
import { submitSettingsForm } from "./submit-settings-form"

afterEach(() => vi.unstubAllGlobals())

const mediaPlayer = { host: "127.0.0.1", defaultPlayer: "mpv", vlcPort: 8080, mpcPort: 13579 }
const SETTINGS = { mediaPlayer, torrent: { qbittorrentPort: 8081 } }

/** Saves what the form shows of a server, with these edits. Notes what is sent. */
async function submit(status: ServerStatus, edits: Partial<SettingsFormValues> = {}, refused = "") {
    const steps: string[] = []
    const settings: SettingsGroups[] = []
    const themes: Partial<ThemeSettings>[] = []
    const send = async (step: string) => {
        steps.push(step)
        if (step === refused) throw new Error("refused")
    }
    const values = settingsFormSchema.parse({ ...buildSettingsFormDefaults(status), ...edits })
    const sent = submitSettingsForm(values, status, {
        saveSettings: (groups) => {
            settings.push(groups)
            return send("settings")
        },
        saveTheme: (theme) => {
            themes.push(theme)
            return send("theme")
        },
    })
    await (refused ? expect(sent).rejects.toThrow("refused") : sent)
    return { steps, settings: settings[0], theme: themes[0] }
}

test("settings without a control go back as the server has them, false and 0 included", async () => {
    const stored = {
        library: { dohProvider: "cloudflare", autoSelectTorrentProvider: "nyaa", scannerMatchingThreshold: 0 },
        covena: { hostEnablePortForwarding: true },
        mediaPlayer: { ...mediaPlayer, vcTranslate: true, vcTranslateModel: "small", mpvVortaEnabled: true },
        torrent: { qbittorrentPort: 0, hideTorrentList: true, transmissionPort: 0 },
        discord: { richPresenceShowAniListMediaButton: true, richPresenceUseMediaTitleStatus: false },
        anilist: { disableCacheLayer: true },
    }
    const { settings, steps } = await submit({ settings: stored }, { autoScan: true })
    expect(settings).toMatchObject({ ...stored, library: { ...stored.library, autoScan: true } })
    expect(steps).toEqual(["settings"])
})

test("changed spoiler settings follow, and nothing else of the theme", async () => {
    const themeSettings = { id: 7, accentColor: "#c17e21", hideAnimeSpoilerTitles: false }
    const { steps, theme } = await submit({ settings: SETTINGS, themeSettings }, { hideAnimeSpoilers: true })
    expect(steps).toEqual(["settings", "theme"])
    expect(theme).toEqual({ hideAnimeSpoilers: true })
})

test.each([
    ["settings", ["settings"]],
    ["theme", ["settings", "theme"]],
])("when the %s are refused, nothing follows", async (refused, steps) => {
    const set = vi.fn()
    vi.stubGlobal("desktopBridge", { quorelSettings: { get: async () => ({}), set } })
    expect((await submit({ settings: SETTINGS }, { hideAnimeSpoilers: true }, refused)).steps).toEqual(steps)
    expect(set).not.toHaveBeenCalled()
})

test.each([
    ["nightly", "nightly"],
    ["", "github"],
])("the desktop application gets the update channel %j as %j, beside what it has", async (updateChannel, sent) => {
    const set = vi.fn()
    vi.stubGlobal("desktopBridge", { quorelSettings: { get: async () => ({ openInTray: true }), set } })
    const { settings } = await submit({ settings: SETTINGS }, { updateChannel })
    expect(settings?.library.updateChannel).toBe(sent)
    expect(set).toHaveBeenCalledExactlyOnceWith({ openInTray: true, updateChannel: sent })
})
