import { act, fireEvent, render, screen } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import { beforeEach, expect, test, vi } from "vitest"
import { videoCoreOpenMenuAtom, videoCoreVideoElementAtom } from "@/core/state/video-core-ui"
import { VideoCoreMenu } from "./menu"
import { VideoCoreMenuOption, VideoCoreMenuSubOption } from "./menu-option"
import { VideoCoreMenuSectionBody, VideoCoreMenuSubmenuBody, VideoCoreMenuSubSubmenuBody } from "./menu-parts"
import { PlayerMenuSelectOptions } from "./menu-select-options"

beforeEach(() => {
    vi.useFakeTimers()
    return () => vi.useRealTimers()
})

const openPreferences = vi.fn()

function showMenus() {
    const store = createStore()
    const colours = ["Subtitles", "Captions"].map((parent) => (
        <VideoCoreMenuSubOption key={parent} parentId={parent} title="Colour">
            {parent} colours
        </VideoCoreMenuSubOption>
    ))
    const options = (
        <>
            <VideoCoreMenuOption title="Subtitles">{colours[0]}</VideoCoreMenuOption>
            <VideoCoreMenuOption title="Captions">{colours[1]}</VideoCoreMenuOption>
            <VideoCoreMenuOption title="Preferences" onClick={openPreferences}>
                Never shown
            </VideoCoreMenuOption>
        </>
    )
    render(
        <Provider store={store}>
            <VideoCoreMenu name="settings" trigger={<button type="button">Settings</button>}>
                <VideoCoreMenuSectionBody>{options}</VideoCoreMenuSectionBody>
                <VideoCoreMenuSubmenuBody>{options}</VideoCoreMenuSubmenuBody>
                <VideoCoreMenuSubSubmenuBody>{colours}</VideoCoreMenuSubSubmenuBody>
            </VideoCoreMenu>
            <VideoCoreMenu name="quality" trigger={<button type="button">Quality</button>}>
                1080p
            </VideoCoreMenu>
        </Provider>,
    )
    return store
}

const press = (name: string) => fireEvent.click(screen.getByRole("button", { name }))
const rows = () => [...document.querySelectorAll("[data-vc-element=menu] button")].map((row) => row.textContent)

test("shows one menu level at a time, and a click on the level's title goes back", () => {
    showMenus()
    press("Settings")
    expect(rows()).toEqual(["Subtitles", "Captions", "Preferences"])
    const menu = screen.getByRole("dialog")
    menu.scrollTop = 150
    press("Captions")
    expect(rows()).toEqual(["Captions", "Colour"])
    expect(menu.scrollTop).toBe(0)
    press("Colour")
    expect(rows()).toEqual(["Colour"])
    expect(screen.getByRole("dialog").textContent).toContain("Captions colours")
    press("Colour")
    press("Captions")
    press("Preferences")
    expect(openPreferences).toHaveBeenCalledOnce()
    expect(rows()).toEqual(["Subtitles", "Captions", "Preferences"])
})

test("only one menu is open at a time, and a closed menu returns to its top level after fading out", () => {
    const store = showMenus()
    press("Settings")
    press("Captions")
    press("Quality")
    expect(screen.getByRole("dialog").textContent).toBe("1080p")

    const reopenSettings = (after: number) => {
        act(() => store.set(videoCoreOpenMenuAtom, null))
        act(() => vi.advanceTimersByTime(after))
        act(() => store.set(videoCoreOpenMenuAtom, "settings"))
        return rows()
    }
    expect(reopenSettings(250)).toEqual(["Captions", "Colour"])
    expect(reopenSettings(300)).toEqual(["Subtitles", "Captions", "Preferences"])
})

/** Opens the settings menu and moves the focus from the video into it. */
function enterSettings() {
    const store = showMenus()
    const video = document.body.appendChild(document.createElement("video"))
    video.tabIndex = 0
    video.focus()
    press("Settings")
    screen.getByRole("button", { name: "Captions" }).focus()
    return { store, video }
}

test("a closing menu returns the focus to the video, not to the button that opened it", () => {
    const { store, video } = enterSettings()
    act(() => store.set(videoCoreOpenMenuAtom, null))
    act(() => vi.runAllTimers())
    expect(document.activeElement).toBe(video)
    video.remove()
})

test("a menu that was opened from another menu stays open, and returns the focus to the video when it closes", () => {
    const { store, video } = enterSettings()
    store.set(videoCoreVideoElementAtom, video)
    act(() => store.set(videoCoreOpenMenuAtom, "quality"))
    act(() => vi.runAllTimers())
    expect(screen.getByRole("dialog").textContent).toBe("1080p")
    act(() => store.set(videoCoreOpenMenuAtom, null))
    act(() => vi.runAllTimers())
    expect(document.activeElement).toBe(video)
    video.remove()
})

test("marks only the selected value, and distinguishes numbers from strings", () => {
    const onValueChange = vi.fn()
    render(
        <PlayerMenuSelectOptions<string | number>
            options={[
                { label: "Number", value: 1 },
                { label: "Text", value: "1" },
            ]}
            value={1}
            onValueChange={onValueChange}
            isFullscreen={false}
            containerElement={null}
        />,
    )
    expect(screen.getByRole("button", { pressed: true }).textContent).toBe("Number")
    press("Text")
    expect(onValueChange).toHaveBeenCalledExactlyOnceWith("1")
})
