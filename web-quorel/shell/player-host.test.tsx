import { waitFor } from "@testing-library/react"
import { beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { appStore } from "@/core/state/app-store"
import { mpvCoreStateAtom } from "@/core/state/mpv-core"
import { serverStatusAtom } from "@/core/state/server-status"
import { tovCommandOpenAtom } from "@/core/state/tov-command"
import { mediaPreviewModalAtom } from "@/entry/preview/media-preview-modal-state"
import { libraryExplorerOpenAtom } from "@/local-files/library-explorer-state"
import { builtInPlayerAtom } from "@/playback/streams/stream-state"
import { nativePlayerStateAtom } from "@/player/state/native-player-state"
import { PlayerHost } from "./player-host"
// Import the code of both players in advance, because loading it can take long on a busy machine.
import "@/native-player/screen/mpv-core-player"
import "@/player/host/native-player"

vi.mock("@/core/navigation/router", () => ({
    useRouter: () => ({ push: () => {} }),
    usePathname: () => "/",
    useSearchParams: () => new URLSearchParams(),
}))

createFakeServer()

beforeEach(() => {
    for (const method of ["info", "log", "warn", "error"] as const) vi.spyOn(console, method).mockReturnValue()
})

test.each([
    { player: "native-player", isOpen: () => appStore.get(nativePlayerStateAtom).active },
    { player: "mpvcore", isOpen: () => appStore.get(mpvCoreStateAtom).active },
] as const)(
    "opens the player for a stream that starts right after the page has loaded, and closes what covers it ($player)",
    async ({ player, isOpen }) => {
        appStore.set(serverStatusAtom, { settings: { mediaPlayer: { mpvVortaEnabled: player === "mpvcore" } } })
        appStore.set(mediaPreviewModalAtom, { mediaId: 1, type: "anime" })
        appStore.set(libraryExplorerOpenAtom, true)
        appStore.set(tovCommandOpenAtom, true)
        const { push } = renderWithServerEvents(<PlayerHost />)
        await push(player, { type: "open-and-await", payload: "Loading the film" })
        await waitFor(() => expect(isOpen()).toBe(true))
        await waitFor(() => expect(appStore.get(mediaPreviewModalAtom)).toBeUndefined())
        expect([appStore.get(libraryExplorerOpenAtom), appStore.get(tovCommandOpenAtom)]).toEqual([false, false])
    },
)

test("a player that opens doesn't close a dialog with a form that the user may be filling in", async () => {
    appStore.set(serverStatusAtom, {})
    appStore.set(libraryExplorerOpenAtom, true)
    const { push } = renderWithServerEvents(
        <>
            <div role="dialog">
                <form />
            </div>
            <PlayerHost />
        </>,
    )
    await push("native-player", { type: "open-and-await", payload: "Loading the film" })
    await waitFor(() => expect(appStore.get(builtInPlayerAtom)?.isMini).toBe(false))
    expect(appStore.get(libraryExplorerOpenAtom)).toBe(true)
    appStore.set(libraryExplorerOpenAtom, false)
})
