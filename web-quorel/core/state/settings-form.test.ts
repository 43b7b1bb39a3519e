/*
 * Checks the path of the settings from the server to the form and back.
 * `buildSettingsFormDefaults` turns stored settings into form values, the schema validates them
 * and fills in defaults, and `buildSettingsFromForm` groups them as the server expects. Further
 * tests cover the table of fields and the payload of the first-run wizard. Many expectations are
 * partial, because `toMatchObject` ignores additional properties.
 */
import { expect, test } from "vitest"
import type { ServerSettings } from "../records/server-settings"
import {
    buildGettingStartedPayload,
    buildSettingsFormDefaults,
    buildSettingsFromForm,
    SETTINGS_ROWS,
    SPOILER_SETTINGS,
} from "./settings-form"
import { gettingStartedFormSchema, settingsFormSchema } from "./settings-form-schema"

/**
 * The fields for which the schema has no default. The values are also the initial ones that the
 * form shows if the server has no settings.
 */
const required = {
    mediaPlayerHost: "127.0.0.1",
    defaultPlayer: "mpv",
    vlcPort: 8080,
    mpcPort: 13579,
    qbittorrentPort: 8081,
}

test("every setting has its own form field", () => {
    const fields = [...SETTINGS_ROWS.map(({ formName }) => formName), ...SPOILER_SETTINGS]
    // Keeps names that already occurred earlier in the list. Two settings with the same name would
    // share one entry in the schema, and one of them would be lost.
    expect(fields.filter((name, index) => fields.indexOf(name) !== index)).toEqual([])
})

test("a form with only the required fields gets defaults for the others", () => {
    // Zod removes unknown keys instead of rejecting them, so `unknownField` doesn't make this
    // throw.
    const values = settingsFormSchema.parse({ ...required, unknownField: 1 })
    expect(values).toMatchObject({
        ...required,
        libraryPaths: [],
        covenaHostUnsharedAnimeIds: [],
        enableManga: true,
        richPresenceUseMediaTitleStatus: true,
        scannerMatchingThreshold: 0.5,
        updateChannel: "github",
        defaultTorrentClient: "qbittorrent",
        transmissionPort: 9091,
        tovarinPort: 50007,
        hideAnimeSpoilers: false,
        hideAnimeSpoilerTitles: true,
    })
    expect(gettingStartedFormSchema.parse(required)).toMatchObject({ enableTranscode: false, debridProvider: "none" })
})

// Values aren't converted, so the string "8080" isn't a valid port. Null is invalid too, because
// Zod applies a default only to undefined.
test.each<[object, string[]]>([
    [{}, Object.keys(required)],
    [{ ...required, vlcPort: "8080" }, ["vlcPort"]],
    [{ ...required, libraryPaths: ["/anime", 2] }, ["libraryPaths"]],
    [{ ...required, covenaHostUnsharedAnimeIds: ["1"] }, ["covenaHostUnsharedAnimeIds"]],
    [{ ...required, autoScan: "true", libraryPath: null }, ["libraryPath", "autoScan"]],
])("the form %j is invalid in the fields %j", (form, fields) => {
    const issues = settingsFormSchema.safeParse(form).error?.issues ?? []
    // The first path element is the field, so an invalid list item is reported under its list.
    // Both sides are sorted because the order of the issues doesn't matter.
    expect(issues.map((issue) => issue.path[0]).sort()).toEqual(fields.sort())
})

// An empty `dohProvider` is shown as "-" and saved as "" again. An empty `updateChannel` and port
// 0 are replaced by defaults, whereas a threshold of 0 and an empty `defaultPlayer` are kept. In a
// group that exists, an unset switch such as `enableManga` is shown as false, although the
// schema's default is true.
test.each<[ServerSettings, object, object]>([
    // The stored settings, the resulting form values, and the settings that are sent when the form is saved.
    [{ library: { dohProvider: "" } }, { dohProvider: "-" }, { library: { dohProvider: "" } }],
    [
        { library: { dohProvider: "cloudflare" } },
        { dohProvider: "cloudflare" },
        { library: { dohProvider: "cloudflare" } },
    ],
    [{ library: { updateChannel: "" } }, { updateChannel: "github" }, { library: { updateChannel: "github" } }],
    [
        { library: { scannerMatchingThreshold: 0 } },
        { scannerMatchingThreshold: 0 },
        { library: { scannerMatchingThreshold: 0 } },
    ],
    [{ library: { enableManga: null } }, { enableManga: false }, { library: { enableManga: false } }],
    [
        { discord: {} },
        { richPresenceUseMediaTitleStatus: false },
        { discord: { richPresenceUseMediaTitleStatus: false } },
    ],
    [{ torrent: { tovarinPort: 0 } }, { tovarinPort: 50007 }, { torrent: { tovarinPort: 50007 } }],
    [{ torrent: null }, { transmissionPort: 9091 }, { torrent: { transmissionPort: 9091 } }],
    [{ mediaPlayer: { defaultPlayer: "" } }, { defaultPlayer: "" }, { mediaPlayer: { defaultPlayer: "" } }],
    [
        { covena: { hostEnablePortForwarding: true, hostUnsharedAnimeIds: [21] } },
        { covenaHostEnablePortForwarding: true, covenaHostUnsharedAnimeIds: [21] },
        { covena: { hostEnablePortForwarding: true, hostUnsharedAnimeIds: [21] } },
    ],
])("the settings %j appear in the form as %j and are saved as %j", (settings, shown, saved) => {
    const form = buildSettingsFormDefaults({ settings })
    expect(form).toMatchObject(shown)
    // The form comes after `required`, so its own values win and an empty `defaultPlayer` is
    // preserved.
    expect(buildSettingsFromForm(settingsFormSchema.parse({ ...required, ...withoutUnset(form) }))).toMatchObject(saved)
})

test("the form for a server without settings contains the initial values of required settings and is valid", () => {
    const form = buildSettingsFormDefaults({ settings: { mediaPlayer: null } })
    expect(form).toMatchObject(required)
    // Nothing is added to the form here, so it must contain the required fields itself. Other
    // fields may be undefined, because the schema has defaults for them.
    expect(settingsFormSchema.safeParse(form).success).toBe(true)
})

test("spoiler settings come from the theme and are not part of the saved settings", () => {
    const form = buildSettingsFormDefaults({ themeSettings: { hideAnimeSpoilers: true } })
    // Only the first value was given. The second is a theme default.
    expect(form).toMatchObject({ hideAnimeSpoilers: true, hideAnimeSpoilerTitles: true })
    const saved = buildSettingsFromForm(settingsFormSchema.parse({ ...withoutUnset(form), ...required }))
    expect(Object.keys(saved).sort()).toEqual(
        ["anilist", "covena", "discord", "library", "manga", "mediaPlayer", "notifications", "torrent"].sort(),
    )
    // Also finds spoiler settings inside the groups, which the comparison of the top-level names
    // would miss.
    expect(JSON.stringify(saved)).not.toContain("Spoiler")
})

test("the first run sends the choices from the wizard, and fixed values for settings that the wizard doesn't ask for", () => {
    // Parsing keeps `autoScan` and `mpvArgs`, so it's up to `buildGettingStartedPayload` to
    // replace them.
    const form = gettingStartedFormSchema.parse({
        ...required,
        libraryPath: "/anime",
        covenaUsername: "Mika",
        enableAdultContent: true,
        enableTorrentStreaming: true,
        // The wizard doesn't ask for these.
        autoScan: true,
        mpvArgs: "--fs",
    })
    const payload = buildGettingStartedPayload(form)
    // The fixed values can differ from the form's defaults: the matching threshold is 0 here, but
    // 0.5 in an untouched settings form. The wizard's own choices, such as `debridProvider`, are
    // sent at the top level instead of in a group.
    expect(payload).toMatchObject({
        library: {
            libraryPath: "/anime",
            torrentProvider: "",
            autoScan: false,
            autoUpdateProgress: true,
            scannerMatchingThreshold: 0,
            libraryPaths: [],
            updateChannel: "github",
        },
        covena: { username: "Mika" },
        mediaPlayer: { host: "127.0.0.1", vlcPort: 8080, mpvArgs: "", mpvVortaEnabled: false },
        discord: { enableRichPresence: false, enableAnimeRichPresence: true, enableMangaRichPresence: true },
        anilist: { enableAdultContent: true },
        enableTorrentStreaming: true,
        enableTranscode: false,
        debridProvider: "none",
        debridApiKey: "",
    })
    // Needs its own check, because `toMatchObject` wouldn't notice an additional group.
    expect(payload).not.toHaveProperty("autoDownloader")
})

/**
 * Removes only undefined values and keeps null, false, 0 and "". Otherwise, an undefined field
 * would overwrite the value from `required` when both are spread into one object.
 */
function withoutUnset(form: object): object {
    return Object.fromEntries(Object.entries(form).filter(([, value]) => value !== undefined))
}
