import { waitFor } from "@testing-library/react"
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from "vitest"
import { FullscreenManager } from "./fullscreen-manager"

beforeEach(() => {
    for (const method of ["info", "warn", "error"] as const) vi.spyOn(console, method).mockReturnValue()
})

const names = ["fullscreenElement", "exitFullscreen", "webkitFullscreenElement", "webkitExitFullscreen"]
afterEach(() => {
    for (const name of names) Reflect.deleteProperty(document, name)
})

test.each([
    ["fullscreenElement", "requestFullscreen", "exitFullscreen", "fullscreenchange"],
    ["webkitFullscreenElement", "webkitRequestFullscreen", "webkitExitFullscreen", "webkitfullscreenchange"],
])("enters and exits full screen in browsers that have `%s`", async (element, request, exit, change) => {
    const show = (shown: Element | null) => {
        Object.defineProperty(document, element, { value: shown, configurable: true })
        document.dispatchEvent(new Event(change))
    }
    // Remove the standard names, so that only the tested ones exist.
    const container = document.createElement("div")
    Object.defineProperty(container, "requestFullscreen", { value: undefined, configurable: true })
    Object.defineProperty(document, "exitFullscreen", { value: undefined, configurable: true })
    Object.defineProperty(container, request, { value: () => show(container) })
    Object.defineProperty(document, exit, { value: () => show(null), configurable: true })

    const changes: boolean[] = []
    const manager = new FullscreenManager((isFullscreen) => changes.push(isFullscreen))
    await manager.enterFullscreen()
    expect(changes).toEqual([])
    manager.setContainer(container)
    await manager.toggleFullscreen()
    expect(manager.isFullscreen).toBe(true)
    await manager.toggleFullscreen()
    expect(changes).toEqual([true, false])

    manager.destroy()
    show(container)
    expect(changes).toHaveLength(2)
})

test.each([
    ["the player with its controls on Macs and iPads", true],
    ["the video element on iPhones, which can't show anything else", false],
])("in Safari, shows %s in full screen", async (_title, canShowPlayer) => {
    const [showPlayer, showVideo] = [vi.fn(), vi.fn()]
    const container = document.createElement("div")
    const requestFullscreen = canShowPlayer ? showPlayer : undefined
    Object.defineProperty(container, "requestFullscreen", { value: requestFullscreen })
    const manager = new FullscreenManager(() => {})
    manager.setContainer(container)
    manager.setVideoElement(Object.assign(document.createElement("video"), { webkitEnterFullscreen: showVideo }))
    await manager.enterFullscreen()
    manager.destroy()
    expect([showPlayer, showVideo].map(({ mock }) => mock.calls.length)).toEqual(canShowPlayer ? [1, 0] : [0, 1])
})

test("on iPhones, notices when the video enters and leaves full screen", async () => {
    const vendor = vi.spyOn(navigator, "vendor", "get").mockReturnValue("Apple Computer, Inc.")
    onTestFinished(() => vendor.mockRestore())
    const changes: boolean[] = []
    const manager = new FullscreenManager((isFullscreen) => changes.push(isFullscreen))
    const video = document.createElement("video")
    const show = (isShown: boolean) => {
        Object.assign(video, { webkitDisplayingFullscreen: isShown })
        video.dispatchEvent(new Event(isShown ? "webkitbeginfullscreen" : "webkitendfullscreen"))
    }
    Object.assign(video, { webkitEnterFullscreen: () => show(true), webkitExitFullscreen: () => show(false) })
    const container = document.createElement("div")
    Object.defineProperty(container, "requestFullscreen", { value: undefined })
    manager.setContainer(container)
    manager.setVideoElement(video)
    await manager.toggleFullscreen()
    await manager.toggleFullscreen()
    expect(changes).toEqual([true, false])
    manager.destroy()
})

test("in the desktop application, changes the window and notices when the user does", async () => {
    let reportWindow = (_isFullscreen: boolean) => {}
    const unsubscribe = vi.fn()
    const on = (_: string, listener: typeof reportWindow) => {
        reportWindow = listener
        return unsubscribe
    }
    const setFullscreen = vi.fn()
    vi.stubGlobal("desktopBridge", { on, window: { setFullscreen, isFullscreen: async () => true } })
    onTestFinished(() => void vi.unstubAllGlobals())
    const changes: boolean[] = []
    const manager = new FullscreenManager((isFullscreen) => changes.push(isFullscreen))
    const video = document.createElement("video")
    const focus = vi.spyOn(video, "focus")
    manager.setContainer(document.createElement("div"))
    manager.setVideoElement(video)
    await waitFor(() => expect(manager.isFullscreen).toBe(true))

    await manager.toggleFullscreen()
    await manager.toggleFullscreen()
    reportWindow(true)
    expect(setFullscreen.mock.calls).toEqual([[false], [true]])
    expect(changes).toEqual([false, true])
    reportWindow(false)
    expect(changes).toEqual([false, true, false])
    await waitFor(() => expect(focus).toHaveBeenCalled())
    manager.destroy()
    expect(unsubscribe).toHaveBeenCalledOnce()
})
