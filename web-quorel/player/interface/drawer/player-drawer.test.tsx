/*
 * Tests the drawer together with its menu, its confirmation dialog and the Jotai atoms that hold
 * the player's state. Each test creates its own store, so no size or full-screen state leaks into
 * the next one. A stub takes the place of the full-screen manager, and the tests set the
 * full-screen atom themselves. They then press Escape or click, and compare the atoms and the
 * visible text.
 */
import { fireEvent, render, screen, waitFor } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import { expect, test, vi } from "vitest"
import {
    videoCoreFullscreenAtom,
    videoCoreMiniPlayerActiveAtom,
    videoCoreMiniPlayerAtom,
} from "@/core/state/video-core-ui"
import type { FullscreenManager } from "../../picture/fullscreen-manager"
import { inSightOpenAtom } from "../../state/in-sight"
import { fullscreenManagerAtom } from "../../state/player-managers"
import { VideoCoreMiniPlayerButton } from "../buttons/mini-player-button"
import { VideoCoreMenu } from "../menus/menu"
import { PlayerDrawer } from "./player-drawer"

test("repeated presses of Escape close the menu, exit full screen, shrink the player, ask for confirmation and end the stream", () => {
    const store = createStore()
    // Clears the atom as part of the call. If it stayed true, the third Escape would try to exit
    // full screen again instead of shrinking the player.
    const exitFullscreen = vi.fn(async () => store.set(videoCoreFullscreenAtom, false))
    store.set(fullscreenManagerAtom, { exitFullscreen } as unknown as FullscreenManager)
    const onTerminate = vi.fn()
    render(
        <Provider store={store}>
            <PlayerDrawer isOpen onTerminate={onTerminate}>
                <VideoCoreMenu name="settings" trigger={<button type="button">Settings</button>}>
                    Playback Speed
                </VideoCoreMenu>
            </PlayerDrawer>
        </Provider>,
    )
    // Reads the state afresh after each key press. `steps` then lists the names of the entries
    // that are true.
    const state = () => ({
        menu: screen.queryByText("Playback Speed") !== null,
        fullscreen: store.get(videoCoreFullscreenAtom),
        miniPlayer: store.get(videoCoreMiniPlayerActiveAtom),
        question: screen.queryByText("Terminate stream?") !== null,
        ended: onTerminate.mock.calls.length > 0,
    })
    fireEvent.click(screen.getByText("Settings"))
    store.set(videoCoreFullscreenAtom, true)
    const steps = [1, 2, 3, 4, 5].map(() => {
        fireEvent.keyDown(document.body, { key: "Escape" })
        return Object.entries(state()).flatMap(([name, holds]) => (holds ? [name] : []))
    })
    // The first press closes only the menu, so full screen remains. The second leaves nothing
    // active, the third shrinks the player, the fourth asks, and the fifth closes the question and
    // ends the stream.
    expect(steps).toEqual([["fullscreen"], [], ["miniPlayer"], ["miniPlayer", "question"], ["miniPlayer", "ended"]])
})

test("the question whether to end the stream disappears with the player, and doesn't return with the next one", () => {
    const store = createStore()
    // Starts as a mini-player, so that a single Escape brings up the question.
    store.set(videoCoreMiniPlayerAtom, true)
    const showPlayer = (isOpen: boolean) => (
        <Provider store={store}>
            <PlayerDrawer isOpen={isOpen} onTerminate={vi.fn()}>
                Film
            </PlayerDrawer>
        </Provider>
    )
    const { rerender } = render(showPlayer(true))
    fireEvent.keyDown(document.body, { key: "Escape" })
    // `getByText` throws if the question is missing, so this line is a check too.
    screen.getByText("Terminate stream?")
    // Rerenders the same component, so an answer left in its state would show up again when the
    // player reopens.
    for (const isOpen of [false, true]) {
        rerender(showPlayer(isOpen))
        expect(screen.queryByText("Terminate stream?")).toBeNull()
    }
})

test("exits full screen and closes the character panel before the player shrinks", async () => {
    const store = createStore()
    const steps: string[] = []
    const exitFullscreen = async () => {
        // Records the player's size at the moment full screen ends, which reveals the order of the
        // two steps.
        steps.push(store.get(videoCoreMiniPlayerAtom) ? "small in full screen" : "full size")
    }
    store.set(fullscreenManagerAtom, { exitFullscreen } as unknown as FullscreenManager)
    store.set(videoCoreFullscreenAtom, true)
    store.set(inSightOpenAtom, true)
    render(
        <Provider store={store}>
            <PlayerDrawer isOpen onTerminate={vi.fn()}>
                <VideoCoreMiniPlayerButton />
            </PlayerDrawer>
        </Provider>,
    )
    fireEvent.click(screen.getByRole("button", { name: "Mini-player" }))
    // Shrinking waits for the promise of `exitFullscreen`, so the atom changes only after the
    // click handler has returned.
    await waitFor(() => expect(store.get(videoCoreMiniPlayerAtom)).toBe(true))
    expect(steps).toEqual(["full size"])
    expect(store.get(inSightOpenAtom)).toBe(false)
})
