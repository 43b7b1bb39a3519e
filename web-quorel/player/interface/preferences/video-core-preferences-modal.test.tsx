/*
 * Runs the preferences dialog with a new Jotai store per test and a fake server, and checks what
 * reaches the store, localStorage and the server. `openPreferences` puts the same media player
 * settings in the status atom and in the server's reply, so a test can later change one of them to
 * imitate another device. Player preferences are checked in atoms or localStorage, while the
 * screenshot folder and the translation settings are checked in the PATCH bodies that
 * `sentSettings` reads from the server's event log.
 */
import { QueryClientProvider } from "@tanstack/react-query"
import { act, fireEvent, render, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { createStore, Provider } from "jotai"
import { beforeEach, expect, onTestFinished, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import type { ServerStatus } from "@/core/records/server-status"
import { VIDEO_CORE_DEFAULT_KEYBINDINGS, videoCoreKeybindingsAtom } from "@/core/state/player-keybindings"
import { queryClient } from "@/core/state/query-client"
import { serverStatusAtom } from "@/core/state/server-status"
import {
    VIDEO_CORE_SETTINGS_DEFAULTS,
    videoCoreSettingsAtom,
    videoCoreUseLibassRendererAtom,
} from "@/core/state/video-core-settings"
import { videoCoreVideoElementAtom } from "@/core/state/video-core-ui"
import { videoCorePreferencesModalOpenAtom } from "../../state/player-dialogs"
import { mediaCaptionsManagerAtom, subtitleManagerAtom } from "../../state/player-managers"
import type { MediaCaptionsManager } from "../../subtitles/media-captions-manager"
import type { SubtitleManager } from "../../subtitles/subtitle-manager"
import { VideoCoreSettingsMenu } from "../menus/settings-menu"
import { VideoCorePreferencesModal } from "./video-core-preferences-modal"

const server = createFakeServer()
// Saved preferences such as the skip patterns are written to localStorage and would otherwise
// carry over into the next test.
beforeEach(() => localStorage.clear())

/**
 * The cast is needed because a real status has more fields than the media player settings given
 * here.
 */
function statusWith(mediaPlayer: object | null) {
    return { settings: { mediaPlayer } } as ServerStatus
}

/**
 * Pass null to imitate a status whose media player settings haven't arrived. The atom feeds the
 * dialog, and the GET reply is what the server answers when the status is requested again, so both
 * start out equal.
 */
function openPreferences(mediaPlayer: object | null = { vlcPath: "/bin/vlc", screenshotDir: "/pictures" }) {
    const store = createStore()
    store.set(serverStatusAtom, statusWith(mediaPlayer))
    server.replies["GET /status"] = statusWith(mediaPlayer)
    store.set(videoCorePreferencesModalOpenAtom, true)
    render(
        <QueryClientProvider client={queryClient}>
            <Provider store={store}>
                <VideoCorePreferencesModal isWebPlayer />
            </Provider>
        </QueryClientProvider>,
    )
    return { store, user: userEvent.setup() }
}

const button = (name: string) => screen.getByRole<HTMLButtonElement>("button", { name })
/**
 * Focusing a tab is enough to select it. `act` applies the state change before the next statement
 * looks for the tab's content.
 */
const openTab = (name: string) => act(() => screen.getByRole("tab", { name }).focus())
/**
 * Lists the media player settings from the PATCH requests, oldest first. Events that don't match
 * give an empty array, which `flatMap` drops, so the result is empty if nothing was sent.
 */
const sentSettings = () =>
    server.events
        .flatMap((event) => event.match(/^PATCH \/settings\/media-player (.*)/)?.[1] ?? [])
        .map((body) => JSON.parse(body).mediaPlayer)

test('a recorded key has no other effect, and "Save" stores it', async () => {
    const { store, user } = openPreferences()
    await user.click(button("Mute: M"))
    // Escape would normally close the dialog. While a key is being recorded it must become the key
    // for Mute instead, and the dialog has to stay open for the following steps.
    fireEvent.keyDown(document.body, { key: "Escape", code: "Escape" })
    await user.clear(screen.getByLabelText("Seek Forward, Seconds"))
    // `clear` leaves the field focused, so the digits are typed there and change the seconds to
    // 45.
    await user.keyboard("45")
    await user.click(button("Seek Backward: A"))
    fireEvent.keyDown(document.body, { code: "KeyX" })
    await user.click(button("Save"))
    // Recording replaces the key but not the value that belongs to the action: Seek Backward gets
    // KeyX and keeps its 30 seconds, and Seek Forward keeps KeyD with its new 45.
    expect(store.get(videoCoreKeybindingsAtom)).toEqual({
        ...VIDEO_CORE_DEFAULT_KEYBINDINGS,
        mute: { key: "Escape" },
        seekForward: { key: "KeyD", value: 45 },
        seekBackward: { key: "KeyX", value: 30 },
    })
    expect(store.get(videoCorePreferencesModalOpenAtom)).toBe(false)
})

test("labels the keys as on the user's keyboard", async () => {
    // On this keyboard the physical key KeyA types "q", so the binding that is otherwise labelled
    // A must be shown as Q.
    const keyboard = { getLayoutMap: async () => new Map([["KeyA", "q"]]) }
    // `configurable` allows the property to be deleted after the test. Otherwise this layout would
    // also change the labels in later tests.
    Object.defineProperty(navigator, "keyboard", { value: keyboard, configurable: true })
    onTestFinished(() => void Reflect.deleteProperty(navigator, "keyboard"))
    openPreferences()
    // The layout map arrives through a promise, so the first render still shows the default label
    // and the test has to wait for the new one.
    await screen.findByRole("button", { name: "Seek Backward: Q" })
})

test("stops waiting for a key when the user selects another row or tab, and Escape then closes the dialog", async () => {
    const { store, user } = openPreferences()
    await user.click(button("Mute: M"))
    // Selecting a second row moves the recording there: KeyX goes to Fullscreen, and Mute keeps M.
    await user.click(button("Fullscreen: F"))
    fireEvent.keyDown(document.body, { code: "KeyX" })
    expect(button("Mute: M")).toBeTruthy()
    // Starts another recording, which changing the tab must end.
    await user.click(button("Fullscreen: X"))
    openTab("General")
    // `fireEvent` returns false when a listener has prevented the default action. True therefore
    // means that no recording took this key.
    expect(fireEvent.keyDown(document.body, { code: "KeyY" })).toBe(true)
    openTab("Keyboard Shortcuts")
    expect(button("Fullscreen: X")).toBeTruthy()
    fireEvent.keyDown(document.body, { key: "Escape" })
    expect(store.get(videoCorePreferencesModalOpenAtom)).toBe(false)
})

test("changed server settings don't replace the user's edits, and aren't overwritten when saving", async () => {
    const { store, user } = openPreferences()
    openTab("General")
    await user.type(screen.getByLabelText("Extra Chapters to Skip"), " Recap ")
    // Imitates a status update from elsewhere while the user is still typing.
    act(() => store.set(serverStatusAtom, statusWith({ vlcPath: "/opt/vlc", screenshotDir: "/films" })))
    expect(screen.getByLabelText("Extra Chapters to Skip")).toHaveProperty("value", " Recap ")
    await user.click(button("Save"))
    expect(store.get(videoCorePreferencesModalOpenAtom)).toBe(false)
    // The spaces around " Recap " remain while editing and are trimmed on saving.
    expect(localStorage.getItem("tov-media-core-preferences")).toContain(`"skipPatterns":"Recap"`)
    // The folder wasn't edited, so saving sends no request that could replace "/films" with the
    // old "/pictures".
    expect(sentSettings()).toEqual([])
})

test("keeps the dialog open if the server rejects the screenshot folder, and doesn't overwrite other settings that have changed on the server", async () => {
    const { store, user } = openPreferences()
    server.refused.add("PATCH /settings/media-player")
    openTab("General")
    fireEvent.change(screen.getByLabelText("Screenshot Directory"), { target: { value: "/shots" } })
    await user.click(button("Save"))
    await waitFor(() => expect(server.events).toContain("error: Error: refused"))
    expect(store.get(videoCorePreferencesModalOpenAtom)).toBe(true)
    expect(screen.getByLabelText("Screenshot Directory")).toHaveProperty("value", "/shots")

    server.refused.clear()
    // The server now has newer settings than the status atom, which still holds "/bin/vlc" and
    // "/pictures".
    server.replies["GET /status"] = statusWith({ vlcPath: "/opt/vlc", screenshotDir: "/films" })
    await user.click(button("Save"))
    await waitFor(() => expect(store.get(videoCorePreferencesModalOpenAtom)).toBe(false))
    // The request combines the server's current settings with the edited field: `vlcPath` comes
    // from the new GET reply and `screenshotDir` from the edit. Settings taken from the atom would
    // have brought back "/bin/vlc".
    expect(sentSettings().at(-1)).toEqual({ vlcPath: "/opt/vlc", screenshotDir: "/shots" })
})

test("reports invalid values and doesn't save them", async () => {
    const { user } = openPreferences()
    openTab("General")
    fireEvent.change(screen.getByLabelText("Screenshot Directory"), { target: { value: "pictures" } })
    expect(await screen.findByText("Must be an absolute path")).toBeTruthy()
    expect(button("Save").disabled).toBe(true)
    openTab("Subtitles & Audio")
    // Leaving the tab lifts the block caused by the relative path. The invalid pattern below
    // behaves differently and still blocks saving from another tab.
    expect(button("Save").disabled).toBe(false)
    openTab("General")
    // Patterns are separated by commas and checked one by one, so the message names "(" and not
    // "Recap".
    await user.type(screen.getByLabelText("Extra Chapters to Skip"), "Recap,(")
    expect(screen.getByText("Invalid regex: (")).toBeTruthy()
    openTab("Subtitles & Audio")
    expect(button("Save").disabled).toBe(true)
})

test('"Reset all" resets the keys and the subtitle delay, but only when saved', async () => {
    const { store, user } = openPreferences()
    act(() => store.set(videoCoreKeybindingsAtom, { ...VIDEO_CORE_DEFAULT_KEYBINDINGS, mute: { key: "KeyX" } }))
    // Both stored values must differ from the defaults, or the test would pass without any reset.
    act(() => store.set(videoCoreSettingsAtom, { ...VIDEO_CORE_SETTINGS_DEFAULTS, subtitleDelay: 3 }))
    await user.click(button("Reset all"))
    // Resetting only fills the form with default values. The stored delay is still 3 until "Save"
    // is clicked.
    expect(store.get(videoCoreSettingsAtom).subtitleDelay).toBe(3)
    await user.click(button("Save"))
    expect(store.get(videoCoreSettingsAtom)).toEqual(VIDEO_CORE_SETTINGS_DEFAULTS)
    expect(store.get(videoCoreKeybindingsAtom)).toEqual(VIDEO_CORE_DEFAULT_KEYBINDINGS)
})

test("opens from the settings menu, and stores the subtitle and audio preferences unless the user cancels", async () => {
    const { store, user } = openPreferences()
    const updateSettings = vi.fn()
    store.set(subtitleManagerAtom, { updateSettings } as unknown as SubtitleManager)
    store.set(mediaCaptionsManagerAtom, { updateSettings } as unknown as MediaCaptionsManager)
    // A video element can't be focused here without a `tabIndex`, and the test checks below that
    // it receives the focus.
    const video = Object.assign(document.body.appendChild(document.createElement("video")), { tabIndex: 0 })
    onTestFinished(() => video.remove())
    store.set(videoCoreVideoElementAtom, video)
    const changes = {
        preferredSubtitleLanguage: "fr",
        preferredAudioLanguage: "ko",
        preferredSubtitleBlacklist: "songs",
    }
    // Fills the text fields, flips the switch and clicks the given button, then returns what is
    // stored. The fields are matched by position, so the order of `changes` must be that of the
    // text boxes in the tab.
    const editAnd = async (answer: string) => {
        openTab("Subtitles & Audio")
        const fields = screen.getAllByRole("textbox")
        for (const [index, value] of Object.values(changes).entries()) {
            fireEvent.change(fields[index] as HTMLElement, { target: { value } })
        }
        await user.click(screen.getByRole("switch", { name: "Convert Soft Subs to ASS" }))
        await user.click(button(answer))
        return [store.get(videoCoreSettingsAtom), store.get(videoCoreUseLibassRendererAtom)]
    }
    expect(await editAnd("Cancel")).toEqual([VIDEO_CORE_SETTINGS_DEFAULTS, true])
    // Closing the dialog must hand the focus to the player's video element.
    await waitFor(() => expect(document.activeElement).toBe(video))

    // The menu is rendered next to the dialog, which is still mounted. It can open the dialog
    // because both use the same store.
    render(
        <Provider store={store}>
            <VideoCoreSettingsMenu />
        </Provider>,
    )
    await user.click(button("Settings"))
    await user.click(button("Preferences"))
    const changed = { ...VIDEO_CORE_SETTINGS_DEFAULTS, ...changes }
    // The switch goes from true to false, which also shows that the cancelled edits were dropped:
    // had the first flip survived, this one would have led back to true.
    expect(await editAnd("Save")).toEqual([changed, false])
    // Both managers share one mock, so two equal calls mean one for each manager, and none from
    // the cancelled attempt.
    expect(updateSettings.mock.calls).toEqual([[changed], [changed]])
})

test("saves the translation settings as shown, except those that another device has changed", async () => {
    const { store, user } = openPreferences({ vcTranslateProvider: "openai", vcTranslateModel: "local-model" })
    const updateShouldTranslate = vi.fn()
    store.set(subtitleManagerAtom, { updateShouldTranslate } as unknown as SubtitleManager)
    store.set(mediaCaptionsManagerAtom, { updateShouldTranslate } as unknown as MediaCaptionsManager)
    openTab("Translation")
    await user.type(screen.getByLabelText("API Key"), "key")
    await user.click(screen.getByRole("switch"))
    await user.click(button("Save"))
    await waitFor(() => expect(server.events).toContain("success: Translation settings saved"))
    // The settings contain no target language, so "en" is the form's own initial value. Both
    // managers receive it.
    expect(updateShouldTranslate.mock.calls).toEqual([["en"], ["en"]])
    const shown = {
        vcTranslate: true,
        vcTranslateProvider: "openai",
        vcTranslateTargetLanguage: "en",
        vcTranslateApiKey: "key",
        // Replaces "local-model", which OpenAI doesn't have.
        vcTranslateModel: "gpt-4o-mini",
    }
    expect(sentSettings()[0]).toMatchObject(shown)
    // Unlike the other preferences, saving the translation settings leaves the dialog open.
    expect(store.get(videoCorePreferencesModalOpenAtom)).toBe(true)

    // Another device has changed two values that this form hasn't received, since the atom gets
    // `shown` with "en".
    const theirs = { vlcPath: "/opt/vlc", vcTranslateTargetLanguage: "fr" }
    act(() => store.set(serverStatusAtom, statusWith(shown)))
    server.replies["GET /status"] = statusWith({ ...shown, ...theirs })
    await user.click(screen.getByRole("switch"))
    await user.click(button("Save"))
    // Just the switch was edited here, so `vcTranslate` is sent as false while "fr" and the new
    // `vlcPath` from the server survive.
    await waitFor(() => expect(sentSettings()[1]).toMatchObject({ ...shown, ...theirs, vcTranslate: false }))
    // With translation switched off, the managers get null in place of a language.
    await waitFor(() => expect(updateShouldTranslate).toHaveBeenLastCalledWith(null))
})

test.each([
    ["google", []],
    ["deepl", ["API Key"]],
    ["openai", ["Model", "API Key"]],
    ["openai-compatible", ["Base URL", "Model", "API Key (optional)"]],
])("the translation provider %s has the fields %j", (vcTranslateProvider, fields) => {
    openPreferences({ vcTranslateProvider })
    openTab("Translation")
    const names = ["Base URL", "Model", "API Key", "API Key (optional)"]
    // `filter` keeps the order of `names`, so the expected lists must follow it too. Label texts
    // are compared as a whole: "API Key" doesn't match "API Key (optional)".
    expect(names.filter((name) => screen.queryByLabelText(name))).toEqual(fields)
})

test("keeps rejected translation settings in the form and doesn't report success", async () => {
    const { user } = openPreferences({ vcTranslateProvider: "deepl" })
    server.refused.add("PATCH /settings/media-player")
    openTab("Translation")
    await user.type(screen.getByLabelText("API Key"), "key")
    await user.click(button("Save"))
    // Looking at the last event also ensures that no success message has followed the error at
    // this point.
    await waitFor(() => expect(server.events.at(-1)).toBe("error: Error: refused"))
    expect(screen.getByLabelText("API Key")).toHaveProperty("value", "key")
})

test("shows the server's translation settings even if they arrive late", () => {
    // The form is already mounted when the settings arrive, so it can't rely on initial values
    // read at the first render.
    const { store } = openPreferences(null)
    openTab("Translation")
    act(() => store.set(serverStatusAtom, statusWith({ vcTranslateProvider: "deepl", vcTranslateApiKey: "mine" })))
    expect(screen.getByLabelText("API Key")).toHaveProperty("value", "mine")
    fireEvent.click(button("Cancel"))
    expect(store.get(videoCorePreferencesModalOpenAtom)).toBe(false)
})
