import { fireEvent, render, screen, waitFor } from "@testing-library/react"
import { expect, test, vi } from "vitest"
import { MediaCoreDrawer } from "./media-core-drawer"

function Player(props: { miniPlayer: boolean; onMiniPlayerClick?: () => void; open?: boolean }) {
    return (
        <MediaCoreDrawer open size={props.miniPlayer ? "md" : "full"} hideCloseButton {...props}>
            <video muted data-testid="film" />
            <button type="button">Pause</button>
        </MediaCoreDrawer>
    )
}

const drawer = () => screen.getByRole("dialog")
const place = () => [drawer().style.left, drawer().style.top]

function drag(from: Element, to: { clientX: number; clientY: number }, releasedOn: Element = from): void {
    fireEvent.pointerDown(from, { isPrimary: true, clientX: 900, clientY: 600 })
    fireEvent.pointerMove(releasedOn, { isPrimary: true, ...to })
    fireEvent.pointerUp(releasedOn, { isPrimary: true, ...to })
}

function showMiniPlayer() {
    Object.assign(window, { innerWidth: 1280, innerHeight: 800 })
    const onClick = vi.fn()
    render(<Player miniPlayer onMiniPlayerClick={onClick} />)
    const area = drawer().querySelector("[data-vc-element='drawer-miniplayer-draggable-area']")
    if (!area) throw new Error("The mini-player can't be dragged")
    return { area, onClick }
}

test("the film stays the same element while the player shrinks and grows", () => {
    const { rerender } = render(<Player miniPlayer={false} />)
    const film = screen.getByTestId("film")
    const panel = drawer()
    for (const miniPlayer of [true, false, true]) {
        rerender(<Player miniPlayer={miniPlayer} />)
        expect(screen.getByTestId("film")).toBe(film)
        expect(drawer()).toBe(panel)
        expect(panel.dataset.vcMiniplayerState).toBe(String(miniPlayer))
    }
    expect(film.isConnected).toBe(true)
})

test("a press on the mini-player is a click, unless it moves or is meant for a control", () => {
    const { area, onClick } = showMiniPlayer()
    expect(place()).toEqual(["860px", "555px"])

    drag(area, { clientX: 905, clientY: 600 })
    expect(onClick).toHaveBeenCalledOnce()
    expect(place()).toEqual(["860px", "555px"])

    drag(screen.getByText("Pause"), { clientX: 900, clientY: 600 }, area)
    drag(area, { clientX: 300, clientY: 200 })
    expect(onClick).toHaveBeenCalledOnce()
    expect(place()).toEqual(["100px", "20px"])
})

test("tucked away, a click on what is left of the mini-player does nothing", () => {
    const { area, onClick } = showMiniPlayer()
    drag(area, { clientX: 1200, clientY: 600 })
    expect(drawer().dataset.vcHiddenState).toBe("true")
    drag(area, { clientX: 900, clientY: 600 })
    expect(place()).toEqual(["1240px", "555px"])
    expect(onClick).not.toHaveBeenCalled()
})

test("the page beside the mini-player can be used, whatever switches its pointer off", async () => {
    document.body.style.pointerEvents = "none"
    const { rerender } = render(<Player miniPlayer />)
    expect(document.body.style.pointerEvents).toBe("auto")
    document.body.style.pointerEvents = "none"
    await waitFor(() => expect(document.body.style.pointerEvents).toBe("auto"))
    rerender(<Player miniPlayer open={false} />)
    expect(document.body.style.pointerEvents).toBe("")
})

test("only its owner closes the player", () => {
    const onOpenChange = vi.fn()
    const onEscapeKeyDown = vi.fn()
    render(
        <MediaCoreDrawer open onOpenChange={onOpenChange} onEscapeKeyDown={onEscapeKeyDown}>
            <video muted />
        </MediaCoreDrawer>,
    )
    fireEvent.keyDown(document.body, { key: "Escape" })
    expect(onEscapeKeyDown).toHaveBeenCalledOnce()
    expect(onOpenChange).not.toHaveBeenCalled()
    fireEvent.click(screen.getByRole("button", { name: "Close" }))
    expect(onOpenChange).toHaveBeenCalledExactlyOnceWith(false)
})
