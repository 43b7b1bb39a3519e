/*
 * Checks that unmuting at volume zero picks an audible volume, and that turning the volume back
 * down to zero mutes again.
 */
import { fireEvent, render, screen } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import { expect, test } from "vitest"
import { videoCoreMutedAtom, videoCoreVolumeAtom } from "@/core/state/video-core-settings"
import { videoCoreMediaMutedAtom, videoCoreMediaVolumeAtom } from "@/core/state/video-core-ui"
import { VideoCoreVolumeControl } from "./video-core-volume-control"

test("unmuted with the volume at its lowest, the film is heard", () => {
    const store = createStore()
    // The media atoms stand for what the video reports, the other two for the user's preferences.
    // No video is rendered, so the reported volume stays 0 throughout.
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

    // Scrolling down from the reported 0 can't go lower, so the preference drops from 0.1 to 0,
    // which also mutes.
    fireEvent.wheel(screen.getByRole("button"), { deltaY: 100 })
    expect([store.get(videoCoreMutedAtom), store.get(videoCoreVolumeAtom)]).toEqual([true, 0])
})
