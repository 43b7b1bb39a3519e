import { act, fireEvent, render, screen } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import { beforeEach, expect, test, vi } from "vitest"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import {
    videoCoreContainerElementAtom,
    videoCoreCurrentTimeAtom,
    videoCoreDurationAtom,
    videoCoreVideoElementAtom,
} from "@/core/state/video-core-ui"
import { covenaStatusAtom } from "@/playback/covena/covena-state"
import { Modal } from "@/ui/overlays/modal"
import { overlayFeedbackAtom } from "../../state/overlay-feedback"
import { VideoCoreKeybindingController } from "./video-core-keybinding-controller"

beforeEach(() => {
    vi.useFakeTimers({ toFake: ["performance"] })
    return () => vi.useRealTimers()
})

async function playVideo() {
    const store = createStore()
    await renderOnTestPage(
        <Provider store={store}>
            <div data-testid="player">
                <video muted tabIndex={0} data-testid="video" />
                <button type="button">Pause</button>
                <div role="dialog">
                    <button type="button">Close</button>
                </div>
            </div>
            <button type="button">Library</button>
            <input aria-label="Search" />
            <VideoCoreKeybindingController active chapterCues={[]} introStartTime={60} introEndTime={150} />
        </Provider>,
    )
    const video = screen.getByTestId<HTMLVideoElement>("video")
    const play = vi.spyOn(video, "play").mockResolvedValue()
    act(() => {
        store.set(videoCoreContainerElementAtom, screen.getByTestId("player"))
        store.set(videoCoreVideoElementAtom, video)
        store.set(videoCoreDurationAtom, 1400)
    })
    const goTo = (time: number) => {
        video.currentTime = time
        store.set(videoCoreCurrentTimeAtom, time)
    }
    return { store, video, play, goTo }
}

/** Presses a key. Returns whether the player handled it. */
const press = (code: string, on: Element = document.body, key = code) => !fireEvent.keyDown(on, { code, key })

test("seeking forward skips the rest of the opening, and holding the key seeks at most every 100 ms", async () => {
    const { video, goTo, store, play } = await playVideo()
    goTo(70)
    expect(press("KeyD")).toBe(true)
    expect(video.currentTime).toBe(150)
    expect(store.get(overlayFeedbackAtom)?.message).toBe("Skipped Opening")
    vi.advanceTimersByTime(99)
    expect(press("KeyD")).toBe(true)
    expect(video.currentTime).toBe(150)
    vi.advanceTimersByTime(1)
    press("KeyD")
    expect(video.currentTime).toBe(180)
    // The video was paused.
    expect(play).not.toHaveBeenCalled()
})

test("holding an arrow key seeks repeatedly, holding Space toggles playback only once, and neither key scrolls the page", async () => {
    const { video, play } = await playVideo()
    const hold = (code: string) =>
        [false, true, true].every((repeat) => {
            vi.advanceTimersByTime(100)
            return !fireEvent.keyDown(document.body, { code, key: code, repeat })
        })
    expect(["ArrowRight", "Space"].every(hold)).toBe(true)
    expect(video.currentTime).toBe(6)
    expect(play).toHaveBeenCalledOnce()
})

test("speed steps are rounded and stop at the maximum", async () => {
    const { video } = await playVideo()
    video.playbackRate = 1
    const speeds = [1, 2, 3].map(() => press("BracketRight") && video.playbackRate)
    expect(speeds).toEqual([1.1, 1.2, 1.3])
    video.playbackRate = 8
    press("BracketRight")
    expect(video.playbackRate).toBe(8)
})

test("Enter and Space activate the focused control, but after a click on a control, Space toggles playback", async () => {
    const { play, video } = await playVideo()
    for (const name of ["Library", "Close", "Pause"]) {
        expect(press("Enter", screen.getByText(name))).toBe(false)
        expect(press("Space", screen.getByText(name), " ")).toBe(false)
    }
    expect(play).not.toHaveBeenCalled()
    screen.getByText("Pause").focus()
    expect(fireEvent.mouseDown(screen.getByText("Pause"))).toBe(false)
    expect(document.activeElement).toBe(video)
    expect(press("Space", video, " ")).toBe(true)
    expect(play).toHaveBeenCalledOnce()
})

test("guests in a watch party can resume the video by key, but not seek", async () => {
    const { store, video, goTo, play } = await playVideo()
    const guest = { hostConnectionStatus: { peerId: "ren" }, currentWatchPartySession: { participants: { ren: {} } } }
    act(() => store.set(covenaStatusAtom, guest))
    goTo(300)
    for (const code of ["KeyD", "ArrowLeft", "KeyE", "Digit5", "Home", "Period"]) expect(press(code)).toBe(true)
    expect(video.currentTime).toBe(300)
    press("Space")
    expect(play).toHaveBeenCalledOnce()
})

test("ignores typing, keys in a dialog above the player, and key presses that were already handled", async () => {
    const { video } = await playVideo()
    expect(press("KeyD", screen.getByLabelText("Search"))).toBe(false)
    const dialog = render(<Modal open title="Auto Downloader" />)
    expect(press("KeyD", screen.getByText("Auto Downloader"))).toBe(false)
    dialog.unmount()
    window.addEventListener("keydown", (event) => event.preventDefault(), { capture: true, once: true })
    press("KeyD")
    expect(video.currentTime).toBe(0)
    expect(press("KeyD", screen.getByText("Library"))).toBe(true)
})
