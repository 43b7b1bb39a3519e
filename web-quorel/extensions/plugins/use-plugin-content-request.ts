import { type DependencyList, type EffectCallback, useCallback, useLayoutEffect, useReducer } from "react"
import { useReconnectCount } from "@/core/socket/use-reconnect-count"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"

/**
 * Requests plugins' content for a component: on mount, after plugins were loaded, and after a reconnect. `ask` runs in
 * a layout effect, so it can remove outdated content before the next paint.
 */
export function usePluginContentRequest(
    ask: EffectCallback,
    /** Further values that trigger the request when they change. */
    deps: DependencyList = [],
    /** If set, loading other plugins doesn't repeat the request. */
    extensionId?: string,
): void {
    const reconnectCount = useReconnectCount()
    const loads = usePluginLoads(extensionId)
    // biome-ignore lint/correctness/useExhaustiveDependencies: the caller passes the dependencies
    useLayoutEffect(ask, [reconnectCount, loads, ...deps])
}

/**
 * Returns a number that changes whenever the plugin is loaded. Without an id, it changes once after several plugins
 * were loaded in quick succession.
 */
function usePluginLoads(extensionId: string | undefined): number {
    const [loads, countLoad] = useReducer((count: number) => count + 1, 0)
    const onPluginLoaded = useCallback(
        (loadedId: string | null | undefined) => {
            if (extensionId === undefined) afterLoading(countLoad)
            else if (loadedId === extensionId) countLoad()
        },
        [extensionId],
    )
    useWebsocketMessageListener({ type: "plugin-loaded", onMessage: onPluginLoaded })
    return loads
}

/**
 * Delay in ms between loading a plugin and requesting content from all plugins. Each further plugin restarts the delay.
 */
const LOADING_PAUSE = 300

const waiting = new Set<() => void>()
let pause: ReturnType<typeof setTimeout> | undefined

/**
 * Calls `ask` after `LOADING_PAUSE`, together with all other waiting functions, so that identical requests can be
 * merged.
 */
function afterLoading(ask: () => void): void {
    waiting.add(ask)
    clearTimeout(pause)
    pause = setTimeout(() => {
        for (const each of waiting) each()
        waiting.clear()
    }, LOADING_PAUSE)
}
