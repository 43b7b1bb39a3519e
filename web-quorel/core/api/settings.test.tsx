import { act, waitFor } from "@testing-library/react"
import { afterEach, expect, test } from "vitest"
import { anilistLoginModalOpenAtom } from "../state/anilist-login-modal"
import { appStore } from "../state/app-store"
import { serverStatusAtom } from "../state/server-status"
import { useGetLibraryCollection } from "./anime-collection"
import { useGetMissingEpisodes } from "./anime-entries"
import { createFakeServer } from "./fake-server"
import { useGetSettings, useGettingStarted, usePatchSetting, useSaveMediaPlayerSettings } from "./settings"
import { useGetStatus } from "./status"

const server = createFakeServer()

afterEach(() => {
    appStore.set(serverStatusAtom, undefined)
    appStore.set(anilistLoginModalOpenAtom, false)
})

async function showSettings() {
    const shown = server.render(
        () => [useGetStatus(), useGetSettings(), useGetMissingEpisodes(), useGetLibraryCollection()] as const,
    )
    await waitFor(() => expect(shown.current.every((query) => query.isSuccess)).toBe(true))
    server.events = []
    return shown
}

test("a changed setting shows at once, whatever becomes of the refetch", async () => {
    const shown = await showSettings()
    const status = { version: "3.2.0", settings: { mediaPlayer: { mpvVortaEnabled: true } } }
    server.replies["PATCH /settings/path"] = status
    server.refused.add("GET /settings")
    const patch = server.render(() => usePatchSetting())
    await act(() => patch.current.mutateAsync({ path: "mediaPlayer.mpvVortaEnabled", value: true }))
    expect(shown.current[1].data).toEqual(status.settings)
    expect(appStore.get(serverStatusAtom)).toEqual(status)
})

test("a reply without a status leaves the known one", async () => {
    await showSettings()
    appStore.set(serverStatusAtom, { version: "3.1.0" })
    server.replies["PATCH /settings/path"] = undefined
    const patch = server.render(() => usePatchSetting())
    await act(() => patch.current.mutateAsync({ path: "mediaPlayer.mpvVortaEnabled", value: true }))
    expect(appStore.get(serverStatusAtom)).toEqual({ version: "3.1.0" })
    expect(server.events).toEqual([
        'PATCH /settings/path {"path":"mediaPlayer.mpvVortaEnabled","value":true}',
        "GET /settings",
        "GET /status",
        "GET /library/collection",
        "GET /library/missing-episodes",
        "success: Settings updated",
    ])
})

test("the first settings lead to the AniList login; the player's are saved silently", async () => {
    await showSettings()
    const start = server.render(() => useGettingStarted())
    await act(() => start.current.mutateAsync({} as never))
    expect(server.events.slice(1)).toEqual(["GET /settings", "GET /status"])
    expect(appStore.get(anilistLoginModalOpenAtom)).toBe(true)

    server.events = []
    const save = server.render(() => useSaveMediaPlayerSettings())
    await act(() => save.current.mutateAsync({ mediaPlayer: {} }))
    expect(server.events.slice(1)).toEqual(["GET /settings", "GET /status"])
})
