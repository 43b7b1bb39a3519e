import { renderHook } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import { expect, test } from "vitest"
import {
    videoCoreContainerElementAtom,
    videoCoreDurationAtom,
    videoCoreIsMobileAtom,
    videoCoreSwipeSeekTimeAtom,
    videoCoreSwipingAtom,
    videoCoreVideoElementAtom,
} from "@/core/state/video-core-ui"
import { covenaStatusAtom } from "@/playback/covena/covena-state"
import { useSwipeSeek } from "./use-swipe-seek"

/** Renders the hook in the mobile layout, with a video of 20 minutes. */
function touch(startTime: number, player = createStore()) {
    const container = document.createElement("div")
    const video = document.createElement("video")
    video.currentTime = startTime
    player.set(videoCoreContainerElementAtom, container)
    player.set(videoCoreVideoElementAtom, video)
    player.set(videoCoreIsMobileAtom, true)
    player.set(videoCoreDurationAtom, 1200)
    const hook = renderHook(useSwipeSeek, {
        wrapper: ({ children }) => <Provider store={player}>{children}</Provider>,
    })
    const send = (type: string, x = 0, y = 0) => {
        const touches = [{ clientX: x * window.innerWidth, clientY: y }]
        container.dispatchEvent(Object.assign(new Event(type, { cancelable: true }), { touches }))
    }
    const state = () => [player.get(videoCoreSwipingAtom), player.get(videoCoreSwipeSeekTimeAtom), video.currentTime]
    return { send, state, leave: hook.unmount }
}

test.each([
    ["over half the window seeks by half the duration", 100, [[0.5, 0]], 700],
    ["over a short distance seeks by a few seconds", 100, [[-0.05, 0]], 88],
    ["never seeks beyond the end", 1000, [[0.5, 0]], 1200],
    ["that is mostly vertical doesn't seek", 100, [[0.01, 300]], 100],
    [
        "still seeks if the finger moves vertically later",
        100,
        [
            [0.2, 0],
            [0.25, 900],
        ],
        400,
    ],
] as const)("a swipe %s", (_, startTime, moves, target) => {
    const { send, state } = touch(startTime)
    send("touchstart")
    for (const [x, y] of moves) send("touchmove", x, y)
    send("touchend")
    expect(state()).toEqual([false, null, target])
})

test.each(["touchcancel", "unmounting"])("a swipe that is interrupted by %s doesn't seek", (end) => {
    const { send, state, leave } = touch(100)
    send("touchstart")
    send("touchmove", 0.5)
    expect(state()).toEqual([true, 700, 100])
    if (end === "unmounting") leave()
    else send(end)
    expect(state()).toEqual([false, null, 100])
})

test("guests in a watch party can't seek by swiping", () => {
    const player = createStore()
    player.set(covenaStatusAtom, {
        hostConnectionStatus: { peerId: "ren" },
        currentWatchPartySession: { participants: { ren: {} } },
    })
    const { send, state } = touch(100, player)
    for (const type of ["touchstart", "touchmove", "touchend"]) send(type, type === "touchmove" ? 0.5 : 0)
    expect(state()).toEqual([false, null, 100])
})
