import { waitFor } from "@testing-library/react"
import { beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { appStore } from "@/core/state/app-store"
import { mpvCoreStateAtom } from "@/core/state/mpv-core"
import { serverStatusAtom } from "@/core/state/server-status"
import { mediaPreviewModalAtom } from "@/entry/preview/media-preview-modal-state"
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
    "opens the player for a stream that starts right after the page has loaded, and closes a preview that covers it ($player)",
    async ({ player, isOpen }) => {
        appStore.set(serverStatusAtom, { settings: { mediaPlayer: { mpvVortaEnabled: player === "mpvcore" } } })
        appStore.set(mediaPreviewModalAtom, { mediaId: 1, type: "anime" })
        const { push } = renderWithServerEvents(<PlayerHost />)
        await push(player, { type: "open-and-await", payload: "Loading the film" })
        await waitFor(() => expect(isOpen()).toBe(true))
        await waitFor(() => expect(appStore.get(mediaPreviewModalAtom)).toBeUndefined())
    },
)
