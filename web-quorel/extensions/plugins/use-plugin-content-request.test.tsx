/*
 * Checks when mounted components ask plugins for content, by counting the request messages that
 * reach the plugins. Plugin pushes, connection changes and elapsed time go in through the render
 * helper and the shared app store, and the recorded messages come out as one count for each kind
 * of request. Two identical button components are rendered on purpose, so the counts also show
 * that equal requests are sent once.
 */
import { act, screen, waitFor } from "@testing-library/react"
import { beforeEach, expect, onTestFinished, test, vi } from "vitest"
import { passTime } from "@/core/browser/pass-time"
import type { PluginTrayIconData } from "@/core/records/plugin-tray"
import { isMainTabAtom, websocketConnectedAtom } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import { PluginAnimePageButtons } from "./actions/plugin-action-slots"
import { PluginEpisodeTabsHost } from "./episode-tabs/use-plugin-episode-tabs-host"
import { renderWithPlugins } from "./render-with-plugins"
import { PluginTrayContent } from "./tray/plugin-tray-content"
import { PluginWebviewSlot } from "./webview/plugin-webview-slot"

beforeEach(() => {
    vi.spyOn(console, "info").mockReturnValue()
    // The store outlives a single test, so both atoms are set again before each one.
    appStore.set(isMainTabAtom, true)
    appStore.set(websocketConnectedAtom, false)
})

/**
 * The async `act` flushes the effects that follow the state change before the caller goes on.
 */
const connect = (isConnected: boolean) => act(async () => appStore.set(websocketConnectedAtom, isConnected))

test("requests plugins' content on mount and after a reconnect, without removing the previous content", async () => {
    const media = { id: 21 }
    const { sendFromPlugin, sentToPlugins, push } = renderWithPlugins(
        <>
            <PluginAnimePageButtons media={media} />
            <PluginAnimePageButtons media={media} />
            <PluginWebviewSlot slot="home-screen-bottom" />
            <PluginEpisodeTabsHost mediaId={21} currentView="library" setView={() => {}} />
        </>,
    )
    const countRequests = () =>
        [
            sentToPlugins("action:anime-page-buttons:render"),
            sentToPlugins("webview:mounted"),
            sentToPlugins("anime:entry-episode-tabs:render"),
        ].map(({ length }) => length)
    await waitFor(() => expect(countRequests()).toEqual([1, 1, 1]))
    await connect(true)
    await sendFromPlugin("gone", "action:anime-page-buttons:updated", { buttons: [{ id: "1", label: "Sew" }] })
    expect(screen.getAllByText("Sew")).toHaveLength(2)
    // The connection was down at mount, so the first connect isn't a reconnect and must not repeat
    // the requests.
    expect(countRequests()).toEqual([1, 1, 1])

    await connect(false)
    await connect(true)
    await waitFor(() => expect(countRequests()).toEqual([2, 2, 2]))
    // Still two, one for each button component: the old content stays until an answer replaces it.
    expect(screen.getAllByText("Sew")).toHaveLength(2)
    await push("plugin-unloaded", "gone")
    expect(screen.queryByText("Sew")).toBeNull()
})

test("after plugins were loaded, slots request their content once, and an open tray only if its own plugin was loaded", async () => {
    // Must come before rendering, so that the loading pause is scheduled on the fake clock.
    vi.useFakeTimers()
    onTestFinished(() => void vi.useRealTimers())
    const tray = { extensionId: "bell" } as PluginTrayIconData
    const { sentToPlugins, push } = renderWithPlugins(
        <>
            <PluginAnimePageButtons media={{ id: 21 }} />
            <PluginAnimePageButtons media={{ id: 21 }} />
            <PluginWebviewSlot slot="home-screen-bottom" />
            <PluginTrayContent open isPinned place="top" trayIcon={tray} />
        </>,
    )
    const countRequests = async () => {
        // Longer than the pause of 300 ms, so a pending request has gone out before counting.
        await passTime(500)
        return [
            sentToPlugins("action:anime-page-buttons:render"),
            sentToPlugins("webview:mounted"),
            sentToPlugins("tray:render"),
        ].map(({ length }) => length)
    }
    expect(await countRequests()).toEqual([1, 1, 1])
    for (const extensionId of ["gull", "diary"]) {
        await push("plugin-loaded", extensionId)
        // Shorter than the pause: the second load, at 200 ms, restarts it, so both loads lead to a
        // single request at 500 ms.
        await passTime(200)
    }
    expect(await countRequests()).toEqual([2, 2, 1])
    await push("plugin-loaded", "bell")
    // The tray belongs to "bell", so it asks at once, while the slots wait for the pause.
    expect(await countRequests()).toEqual([3, 3, 2])
})
