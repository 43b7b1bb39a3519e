import { fireEvent, render, screen } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import { expect, test, vi } from "vitest"
import { videoCoreFullscreenAtom, videoCoreMiniPlayerAtom } from "@/core/state/video-core-ui"
import type { FullscreenManager } from "../../picture/fullscreen-manager"
import { fullscreenManagerAtom } from "../../state/player-managers"
import { VideoCoreMenu } from "../menus/menu"
import { PlayerDrawer } from "./player-drawer"

test("Escape goes one step a press, from an open menu in full screen to the end of the stream", () => {
    const store = createStore()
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
    const state = () => ({
        menu: screen.queryByText("Playback Speed") !== null,
        fullscreen: store.get(videoCoreFullscreenAtom),
        miniPlayer: store.get(videoCoreMiniPlayerAtom),
        question: screen.queryByText("Terminate stream?") !== null,
        ended: onTerminate.mock.calls.length > 0,
    })
    fireEvent.click(screen.getByText("Settings"))
    store.set(videoCoreFullscreenAtom, true)
    const steps = [1, 2, 3, 4, 5].map(() => {
        fireEvent.keyDown(document.body, { key: "Escape" })
        return Object.entries(state()).flatMap(([name, holds]) => (holds ? [name] : []))
    })
    expect(steps).toEqual([["fullscreen"], [], ["miniPlayer"], ["miniPlayer", "question"], ["miniPlayer", "ended"]])
})
