import { useSetAtom } from "jotai"
import { startTransition, useCallback, useEffect, useLayoutEffect, useState } from "react"
import { useReconnectCount } from "@/core/socket/use-reconnect-count"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { useUpdateEffect } from "@/ui/foundation/use-update-effect"
import { suspendPluginStyles } from "@/ui/overlays/closed-to-plugins"
import { pluginEpisodeTabsAtom } from "../episode-tabs/plugin-episode-tab-state"
import { useListedPlugins } from "../events/use-listed-plugins"
import { useMissedUnloads } from "../events/use-missed-unloads"
import { removePluginItems } from "../plugin-items"
import { shouldLoadPluginTrayAtom } from "../tray/should-load-plugin-tray"
import { DOMManager, PluginCommandPalettes } from "./places"
import { PluginViewportSizeReporter } from "./plugin-viewport-size-reporter"
import { useTrayClicks } from "./tray-clicks"
import { useHideIframesDuringSecretInput } from "./use-hide-iframes-during-secret-input"
import { usePluginScreenRequests } from "./use-plugin-screen-requests"
import { usePluginsSuspended } from "./use-plugins-suspended"
import { useReportRoute } from "./use-report-route"

/**
 * Connects the page to all plugins: notifies them about the page, handles their requests, and shows their dialogs and
 * command palettes.
 */
export function PluginScreenBridge() {
    const arePluginsSuspended = usePluginsSuspended()
    useTrayClicks(arePluginsSuspended)
    useReportRoute()
    usePluginScreenRequests()
    useHideIframesDuringSecretInput()
    const listed = useListedPlugins()
    useMissedUnloads(listed)
    useEpisodeTabsOfUnloaded()
    const { plugins, leaveOut } = useLoadedPlugins(listed)
    const hasPlugins = plugins.length > 0
    const setShouldLoadTray = useSetAtom(shouldLoadPluginTrayAtom)

    useEffect(() => {
        if (hasPlugins) setShouldLoadTray(true)
    }, [hasPlugins, setShouldLoadTray])

    useLayoutEffect(() => (arePluginsSuspended ? suspendPluginStyles() : undefined), [arePluginsSuspended])

    return (
        <>
            <PluginViewportSizeReporter />
            {plugins.map(({ id, load }) => (
                <DOMManager
                    key={`${id}/${load}`}
                    extensionId={id}
                    isSuspended={arePluginsSuspended}
                    onUnloaded={() => leaveOut(id)}
                />
            ))}
            {hasPlugins && <PluginCommandPalettes isSuspended={arePluginsSuspended} />}
        </>
    )
}

/** Removes the episode tabs of unloaded plugins, even if the anime page isn't open. */
function useEpisodeTabsOfUnloaded(): void {
    const setTabs = useSetAtom(pluginEpisodeTabsAtom)
    const onMessage = useCallback(
        (id: string | null | undefined) => startTransition(() => setTabs((tabs) => removePluginItems(tabs, id))),
        [setTabs],
    )
    useWebsocketMessageListener({ type: "plugin-unloaded", onMessage })
}

/** Returns the listed plugins, except for unloaded ones, which may stay in the list for several seconds. */
function useLoadedPlugins(listed: string[] = []) {
    const [unloadedIds, setUnloadedIds] = useState<readonly string[]>([])
    /**
     * How often each plugin was loaded since the page opened. Used as a key, because a plugin may be unloaded and
     * loaded again within one render.
     */
    const [loads, setLoads] = useState<ReadonlyMap<string, number>>(new Map())

    const onPluginLoaded = useCallback((loadedId: string | null | undefined) => {
        if (!loadedId) return
        setUnloadedIds((ids) => ids.filter((id) => id !== loadedId))
        setLoads((before) => new Map(before).set(loadedId, (before.get(loadedId) ?? 0) + 1))
    }, [])
    useWebsocketMessageListener({ type: "plugin-loaded", onMessage: onPluginLoaded })
    // Unloaded plugins may have been loaded again while the connection was lost.
    useUpdateEffect(() => setUnloadedIds([]), [useReconnectCount()])

    return {
        plugins: listed.filter((id) => !unloadedIds.includes(id)).map((id) => ({ id, load: loads.get(id) ?? 0 })),
        leaveOut: (id: string) => setUnloadedIds((ids) => [...ids, id]),
    }
}
