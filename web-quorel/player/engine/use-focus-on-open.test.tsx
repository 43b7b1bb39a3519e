import { act, fireEvent, render, screen } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import { useState } from "react"
import { expect, test, vi } from "vitest"
import { videoCoreMiniPlayerAtom } from "@/core/state/video-core-ui"
import { Modal } from "@/ui/overlays/modal"
import { useFocusOnOpen } from "./use-focus-on-open"

function Video() {
    const [video, setVideo] = useState<HTMLElement | null>(null)
    useFocusOnOpen(video, true, "7")
    return <button type="button" ref={setVideo} aria-label="video" />
}

const VIDEO_IN_PANEL = (
    <div role="dialog">
        <Video />
    </div>
)

test.each([
    [
        "a video in a page doesn't take the focus from a list that the user has moved to",
        "list",
        <Video key="video" />,
        false,
        "list",
    ],
    ["a video in a drawer takes the focus from the page below", "list", VIDEO_IN_PANEL, false, "video"],
    ["a video in a drawer doesn't take the focus from a dialog", "search", VIDEO_IN_PANEL, false, "search"],
    ["the mini-player doesn't take the focus from the page", "list", VIDEO_IN_PANEL, true, "list"],
])("%s", (_, chosen, video, isMiniPlayer, expected) => {
    vi.useFakeTimers()
    const store = createStore()
    store.set(videoCoreMiniPlayerAtom, isMiniPlayer)
    render(
        <Provider store={store}>
            <button type="button" aria-label="list" />
            <div role="dialog">
                <input aria-label="search" />
            </div>
            {video}
        </Provider>,
    )
    screen.getByLabelText(chosen).focus()
    act(() => vi.runAllTimers())
    vi.useRealTimers()
    expect(document.activeElement).toBe(screen.getByLabelText(expected))
})

test("once a dialog closes, focuses the video that opened behind it", async () => {
    const page = (isVideoThere: boolean) => (
        <>
            <Modal trigger={<button type="button">Auto Downloader</button>} title="Rules" />
            {isVideoThere && VIDEO_IN_PANEL}
        </>
    )
    vi.useFakeTimers()
    const rest = () => act(() => vi.runAllTimersAsync())
    const { rerender } = render(page(false))
    screen.getByText("Auto Downloader").focus()
    fireEvent.click(screen.getByText("Auto Downloader"))
    const dialog = screen.getByRole("dialog")
    rerender(page(true))
    await rest()
    expect(dialog.contains(document.activeElement)).toBe(true)
    fireEvent.keyDown(document.body, { key: "Escape" })
    await rest()
    vi.useRealTimers()
    expect(document.activeElement).toBe(screen.getByLabelText("video"))
})
