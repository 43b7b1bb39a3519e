/*
 * Drives the drawer with pointer, key and resize events, then reads back inline styles, data
 * attributes, the focus and the page's own state. The tests render a small player with two
 * buttons, and rerender it with other props to shrink, grow or close it. The pointer tests start
 * from a 1280 by 800 window, where the mini-player appears at left 860 and top 555. Window sizes
 * are assigned to the shared window object and outlive a test, so tests that rely on them set them
 * first.
 */
import { fireEvent, render, screen } from "@testing-library/react"
import { expect, onTestFinished, test, vi } from "vitest"
import { MediaCoreDrawer } from "./media-core-drawer"

/**
 * `open` stands before the spread, so a test can close the player with `open={false}`. The video's
 * tabIndex of -1 lets a script focus it, while the Tab key skips it.
 */
function Player(props: { miniPlayer: boolean; onMiniPlayerClick?: () => void; open?: boolean }) {
    return (
        <MediaCoreDrawer open {...props}>
            <video muted tabIndex={-1} data-testid="video" />
            <button type="button">Pause</button>
            <button type="button">Settings</button>
        </MediaCoreDrawer>
    )
}

const drawer = () => screen.getByRole("dialog")
const place = () => [drawer().style.left, drawer().style.top]

/**
 * Gestures start at (900, 600), so the distance dragged is `to` minus that point: (300, 200) means
 * 600 to the left and 400 up. With `releasedOn`, a press can start on one element and end on
 * another.
 */
function drag(from: Element, to: { clientX: number; clientY: number }, releasedOn: Element = from): void {
    fireEvent.pointerDown(from, { isPrimary: true, clientX: 900, clientY: 600 })
    fireEvent.pointerMove(releasedOn, { isPrimary: true, ...to })
    fireEvent.pointerUp(releasedOn, { isPrimary: true, ...to })
}

function showMiniPlayer() {
    // Set the size before rendering, because the starting place is computed from it during the
    // render.
    Object.assign(window, { innerWidth: 1280, innerHeight: 800 })
    const onClick = vi.fn()
    render(<Player miniPlayer onMiniPlayerClick={onClick} />)
    const area = drawer().querySelector("[data-vc-element='drawer-miniplayer-draggable-area']")
    if (!area) throw new Error("The mini-player can't be dragged")
    return { area, onClick }
}

test("keeps the video element when the player shrinks and grows", () => {
    const { rerender } = render(<Player miniPlayer={false} />)
    const video = screen.getByTestId("video")
    const panel = drawer()
    // Covers both directions, and shrinking a second time. `toBe` compares identity, so a
    // remounted video or panel fails here even if it looks the same.
    for (const miniPlayer of [true, false, true]) {
        rerender(<Player miniPlayer={miniPlayer} />)
        expect(screen.getByTestId("video")).toBe(video)
        expect(drawer()).toBe(panel)
        expect(panel.dataset.vcMiniplayerState).toBe(String(miniPlayer))
        // Only the page below the mini-player can scroll.
        expect(document.body.hasAttribute("data-scroll-locked")).toBe(!miniPlayer)
    }
    expect(video.isConnected).toBe(true)
})

test("a press on the mini-player is a click, unless it becomes a drag or started on a control", () => {
    const { area, onClick } = showMiniPlayer()
    expect(place()).toEqual(["860px", "555px"])

    // A move of 5 pixels is below the click tolerance of 10, so it counts as a click and the
    // mini-player goes back to where it was.
    drag(area, { clientX: 905, clientY: 600 })
    expect(onClick).toHaveBeenCalledOnce()
    expect(place()).toEqual(["860px", "555px"])

    // This press starts on a button, so there is no grip, and releasing it over the drag area
    // isn't a click.
    drag(screen.getByText("Pause"), { clientX: 900, clientY: 600 }, area)
    // Moving (860, 555) by (-600, -400) asks for (260, 155). On release, the mini-player settles
    // at (100, 20).
    drag(area, { clientX: 300, clientY: 200 })
    expect(onClick).toHaveBeenCalledOnce()
    expect(place()).toEqual(["100px", "20px"])

    fireEvent.pointerDown(area, { isPrimary: true, clientX: 300, clientY: 200 })
    // Canceling drops the grip. Without that, the next move would carry the mini-player along
    // although nothing holds it.
    fireEvent.pointerCancel(area, { isPrimary: true })
    fireEvent.pointerMove(area, { isPrimary: true, clientX: 900, clientY: 600 })
    expect(place()).toEqual(["100px", "20px"])
})

test("the mini-player stays inside a window that becomes smaller", () => {
    showMiniPlayer()
    // The resize handler reads the size from the window, so it has to change before the event. The
    // left edge ends up 320 pixels from the window's right side instead of 420, because the box
    // shrinks too.
    Object.assign(window, { innerWidth: 900, innerHeight: 500 })
    fireEvent(window, new Event("resize"))
    expect(place()).toEqual(["580px", "311.25px"])
})

test("ignores clicks on a mini-player that is tucked away at the window's edge", () => {
    const { area, onClick } = showMiniPlayer()
    // Asks for left 860 + 300 = 1160, which is far enough to the right to tuck the player away.
    drag(area, { clientX: 1200, clientY: 600 })
    expect(drawer().dataset.vcHiddenState).toBe("true")
    drag(area, { clientX: 900, clientY: 600 })
    expect(place()).toEqual(["1240px", "555px"])
    expect(onClick).not.toHaveBeenCalled()
})

test("Tab stays inside a full-size player, but leaves a mini-player", () => {
    const { rerender } = render(<Player miniPlayer={false} />)
    const [first, last] = screen.getAllByRole("button")
    const pressTab = (from: HTMLElement | undefined, shiftKey = false) => {
        from?.focus()
        // Unless the default was prevented, the browser moves the focus.
        return fireEvent.keyDown(from as HTMLElement, { key: "Tab", shiftKey }) ? "browser" : document.activeElement
    }
    expect([pressTab(first), pressTab(last, true)]).toEqual(["browser", "browser"])
    // Nothing reachable lies beyond these starting points, so the focus wraps around. The video
    // comes before both buttons, so Shift+Tab from it goes to the last one.
    expect([pressTab(last), pressTab(first, true), pressTab(screen.getByTestId("video"), true)]).toEqual([
        first,
        last,
        last,
    ])
    rerender(<Player miniPlayer />)
    expect([pressTab(last), pressTab(first, true)]).toEqual(["browser", "browser"])
})

test("returns the focus when the player closes, unless the user has focused something else", () => {
    render(
        <>
            <button type="button">Episode 2</button>
            <input aria-label="Search" />
        </>,
    )
    const closeVideo = (chosen?: HTMLElement) => {
        // The drawer remembers the focused element when its content mounts, so this has to come
        // before the render.
        screen.getByText("Episode 2").focus()
        const { rerender } = render(<Player miniPlayer />)
        screen.getByTestId("video").focus()
        chosen?.focus()
        rerender(<Player miniPlayer open={false} />)
        return document.activeElement
    }
    expect(closeVideo()).toBe(screen.getByText("Episode 2"))
    expect(closeVideo(screen.getByLabelText("Search"))).toBe(screen.getByLabelText("Search"))
})

test("the page accepts clicks again after the player has closed, even if a dialog has left them disabled", () => {
    // Install the fake timers before the player closes, so that the delayed check is scheduled on
    // them.
    vi.useFakeTimers()
    onTestFinished(() => void vi.useRealTimers())
    const { rerender } = render(<Player miniPlayer={false} />)
    document.body.style.pointerEvents = "none"
    rerender(<Player miniPlayer={false} open={false} />)
    vi.advanceTimersByTime(1000)
    expect(document.body.style.pointerEvents).toBe("")
})
