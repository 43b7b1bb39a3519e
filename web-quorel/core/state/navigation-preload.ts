/*
 * Stores how eagerly this device preloads pages, and translates that mode into settings for the
 * router and for links. The functions receive the mode as an argument instead of reading the atom.
 * They all pass it through `resolveNavigationPreloadMode`, directly or indirectly, so that
 * `forceDisable` overrides any mode.
 */
import { storedAtom } from "./stored-atom"

/** When this device preloads pages that the user may open. */
export type NavigationPreloadMode = "disable" | "default" | "faster" | "viewport"

export const navigationPreloadModeAtom = storedAtom<NavigationPreloadMode>(
    "tov-ui-settings-navigation-preload-mode",
    "default",
)

export function resolveNavigationPreloadMode(mode: NavigationPreloadMode, forceDisable = false): NavigationPreloadMode {
    return forceDisable ? "disable" : mode
}

export function isNavigationPreloadEnabled(mode: NavigationPreloadMode, forceDisable = false): boolean {
    return resolveNavigationPreloadMode(mode, forceDisable) !== "disable"
}

export function getRouterPreloadSetting(mode: NavigationPreloadMode, forceDisable = false) {
    if (!isNavigationPreloadEnabled(mode, forceDisable)) return false
    // `mode` can be used directly here, because `forceDisable` has already led to the return
    // above.
    return mode === "viewport" ? "viewport" : "intent"
}

export function getRouterPreloadDelay(mode: NavigationPreloadMode, forceDisable = false): number | undefined {
    return resolveNavigationPreloadMode(mode, forceDisable) === "faster" ? 0 : undefined
}

/** Returns how long the pointer must stay over a link, in ms, before the linked anime or manga is preloaded. */
export function getLinkPreloadDelay(mode: NavigationPreloadMode, forceDisable = false): number {
    // The delay doesn't tell whether preloading is on, because "disable" also results in 350.
    return resolveNavigationPreloadMode(mode, forceDisable) === "faster" ? 100 : 350
}

export function isIntentPreloadMode(mode: NavigationPreloadMode, forceDisable = false): boolean {
    const effectiveMode = resolveNavigationPreloadMode(mode, forceDisable)
    // An unknown stored mode is false here, although `getRouterPreloadSetting` returns "intent"
    // for it.
    return effectiveMode === "default" || effectiveMode === "faster"
}

export function isViewportPreloadMode(mode: NavigationPreloadMode, forceDisable = false): boolean {
    return resolveNavigationPreloadMode(mode, forceDisable) === "viewport"
}
