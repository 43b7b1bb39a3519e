import { type DependencyList, type EffectCallback, useLayoutEffect } from "react"
import { useServerReturns } from "@/core/socket/use-server-returns"

/**
 * Asks plugins for what they have in a place: when it appears, and again after the server was away, since others may run
 * by then. In a layout effect, before the page draws old answers to a new question.
 */
export function usePluginQuestion(
    ask: EffectCallback,
    /** Further values whose change asks anew. */
    deps: DependencyList = [],
): void {
    const serverReturns = useServerReturns()
    // biome-ignore lint/correctness/useExhaustiveDependencies: the caller lists them
    useLayoutEffect(ask, [serverReturns, ...deps])
}
