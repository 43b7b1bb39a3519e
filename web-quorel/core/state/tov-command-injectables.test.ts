/*
 * Tests the groups that screens add to the command palette, and the matching of media titles
 * against typed text. The first part changes groups through the hook and reads the result directly
 * from the shared store.
 */
import { act, renderHook } from "@testing-library/react"
import { expect, test } from "vitest"
import { appStore } from "./app-store"
import { isMediaTitleMatch } from "./media-title-match"
import { tovCommandInjectablesAtom, useTovCommandInjectables } from "./tov-command-injectables"

test("orders the groups in the command palette by priority, then by the order in which they were added", () => {
    const { current } = renderHook(() => useTovCommandInjectables()).result
    // The map's iteration order is the display order, so its keys are enough to check the sorting.
    const getKeys = () => [...appStore.get(tovCommandInjectablesAtom).keys()]

    act(() => {
        current.inject("episodes", { items: [] })
        current.inject("scanner", { items: [], priority: 1 })
        current.inject("views", { items: [], priority: -1 })
        current.inject("library", { items: [], priority: 1 })
        current.inject("tools", { items: [] })
    })
    // The groups with priority 1 come first, then those with the default 0, then -1. Ties keep the
    // order in which they were added.
    expect(getKeys()).toEqual(["scanner", "library", "episodes", "tools", "views"])

    const renewed = { items: [], priority: 1, isCommand: true }
    act(() => {
        current.inject("scanner", renewed)
        current.remove("episodes")
        current.remove("unknown")
    })
    // Replacing "scanner" doesn't move it behind "library", and removing an unknown key has no
    // effect.
    expect(getKeys()).toEqual(["scanner", "library", "tools", "views"])
    expect(appStore.get(tovCommandInjectablesAtom).get("scanner")).toBe(renewed)
})

// Case, spaces and punctuation don't count, so "rezero" matches "Re:Zero". A query of punctuation
// alone must match nothing, and a title found only in `userPreferred` isn't a match.
test.each([
    [{ english: "Re:Zero - Starting Life" }, "rezero", true],
    [{ romaji: "Kimi no Na wa." }, " NA WA ", true],
    [{ english: "", romaji: null, userPreferred: "Hyouka" }, "hyouka", false],
    [{ romaji: "Hyouka" }, "!?", false],
    [{ romaji: "Kimi no Na wa." }, "君の 名は", false],
    [undefined, "hyouka", false],
])("compares the title %o with the query %j", (title, query, isMatch) => {
    expect(isMediaTitleMatch(title, query)).toBe(isMatch)
})
