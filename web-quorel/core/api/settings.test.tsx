import { act, waitFor } from "@testing-library/react"
import { afterEach, expect, test } from "vitest"
import type { ServerSettings } from "../records/server-settings"
import { anilistLoginModalOpenAtom } from "../state/anilist-login-modal"
import { appStore } from "../state/app-store"
import { serverStatusAtom } from "../state/server-status"
import { useGetLibraryCollection } from "./anime-collection"
import { useGetMissingEpisodes } from "./anime-entries"
import { createFakeServer } from "./fake-server"
import {
    useGetSettings,
    useGettingStarted,
    usePatchSetting,
    useSaveMediaPlayerSettings,
    useSaveSettings,
} from "./settings"
import { useGetStatus } from "./status"
import { useSetTorrentSpeedLimits } from "./torrent-client"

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

test("shows a changed setting immediately, even if the refetch fails", async () => {
    const shown = await showSettings()
    const status = { version: "3.2.0", settings: { mediaPlayer: { mpvVortaEnabled: true } } }
    server.replies["PATCH /settings/path"] = status
    server.refused.add("GET /settings")
    const patch = server.render(() => usePatchSetting())
    await act(() => patch.current.mutateAsync({ path: "mediaPlayer.mpvVortaEnabled", value: true }))
    expect(shown.current[1].data).toEqual(status.settings)
    expect(appStore.get(serverStatusAtom)).toEqual(status)
})

test("keeps the stored status if the response to a settings change doesn't contain one", async () => {
    await showSettings()
    appStore.set(serverStatusAtom, { version: "3.1.0" })
    server.replies["PATCH /settings/path"] = undefined
    const patch = server.render(() => usePatchSetting())
    await act(() => patch.current.mutateAsync({ path: "mediaPlayer.mpvVortaEnabled", value: true }))
    expect(appStore.get(serverStatusAtom)).toEqual({ version: "3.1.0" })
    await waitFor(() => expect(server.events).toHaveLength(6))
    expect(server.events).toEqual([
        'PATCH /settings/path {"path":"mediaPlayer.mpvVortaEnabled","value":true}',
        "success: Settings updated",
        "GET /settings",
        "GET /status",
        "GET /library/collection",
        "GET /library/missing-episodes",
    ])
})

test("opens the AniList login after saving the first settings", async () => {
    await showSettings()
    const start = server.render(() => useGettingStarted())
    await act(() => start.current.mutateAsync({} as never))
    expect(server.events.slice(1)).toEqual(["GET /settings", "GET /status"])
    expect(appStore.get(anilistLoginModalOpenAtom)).toBe(true)
})

test("merges simultaneous changes, even if different operations save them", async () => {
    let settings: ServerSettings = { mediaPlayer: { host: "theirs", vcTranslate: false }, torrent: {} }
    Object.defineProperty(server.replies, "GET /status", { get: () => ({ settings }) })
    const save = server.render(() => useSaveSettings())
    const savePlayer = server.render(() => useSaveMediaPlayerSettings())
    const limit = server.render(() => useSetTorrentSpeedLimits())
    const readSent = (request: string) => server.getBodies(request)[0]

    await act(async () => {
        const saved = save.current.mutateAsync({ tovarinUploadLimit: 70 }).then(() => {
            settings = readSent("PATCH /settings")
        })
        const savedPlayer = savePlayer.current.mutateAsync({ vcTranslate: true })
        await Promise.all([saved, savedPlayer, limit.current.mutateAsync({ downloadLimit: 90 })])
    })
    expect(readSent("PATCH /settings")).toMatchObject({ mediaPlayer: { host: "theirs", vcTranslate: false } })
    expect(readSent("PATCH /settings/media-player").mediaPlayer).toMatchObject({ host: "theirs", vcTranslate: true })
    expect(readSent("POST /torrent-client/action")).toMatchObject({ downloadLimit: 90, uploadLimit: 70 })
})

test("doesn't replace the stored settings with defaults if they can't be read", async () => {
    server.replies["GET /status"] = null
    const save = server.render(() => useSaveSettings())
    await act(() => save.current.mutateAsync({ autoScan: true }).catch(() => {}))
    expect(server.events).toEqual(["GET /status", "error: The stored settings could not be read"])
})
