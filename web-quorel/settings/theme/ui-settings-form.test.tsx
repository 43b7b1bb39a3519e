import { act, fireEvent, screen, waitFor } from "@testing-library/react"
import { afterEach, expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { ServerStatus } from "@/core/records/server-status"
import { appStore } from "@/core/state/app-store"
import { colorPreviewAtom } from "@/core/state/color-preview"
import { customCSSAtom } from "@/core/state/custom-css"
import { navigationPreloadModeAtom } from "@/core/state/navigation-preload"
import { serverStatusAtom } from "@/core/state/server-status"
import { settingsEditsAtom } from "../frame/settings-edits"
import { UiSettingsForm } from "./ui-settings-form"
import { uiSettingsPanelTabAtom } from "./ui-settings-state"

const server = createFakeServer()
const SAVE = "PATCH /theme"

const STORED = { id: 7, enableColorSettings: true, backgroundColor: "#0b0803", accentColor: "#c17e21" }

afterEach(() => {
    appStore.set(serverStatusAtom, undefined)
    appStore.set(customCSSAtom, { customCSS: "", mobileCustomCSS: "" })
    appStore.set(navigationPreloadModeAtom, "default")
    appStore.set(uiSettingsPanelTabAtom, "main")
    appStore.set(settingsEditsAtom, {})
})

async function open(themeSettings: ServerStatus["themeSettings"] = {}, status: ServerStatus = {}) {
    const known = { ...status, themeSettings: { ...STORED, ...themeSettings } }
    server.replies["GET /status"] = known
    appStore.set(serverStatusAtom, known)
    return renderOnTestPage(<UiSettingsForm />)
}

const field = (label: string) => screen.getByLabelText<HTMLInputElement>(label)
const type = (label: string, value: string) => fireEvent.change(field(label), { target: { value } })
const toggle = (label: string) => fireEvent.click(screen.getByRole("switch", { name: label }))
const save = () => fireEvent.click(screen.getAllByRole("button", { name: "Save" }).at(-1) as HTMLElement)
const hasUnsavedChanges = () => !!screen.queryByText("You have unsaved changes.")

const sentThemes = () => server.getBodies(SAVE).map(({ theme }) => theme)

async function waitForSave(count = 1) {
    await waitFor(() => expect(server.events.filter((event) => event.startsWith("success"))).toHaveLength(count))
}

test("saves edits on top of the server's latest theme settings", async () => {
    const kept = {
        hideAnimeSpoilers: true,
        animeEntryScreenLayout: "other",
        mediaPageBannerInfoBoxSize: "boxed",
        showEpisodeCardAnimeInfo: false,
        libraryScreenCustomBackgroundBlur: "",
    }
    await open(kept)
    expect(hasUnsavedChanges()).toBe(false)
    // Another device has saved these settings, and the page hasn't been notified.
    const latest = { ...STORED, ...kept, accentColor: "#8c1d1d", libraryScreenCustomBackgroundOpacity: 0 }
    server.replies["GET /status"] = { themeSettings: latest }

    type("Background color", " #0a050d ")
    toggle("Disable carousel auto-scroll")
    expect(hasUnsavedChanges()).toBe(true)
    save()
    await waitForSave()
    expect(server.events.at(-1)).toBe("success: UI settings saved")

    expect(sentThemes()).toEqual([
        expect.objectContaining({
            ...latest,
            backgroundColor: "#0a050d",
            disableCarouselAutoScroll: true,
            libraryScreenCustomBackgroundOpacity: 100,
        }),
    ])
    await waitFor(() => expect(hasUnsavedChanges()).toBe(false))
})

test("keeps edits if saving fails", async () => {
    server.refused.add(SAVE)
    await open()
    toggle("Enable color settings")
    save()
    await waitFor(() => expect(server.events.at(-1)).toContain("error"))
    expect(hasUnsavedChanges()).toBe(true)
})

test("edits made during a save stay unsaved", async () => {
    await open()
    toggle("Disable carousel auto-scroll")
    save()
    toggle("Remove genre selector")
    await waitForSave()
    expect(hasUnsavedChanges()).toBe(true)
    save()
    await waitForSave(2)
    expect(sentThemes().map((theme) => theme.disableLibraryScreenGenreSelector)).toEqual([false, true])
})

test.each([
    ["#fff", false],
    ["#808080", false],
    ["#7f7f7f", true],
])("the background color %s can be saved: %s", async (color, isDark) => {
    await open()
    type("Background color", color)
    save()
    const refusal = "error: Tovarin does not support light themes"
    await waitFor(() => expect(server.events.includes(refusal) || sentThemes().length > 0).toBe(true))
    expect([sentThemes().length, server.events.includes(refusal)]).toEqual(isDark ? [1, false] : [0, true])
    await waitFor(() => expect(hasUnsavedChanges()).toBe(!isDark))
})

test("saves a preset immediately, without other edits", async () => {
    await open({ enableColorSettings: false })
    toggle("Disable carousel auto-scroll")
    toggle("Enable color settings")
    fireEvent.click(screen.getByRole("button", { name: "Midnight" }))
    await waitForSave()
    expect(sentThemes()).toEqual([
        expect.objectContaining({
            id: 7,
            enableColorSettings: true,
            backgroundColor: "#000",
            accentColor: "#5649bb",
            disableCarouselAutoScroll: false,
        }),
    ])
    expect(hasUnsavedChanges()).toBe(true)
    fireEvent.click(screen.getByRole("button", { name: "Reset" }))
    await waitFor(() => expect(hasUnsavedChanges()).toBe(false))
    expect(field("Background color").value).toBe("#000")
    expect(screen.getByRole("switch", { name: "Disable carousel auto-scroll" }).getAttribute("aria-checked")).toBe(
        "false",
    )
})

test("the live preview applies the form's colors to the page without saving them", async () => {
    const preview = () => appStore.get(colorPreviewAtom)
    const { unmount } = await open()
    toggle("Live preview")
    const saved = { backgroundColor: "#0b0803", accentColor: "#c17e21" }
    expect(preview()).toEqual(saved)
    fireEvent.click(screen.getByRole("button", { name: "Midnight" }))
    const midnight = { backgroundColor: "#000", accentColor: "#5649bb" }
    await waitFor(() => expect(preview()).toEqual(midnight))
    type("Background color", "#11")
    expect(preview()).toEqual(midnight)
    type("Background color", "#111")
    expect(preview()).toEqual({ ...midnight, backgroundColor: "#111" })

    for (const name of ["Enable color settings", "Live preview"]) {
        toggle(name)
        expect(preview()).toBeUndefined()
        toggle(name)
        expect(preview()).toBeDefined()
    }
    unmount()
    expect(preview()).toBeUndefined()
    expect(server.events).toEqual([])
})

test("applies the server's style sheets on this device", async () => {
    appStore.set(customCSSAtom, { customCSS: "a{}", mobileCustomCSS: "" })
    appStore.set(uiSettingsPanelTabAtom, "css")
    await open({ customCSS: "a{}", mobileCustomCSS: "b{}" })
    fireEvent.click(screen.getByRole("button", { name: "Apply to this client" }))
    expect(appStore.get(customCSSAtom)).toEqual({ customCSS: "a{}", mobileCustomCSS: "b{}" })
    expect(screen.queryByRole("button", { name: "Apply to this client" })).toBeNull()
})

test("applies a style sheet on this device before the server has saved it", async () => {
    server.refused.add(SAVE)
    await open({ customCSS: "a{}" })
    save()
    await waitFor(() => expect(appStore.get(customCSSAtom).customCSS).toBe("a{}"))
    await waitFor(() => expect(server.events).not.toEqual([]))
})

test("disables preloading without an AniList account", async () => {
    appStore.set(navigationPreloadModeAtom, "faster")
    await open({}, { user: { isSimulated: true } })
    expect(screen.getByRole("radio", { name: /^Disabled/ }).getAttribute("aria-checked")).toBe("true")
    fireEvent.click(screen.getByRole("radio", { name: /^Viewport/ }))
    expect(appStore.get(navigationPreloadModeAtom)).toBe("faster")
    act(() => appStore.set(serverStatusAtom, { themeSettings: STORED }))
    fireEvent.click(screen.getByRole("radio", { name: /^Viewport/ }))
    expect(appStore.get(navigationPreloadModeAtom)).toBe("viewport")
})

test.each([
    [false, "LAST_WATCHED", true],
    [false, "TITLE", false],
    [true, "LAST_WATCHED", false],
])("warns only if sorting needs the watch history and it's off", async (enableWatchContinuity, sorting, isTold) => {
    await open({ animeLibraryCollectionDefaultSorting: sorting }, { settings: { library: { enableWatchContinuity } } })
    expect(!!screen.queryByText(/^Watch continuity needs to be enabled/)).toBe(isTold)
})
