import { act, fireEvent, render, screen } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import { useState } from "react"
import { expect, test, vi } from "vitest"
import { videoCoreMiniPlayerAtom } from "@/core/state/video-core-ui"
import { Modal } from "@/ui/overlays/modal"
import { useFocusOnOpen } from "./use-focus-on-open"

function Film() {
    const [film, setFilm] = useState<HTMLElement | null>(null)
    useFocusOnOpen(film, true, "7")
    return <button type="button" ref={setFilm} aria-label="film" />
}

const FILM_IN_PANEL = (
    <div role="dialog">
        <Film />
    </div>
)

test.each([
    ["a film in a page leaves it to a list that was opened meanwhile", "list", <Film key="film" />, false, "list"],
    ["a film in a panel takes it from the page below", "list", FILM_IN_PANEL, false, "film"],
    ["a film in a panel leaves it to a dialog", "search", FILM_IN_PANEL, false, "search"],
    ["a film in a corner leaves it to the page", "list", FILM_IN_PANEL, true, "list"],
])("%s", (_, chosen, film, isMiniPlayer, expected) => {
    vi.useFakeTimers()
    const store = createStore()
    store.set(videoCoreMiniPlayerAtom, isMiniPlayer)
    render(
        <Provider store={store}>
            <button type="button" aria-label="list" />
            <div role="dialog">
                <input aria-label="search" />
            </div>
            {film}
        </Provider>,
    )
    screen.getByLabelText(chosen).focus()
    act(() => vi.runAllTimers())
    vi.useRealTimers()
    expect(document.activeElement).toBe(screen.getByLabelText(expected))
})

test("a film that comes while a dialog is open gets the focus when that closes, not the button behind it", async () => {
    const page = (isFilmThere: boolean) => (
        <>
            <Modal trigger={<button type="button">Auto Downloader</button>} title="Rules" />
            {isFilmThere && FILM_IN_PANEL}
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
    expect(document.activeElement).toBe(screen.getByLabelText("film"))
})
