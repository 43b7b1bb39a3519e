/*
 * Runs the functions that derive preload settings on each mode and compares their results with one
 * row of expected values.
 */
import { expect, test } from "vitest"
import {
    getLinkPreloadDelay,
    getRouterPreloadDelay,
    getRouterPreloadSetting,
    isIntentPreloadMode,
    isNavigationPreloadEnabled,
    isViewportPreloadMode,
    type NavigationPreloadMode,
} from "./navigation-preload"

/**
 * The expected arrays list their results in this order.
 */
const derivations = [
    isNavigationPreloadEnabled,
    getRouterPreloadSetting,
    getRouterPreloadDelay,
    getLinkPreloadDelay,
    isIntentPreloadMode,
    isViewportPreloadMode,
]
/**
 * Also expected for every mode if `forceDisable` is true.
 */
const disabled = [false, false, undefined, 350, false, false]

test.each([
    ["disable", disabled],
    ["default", [true, "intent", undefined, 350, true, false]],
    ["faster", [true, "intent", 0, 100, true, false]],
    ["viewport", [true, "viewport", undefined, 350, false, true]],
    ["from a later version", [true, "intent", undefined, 350, false, false]],
])("derives the preload settings for the mode %s", (stored, expected) => {
    // The last row isn't a member of the type. Such a mode counts as enabled, but is neither an
    // intent nor a viewport mode.
    const mode = stored as NavigationPreloadMode
    expect(derivations.map((derive) => derive(mode))).toEqual(expected)
    expect(derivations.map((derive) => derive(mode, true))).toEqual(disabled)
})
