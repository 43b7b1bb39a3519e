import { render, screen } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { createStore, Provider } from "jotai"
import { beforeEach, expect, test, vi } from "vitest"
import { useEntryReaderSettings } from "../entry-reader-settings"
import { mangaReaderChapterLeftKeyAtom, mangaReaderPageLeftKeyAtom } from "../reader-keys"
import { mangaEntryReaderSettingsAtom, mangaReaderProgressBarAtom, mangaReadingDirectionAtom } from "../reader-settings"
import { mangaReaderBarHiddenAtom, mangaReaderZoomAtom } from "../reader-view-state"
import { ChapterReaderSettings } from "./chapter-reader-settings"

const user = userEvent.setup()
let store: ReturnType<typeof createStore>

beforeEach(() => {
    localStorage.clear()
    store = createStore()
})

const click = (role: string, name: string) => user.click(screen.getByRole(role, { name }))

async function type(field: string, text: string) {
    const input = screen.getByRole("spinbutton", { name: field })
    await user.clear(input)
    await user.type(input, text)
}

function ReaderSettings() {
    useEntryReaderSettings(7)
    return <ChapterReaderSettings />
}

const renderSettings = () =>
    render(
        <Provider store={store}>
            <ReaderSettings />
        </Provider>,
    )

async function openSettings() {
    renderSettings()
    await click("button", "Settings")
    await screen.findByRole("dialog", { name: "Settings" })
}

test("changes all settings for pages, and resets the page size and zoom", async () => {
    await openSettings()
    await click("radio", "Double Page")
    await type("Offset", "2")
    await click("radio", "Right to Left")
    await click("radio", "Long Strip")
    await type("Page Container Width", "80")
    await click("radio", "Contain")
    await click("radio", "Stretch")
    await click("switch", "Page Gap Shadow")
    const settings = {
        "tov-manga-reading-direction": "rtl",
        "tov-manga-reading-mode": "long-strip",
        "tov-manga-page-fit": "contain",
        "tov-manga-page-stretch": "stretch",
        "tov-manga-page-gap": true,
        "tov-manga-page-gap-shadow": false,
        "tov-manga-double-page-offset": 2,
        "tov-manga-overflow-page-container-width": 80,
    }
    expect(store.get(mangaEntryReaderSettingsAtom)).toEqual({ 7: settings })

    await click("switch", "Progress Bar")
    expect(store.get(mangaReaderProgressBarAtom)).toBe(true)
    await click("switch", "Progress Bar")
    expect(store.get(mangaReaderProgressBarAtom)).toBe(false)
    await click("switch", "Page Gap")
    await click("button", "Reset defaults for Long Strip")
    expect(store.get(mangaEntryReaderSettingsAtom)).toEqual({
        7: {
            ...settings,
            "tov-manga-page-gap": false,
            "tov-manga-page-fit": undefined,
            "tov-manga-page-stretch": "none",
        },
    })
    await type("Zoom", "150")
    expect(store.get(mangaReaderZoomAtom)).toBe(1.5)
    await click("button", "Reset")
    expect(store.get(mangaReaderZoomAtom)).toBe(1)
})

test("assigns a key, and resets another action that had the same key", async () => {
    store.set(mangaReadingDirectionAtom, "rtl")
    await openSettings()
    const keys = () => [mangaReaderChapterLeftKeyAtom, mangaReaderPageLeftKeyAtom].map((key) => store.get(key))
    const assign = async (action: string, key: string) => {
        await user.click(screen.getByRole("button", { name: new RegExp(`^${action}: `) }))
        await user.keyboard(key)
    }
    await assign("Next chapter", "q")
    expect(keys()).toEqual(["q", "left"])
    await assign("Next page", "q")
    expect(keys()).toEqual(["[", "q"])
    await user.click(screen.getAllByRole("button", { name: "Reset" }).at(-1) as HTMLElement)
    expect(keys()).toEqual(["[", "left"])
})

test("on small screens, a menu switches to full screen, hides the bar and opens the settings", async () => {
    const requestFullscreen = vi.fn()
    const exitFullscreen = vi.fn()
    Object.assign(document.documentElement, { requestFullscreen })
    Object.assign(document, { exitFullscreen })
    renderSettings()
    const choose = async (name: string) => {
        await click("button", "Reader menu")
        await user.click(await screen.findByRole("menuitem", { name }))
    }
    await choose("Toggle fullscreen")
    Object.assign(document, { fullscreenElement: document.documentElement })
    await choose("Toggle fullscreen")
    expect([requestFullscreen, exitFullscreen].map(({ mock }) => mock.calls.length)).toEqual([1, 1])
    Reflect.deleteProperty(document, "fullscreenElement")
    await choose("Hide bar")
    expect(store.get(mangaReaderBarHiddenAtom)).toBe(true)
    await choose("Open settings")
    await screen.findByRole("dialog", { name: "Settings" })
})
