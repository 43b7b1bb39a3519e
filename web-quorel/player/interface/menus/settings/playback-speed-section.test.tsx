import { fireEvent, render, screen } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import { expect, test } from "vitest"
import { videoCorePlaybackRateAtom } from "@/core/state/video-core-settings"
import { videoCoreMediaPlaybackRateAtom } from "@/core/state/video-core-ui"
import { PlaybackSpeedSection } from "./playback-speed-section"

test.each([
    ["slider", "Playback speed", (slider: HTMLElement) => fireEvent.keyDown(slider, { key: "ArrowRight" }), 1.05],
    ["button", "Decrease playback speed", fireEvent.click, 0.95],
    ["button", "Increase playback speed", fireEvent.click, 1.05],
] as const)("the %s %j changes the speed from 1 in a small step", (role, name, use, speed) => {
    const store = createStore()
    store.set(videoCoreMediaPlaybackRateAtom, 1)
    render(
        <Provider store={store}>
            <PlaybackSpeedSection />
        </Provider>,
    )
    use(screen.getByRole(role, { name }))
    expect(store.get(videoCorePlaybackRateAtom)).toBe(speed)
})
