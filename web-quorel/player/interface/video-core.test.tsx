import { act, screen } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import { expect, test } from "vitest"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { videoCoreFullscreenAtom } from "@/core/state/video-core-ui"
import { videoCoreScreenshotFolderModalOpenAtom } from "../state/player-dialogs"
import { VideoCore } from "./video-core"
import { VideoCoreScope } from "./video-core-scope"

const opening = { active: true, loadingState: "Opening the file", playbackError: null, playbackInfo: null }

test("in full screen the player stays where it is, and dialogs open inside it", async () => {
    const store = createStore()
    await renderOnTestPage(
        <Provider store={store}>
            <VideoCoreScope id="native-player">
                <VideoCore id="native-player" state={opening} />
            </VideoCoreScope>
        </Provider>,
    )
    const player = document.querySelector("[data-vc-element=container]")
    act(() => {
        store.set(videoCoreFullscreenAtom, true)
        store.set(videoCoreScreenshotFolderModalOpenAtom, true)
    })
    expect(player?.isConnected).toBe(true)
    expect(player?.contains(screen.getByText("Screenshot Folder", { selector: "h2" }))).toBe(true)
})
