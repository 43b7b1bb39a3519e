/*
 * Checks how stored key bindings are merged with the default ones, including stored entries that
 * are malformed or have unknown names.
 */
import { createStore } from "jotai"
import { expect, test } from "vitest"
import { VIDEO_CORE_DEFAULT_KEYBINDINGS as defaults, videoCoreKeybindingsAtom } from "./player-keybindings"

test.each<[string, object]>([
    ["{}", {}],
    ['{"seekForward":{"key":"KeyL"}}', { seekForward: { key: "KeyL" } }],
    ['{"mute":"KeyM","volumeUp":{"value":10},"dance":{"key":"KeyY"}}', { dance: { key: "KeyY" } }],
])("each valid binding in %s replaces the default one, including its `value`", (stored, changed) => {
    localStorage.setItem("tov-video-core-keybindings", stored)
    const store = createStore()
    store.sub(videoCoreKeybindingsAtom, () => {})
    // Unlike `toEqual`, this also fails for `value: undefined`, so the changed `seekForward` must
    // not have a `value` at all.
    expect(store.get(videoCoreKeybindingsAtom)).toStrictEqual({ ...defaults, ...changed })
})
