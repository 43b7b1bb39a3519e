import { fireEvent, render, screen } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import { expect, test, vi } from "vitest"
import { videoCoreMutedAtom, videoCoreVolumeAtom } from "@/core/state/video-core-settings"
import { videoCoreMediaMutedAtom, videoCoreMediaVolumeAtom } from "@/core/state/video-core-ui"
import { PlayerVolumeControl, VideoCoreVolumeControl } from "./volume-control"

function showVolume(volume: number, muted = false) {
    const onVolumeChange = vi.fn()
    render(
        <PlayerVolumeControl
            volume={volume}
            muted={muted}
            onVolumeChange={onVolumeChange}
            onMuteToggle={vi.fn()}
            isMobile={false}
            isMiniPlayer={false}
        />,
    )
    return onVolumeChange
}

test("the nonlinear slider changes the volume while the pointer drags it and when it is released", () => {
    const onVolumeChange = showVolume(1)
    const slider = screen.getByRole("slider")
    slider.getBoundingClientRect = () => new DOMRect(100, 0, 96, 32)
    fireEvent.pointerMove(slider, { clientX: 120, pointerId: 1 })
    fireEvent.pointerDown(slider, { clientX: 120, pointerId: 1 })
    expect(onVolumeChange).not.toHaveBeenCalled()
    fireEvent.pointerMove(slider, { clientX: 148, pointerId: 1 })
    fireEvent.pointerUp(slider, { clientX: 172, pointerId: 1 })
    fireEvent.pointerMove(slider, { clientX: 120, pointerId: 1 })
    expect(onVolumeChange.mock.calls).toEqual([[0.25], [0.5625]])
})

test.each([
    { volume: 0.95, deltaY: -100, becomes: 1 },
    { volume: 0.5, deltaY: 100, becomes: 0.4 },
    { volume: 0.05, deltaY: 100, becomes: 0 },
])("the wheel changes a volume of $volume to $becomes", ({ volume, deltaY, becomes }) => {
    const onVolumeChange = showVolume(volume)
    const scrollsPage = fireEvent.wheel(screen.getByRole("button"), { deltaY })
    expect(scrollsPage).toBe(false)
    expect(onVolumeChange).toHaveBeenCalledExactlyOnceWith(becomes)
})

test.each([
    { volume: 0, muted: false, state: "low" },
    { volume: 0.11, muted: false, state: "mid" },
    { volume: 0.5, muted: false, state: "high" },
    { volume: 0.5, muted: true, state: "muted" },
])("a volume of $volume, muted: $muted, shows the state $state", ({ volume, muted, state }) => {
    showVolume(volume, muted)
    expect(screen.getByRole("button").dataset.vcState).toBe(state)
})

test("unmuting at volume 0 makes the video audible", () => {
    const store = createStore()
    store.set(videoCoreMediaVolumeAtom, 0)
    store.set(videoCoreMediaMutedAtom, true)
    store.set(videoCoreVolumeAtom, 0)
    store.set(videoCoreMutedAtom, true)
    render(
        <Provider store={store}>
            <VideoCoreVolumeControl />
        </Provider>,
    )
    fireEvent.click(screen.getByRole("button", { name: "Unmute" }))
    expect([store.get(videoCoreMutedAtom), store.get(videoCoreVolumeAtom)]).toEqual([false, 0.1])

    fireEvent.wheel(screen.getByRole("button"), { deltaY: 100 })
    expect([store.get(videoCoreMutedAtom), store.get(videoCoreVolumeAtom)]).toEqual([true, 0])
})
