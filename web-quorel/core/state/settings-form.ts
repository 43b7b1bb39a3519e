/*
 * Translates between the server's grouped settings and one flat form record. `SERVER_SETTINGS` is
 * flattened once into `SETTINGS_ROWS`, and both directions walk those rows: a value sits under
 * group and member on the server's side and under `formName` in the form.
 * `buildSettingsFormDefaults` fills the form, while the two functions for sending go through
 * `buildGroups` and differ in how they read each value. Form names must be unique across the
 * groups, because a later duplicate would overwrite an earlier one in the flat record.
 */
import { SERVER_SETTINGS, type ServerSetting, type SettingsGroups, type SettingValue } from "../records/server-settings"
import type { ServerStatus } from "../records/server-status"
import { THEME_SETTINGS_DEFAULTS, type ThemeSettings } from "../records/theme-settings"

/** Theme settings that are edited together with the server's settings. */
export const SPOILER_SETTINGS = [
    "hideAnimeSpoilers",
    "hideAnimeSpoilerThumbnails",
    "hideAnimeSpoilerTitles",
    "hideAnimeSpoilerDescriptions",
    "hideAnimeSpoilerSkipNextEpisode",
] as const satisfies (keyof ThemeSettings)[]

type GroupValues<Group extends keyof typeof SERVER_SETTINGS> = FormValues<(typeof SERVER_SETTINGS)[Group]>

/**
 * Renames each member to its `formName` if it has one, as `SETTINGS_ROWS` does at run time. The
 * two must stay in step, because the casts in this module would hide a mismatch from the compiler.
 */
type FormValues<Group> = {
    -readonly [Member in keyof Group as Group[Member] extends { formName: infer Name extends string }
        ? Name
        : Member]: SettingValue<Group[Member]>
}

/** Values of the settings form, in one flat record. */
export interface SettingsFormValues
    extends GroupValues<"library">,
        GroupValues<"covena">,
        GroupValues<"manga">,
        GroupValues<"mediaPlayer">,
        GroupValues<"torrent">,
        GroupValues<"discord">,
        GroupValues<"anilist">,
        GroupValues<"notifications">,
        Pick<ThemeSettings, (typeof SPOILER_SETTINGS)[number]> {}

/** Choices in the first-run wizard that aren't part of `SERVER_SETTINGS`. */
interface FirstRunChoices {
    enableTorrentStreaming: boolean
    enableTranscode: boolean
    /** "none" for no debrid service. */
    debridProvider: string
    debridApiKey: string
}

export interface GettingStartedFormValues extends SettingsFormValues, FirstRunChoices {}

export interface GettingStartedPayload extends SettingsGroups, FirstRunChoices {}

interface SettingsRow {
    group: string
    member: string
    formName: string
    setting: ServerSetting
}

export const SETTINGS_ROWS: SettingsRow[] = Object.entries(SERVER_SETTINGS).flatMap(([group, members]) =>
    Object.entries<ServerSetting>(members).map(([member, setting]) => ({
        group,
        member,
        formName: setting.formName ?? member,
        setting,
    })),
)

/** Form value of options such as "None" or "Auto", for which the server stores an empty string. */
export const NO_CHOICE = "-"

/** Converts the server's stored settings into values of the settings form, and fills in unset ones. */
export function buildSettingsFormDefaults({ settings, themeSettings }: ServerStatus): SettingsFormValues {
    // The loose type allows lookup by the strings in `SETTINGS_ROWS`. Settings or groups that are
    // null or absent yield undefined, which `toFormValue` then treats as unset.
    const groups = settings as Record<string, Record<string, unknown> | null | undefined> | null | undefined
    return Object.fromEntries([
        ...SETTINGS_ROWS.map(({ group, member, formName, setting }) => [
            formName,
            toFormValue(setting, groups?.[group]?.[member]),
        ]),
        ...SPOILER_SETTINGS.map((name) => [name, themeSettings?.[name] ?? THEME_SETTINGS_DEFAULTS[name]]),
    ]) as unknown as SettingsFormValues
}

export function buildSettingsFromForm(form: SettingsFormValues): SettingsGroups {
    return buildGroups(form, toServerValue)
}

export function buildGettingStartedPayload(form: GettingStartedFormValues): GettingStartedPayload {
    const { enableTorrentStreaming, enableTranscode, debridProvider, debridApiKey } = form
    // A setting with `asked` takes the user's answer, any other takes its `firstRun` value, and
    // `initialValue` steps in when that is null or undefined. Because of `??`, an answer of false
    // or 0 is kept.
    return {
        ...buildGroups(form, (setting, value) => (setting.asked ? value : setting.firstRun) ?? initialValue(setting)),
        enableTorrentStreaming,
        enableTranscode,
        debridProvider,
        debridApiKey,
    }
}

function buildGroups(
    form: SettingsFormValues,
    read: (setting: ServerSetting, formValue: unknown) => unknown,
): SettingsGroups {
    const values: Record<string, unknown> = { ...form }
    const groups: Record<string, Record<string, unknown>> = {}
    // Only names that have a row are copied. Other form values, such as the spoiler settings and
    // the first-run choices, don't end up in the groups.
    for (const { group, member, formName, setting } of SETTINGS_ROWS) {
        groups[group] ??= {}
        groups[group][member] = read(setting, values[formName])
    }
    return groups as unknown as SettingsGroups
}

function toFormValue(setting: ServerSetting, stored: unknown): unknown {
    // Zero is a real value unless the setting has `zeroIsUnset`. With a default of 5, a stored 0
    // becomes 5 with that flag and stays 0 without it. A stored false is never unset.
    const isUnset = stored === undefined || stored === null || stored === "" || (stored === 0 && setting.zeroIsUnset)
    if (!isUnset) return stored
    if (setting.hasNoneOption) return NO_CHOICE
    // A switch that is missing from the server's settings is off, even if its default is on.
    if (typeof setting.default === "boolean") return false
    // Without a list or a default, a stored "" or 0 is returned as it is. `required` is used only
    // if the stored value is null or undefined.
    return initialValue(setting) ?? stored ?? setting.required
}

function toServerValue(setting: ServerSetting, value: unknown): unknown {
    // Reverses the replacement in `toFormValue`, so that "-" never reaches the server for these
    // settings.
    if (setting.hasNoneOption && value === NO_CHOICE) return ""
    // A text field that the user has emptied goes back to its default, or stays empty if there is
    // none.
    return value === "" ? (setting.default ?? value) : value
}

function initialValue(setting: ServerSetting): unknown {
    // Creates a new array on each call, so lists in different forms never share one. `listOf`
    // takes precedence over `default`.
    return setting.listOf ? [] : setting.default
}
