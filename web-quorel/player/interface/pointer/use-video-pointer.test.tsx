/*
 * Mounts the hook on a plain button under a fake clock and checks when the controls atom turns
 * false. Each test gets its own store from `showVideo`, fires pointer events at the button, then
 * moves the clock forward and reads the atom.
 */
import { act, fireEvent, render, screen } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import { beforeEach, expect, test, vi } from "vitest"
import {
    videoCoreContainerElementAtom,
    videoCoreOpenMenuAtom,
    videoCoreUserActiveAtom,
} from "@/core/state/video-core-ui"
import { useVideoPointer } from "./use-video-pointer"

// Vitest runs the returned function after each test, so real timers come back even if the test
// fails.
beforeEach(() => {
    vi.useFakeTimers()
    return () => vi.useRealTimers()
})

function Video() {
    const { handleClick } = useVideoPointer()
    return (
        <button type="button" onClick={handleClick}>
            Video
        </button>
    )
}

function showVideo() {
    const player = createStore()
    const { container } = render(
        <Provider store={player}>
            <Video />
        </Provider>,
    )
    // The container exists only after rendering. Setting it inside `act` lets the hook attach its
    // listeners before a test fires events.
    act(() => player.set(videoCoreContainerElementAtom, container))
    // Delays add up: 999 and then 1 reads the atom at 999 ms and at 1000 ms.
    const areControlsVisible = (after: number) => {
        act(() => vi.advanceTimersByTime(after))
        return player.get(videoCoreUserActiveAtom)
    }
    return { player, video: screen.getByText("Video"), areControlsVisible }
}

/**
 * The order matters: `touchEnd` marks the player as touched, so the click that follows doesn't
 * start the short hide delay meant for a mouse.
 */
const tap = (video: HTMLElement) => {
    fireEvent.pointerMove(video, { pointerType: "touch", clientX: 50 })
    fireEvent.touchEnd(video)
    fireEvent.click(video)
}
const moveMouse = (video: HTMLElement) => fireEvent.pointerMove(video, { pointerType: "mouse", clientX: 50 })

test.each([
    { what: "a mouse that moves", act: moveMouse, time: 1000 },
    { what: "a mouse that clicks", act: (video: HTMLElement) => moveMouse(video) && fireEvent.click(video), time: 100 },
    { what: "a tap", act: tap, time: 3000 },
])(
    "the controls disappear a second after the video has started, and $what shows them for $time ms",
    ({ act: perform, time }) => {
        const { video, areControlsVisible } = showVideo()
        expect([areControlsVisible(999), areControlsVisible(1)]).toEqual([true, false])
        perform(video)
        expect([areControlsVisible(time - 1), areControlsVisible(1)]).toEqual([true, false])
    },
)

test("a tap that closes a menu keeps the controls visible as long as any other tap", () => {
    // Waiting 5000 ms outlasts the 3000 ms stay after a tap, so only the open menu can be keeping
    // the controls visible. Closing it must start a full new stay.
    const { player, video, areControlsVisible } = showVideo()
    tap(video)
    act(() => player.set(videoCoreOpenMenuAtom, "settings"))
    expect(areControlsVisible(5000)).toBe(true)
    act(() => player.set(videoCoreOpenMenuAtom, null))
    expect([areControlsVisible(2999), areControlsVisible(1)]).toEqual([true, false])
})
