import { type DependencyList, type EffectCallback, useCallback, useLayoutEffect, useReducer } from "react"
import { useServerReturns } from "@/core/socket/use-server-returns"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"

/**
 * Asks plugins for what they have in a place: when it appears, and again for those that were loaded since, also while
 * the server was away. In a layout effect, before the page draws old answers to a new question.
 */
export function usePluginQuestion(
    ask: EffectCallback,
    /** Further values whose change asks anew. */
    deps: DependencyList = [],
    /** The only plugin that is asked. */
    extensionId?: string,
): void {
    const serverReturns = useServerReturns()
    const loads = usePluginLoads(extensionId)
    // biome-ignore lint/correctness/useExhaustiveDependencies: the caller lists them
    useLayoutEffect(ask, [serverReturns, loads, ...deps])
}

/** Another number once the plugin was loaded; without an id, once several were loaded in a row. */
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

/** In milliseconds, after the last plugin. */
const LOADING_PAUSE = 300

const waiting = new Set<() => void>()
let pause: ReturnType<typeof setTimeout> | undefined

/** All places ask at the same time, so that those with one question ask it together. */
function afterLoading(ask: () => void): void {
    waiting.add(ask)
    clearTimeout(pause)
    pause = setTimeout(() => {
        for (const each of waiting) each()
        waiting.clear()
    }, LOADING_PAUSE)
}
