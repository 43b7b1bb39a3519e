import { fireEvent, render, screen } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import { expect, test, vi } from "vitest"
import { videoCoreDurationAtom } from "@/core/state/video-core-ui"
import { engineTransportAtom } from "../../state/player-transport"
import { PlayerTimeline, PlayerTimeRange, type PlayerTimeRangeProps } from "./time-range"

const chapters = [
    { start: 0, end: 90, width: 25, percentageOffset: 0, label: "Opening" },
    { start: 90, end: 270, width: 50, percentageOffset: 25, label: "Part A" },
    { start: 270, end: 360, width: 25, percentageOffset: 75, label: null },
]

function showTimeline(changes: Partial<PlayerTimeRangeProps> = {}) {
    const handlers = { onPointerDown: vi.fn(), onMarkerClick: vi.fn() }
    render(
        <PlayerTimeRange
            seeking={false}
            progressPercentage={33.6}
            bufferedPercentage={50}
            seekingTargetProgress={0}
            chapters={chapters}
            showChapterMarkers
            showPreview={false}
            showThumbnail={false}
            previewWidth={200}
            previewX={0}
            tooltipX={0}
            targetTime={0}
            isMobile={false}
            duration={360}
            {...handlers}
            {...changes}
        />,
    )
    return handlers
}

test("clicking a chapter's marker seeks to the chapter's end without starting a drag", () => {
    const { onMarkerClick, onPointerDown } = showTimeline()
    const marker = screen.getByRole("button", { name: "Seek to end of chapter 2" })
    fireEvent.pointerDown(marker)
    fireEvent.click(marker)
    expect(onMarkerClick).toHaveBeenCalledExactlyOnceWith(270)
    expect(onPointerDown).not.toHaveBeenCalled()
    expect(screen.getAllByRole("button")).toHaveLength(2)
    expect(screen.getByRole("slider").getAttribute("aria-valuetext")).toBe("34%")
})

test("shows no markers in the mobile layout", () => {
    showTimeline({ isMobile: true })
    expect(screen.queryAllByRole("button")).toEqual([])
})

test("highlights skippable chapters and the one under the pointer", () => {
    showTimeline({ skipChapters: chapters.slice(0, 1), seekingTargetProgress: 60 })
    const timeline = screen.getByRole("slider")
    const marked = (selector: string) =>
        [...timeline.querySelectorAll(selector)].map((element) =>
            element.closest("[data-vc-chapter-label]")?.getAttribute("data-vc-chapter-label"),
        )
    expect(marked("[data-vc-highlighted-state=true]")).toEqual(["Opening"])
    expect(marked("[data-vc-focused-state=true]")).toEqual(["Part A"])
})

test.each([true, false])(
    "a drag ends when the timeline loses the pointer, and playback then continues as before (paused: %s)",
    (isPaused) => {
        const store = createStore()
        const transport = {
            isPaused,
            play: vi.fn(),
            pause: vi.fn(),
            seekTo: vi.fn(),
            beginSeeking: vi.fn(),
            focus: vi.fn(),
        }
        store.set(engineTransportAtom, transport)
        store.set(videoCoreDurationAtom, 360)
        render(
            <Provider store={store}>
                <PlayerTimeline chapters={chapters} skipChapters={[]} />
            </Provider>,
        )
        const timeline = screen.getByRole("slider")
        timeline.getBoundingClientRect = () => new DOMRect(0, 0, 100, 32)
        timeline.setPointerCapture = vi.fn()
        fireEvent.pointerDown(timeline, { clientX: 10 })
        fireEvent.pointerMove(timeline, { clientX: 50 })
        expect([transport.pause.mock.calls.length, transport.seekTo.mock.calls.length]).toEqual([1, 0])
        expect(timeline.getAttribute("aria-valuetext")).toBe("50%")

        // The drag must end even if the last "pointerup" event was for another mouse button.
        fireEvent.pointerUp(timeline, { button: 2 })
        fireEvent.lostPointerCapture(timeline)
        fireEvent.pointerLeave(timeline)
        expect(transport.seekTo).toHaveBeenCalledExactlyOnceWith(180)
        expect(transport.play).toHaveBeenCalledTimes(isPaused ? 0 : 1)
        expect(timeline.getAttribute("data-vc-seeking-target-state")).toBe("false")
    },
)
