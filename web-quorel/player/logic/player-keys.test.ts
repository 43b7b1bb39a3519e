/*
 * Checks which command a key press leads to under the default bindings, in fullscreen, in the
 * mini-player and in neither. The last test passes the commands that `findKeyCommand` returns on
 * to `repeatsWhileHeld` and `isSeeking`, so it covers how the three work together.
 */
import { expect, test } from "vitest"
import { VIDEO_CORE_DEFAULT_KEYBINDINGS } from "@/core/state/player-keybindings"
import { findKeyCommand, isSeeking, type PlayerKeyCommand, repeatsWhileHeld } from "./player-keys"

const modifiers = { shiftKey: false, ctrlKey: false, altKey: false, metaKey: false }
const situation = { bindings: VIDEO_CORE_DEFAULT_KEYBINDINGS, isFullscreen: false, isMiniPlayer: false }

// Each row has a key, the modifiers held, the changes to `situation` and the command. Undefined
// means that the player leaves the key alone, such as Escape outside fullscreen.
test.each([
    ["KeyD", {}, {}, { type: "action", action: "seekForward", value: 30 }],
    ["Digit5", {}, {}, { type: "seekToFraction", share: 0.5 }],
    ["Period", {}, {}, { type: "stepFrame", direction: 1 }],
    ["Escape", {}, {}, undefined],
    ["Escape", {}, { isFullscreen: true }, { type: "exitFullscreen" }],
    ["ArrowUp", { shiftKey: true }, {}, { type: "boostVolume", direction: 1 }],
    ["KeyD", { shiftKey: true }, {}, undefined],
    ["KeyF", { ctrlKey: true }, {}, undefined],
    ["KeyF", {}, { isMiniPlayer: true }, { type: "action", action: "fullscreen", value: 0 }],
    ["Space", {}, { isMiniPlayer: true }, undefined],
] as const)("finds the command for %s with the modifiers %j in the state %j", (code, held, place, command) => {
    expect(findKeyCommand({ ...modifiers, ...held, code }, { ...situation, ...place })).toEqual(command)
})

test("prefers fixed keys to the user's bindings, and the first of several actions with the same key", () => {
    // Both bindings collide with another key: Space is fixed, and KeyE also belongs to
    // `nextChapter`, which precedes `statsForNerds` in the order of actions.
    const bindings = { ...VIDEO_CORE_DEFAULT_KEYBINDINGS, mute: { key: "Space" }, statsForNerds: { key: "KeyE" } }
    const press = (code: string) => findKeyCommand({ ...modifiers, code }, { ...situation, bindings })
    expect(press("Space")).toEqual({ type: "togglePlay" })
    expect(press("KeyE")).toMatchObject({ action: "nextChapter" })
})

test("while a key is held, repeats small changes only, and recognizes the keys that seek", () => {
    const codes = ["ArrowRight", "KeyE", "Digit5", "Home", "Period", "ArrowUp", "BracketRight", "KeyF", "Space"]
    const findCodes = (matches: (command: PlayerKeyCommand) => boolean) =>
        codes.filter((code) => {
            const command = findKeyCommand({ ...modifiers, code }, situation)
            return command && matches(command)
        })
    // The lists overlap without being equal: KeyE seeks but doesn't repeat, while ArrowUp repeats
    // but doesn't seek.
    expect(findCodes(repeatsWhileHeld)).toEqual(["ArrowRight", "Period", "ArrowUp", "BracketRight"])
    expect(findCodes(isSeeking)).toEqual(["ArrowRight", "KeyE", "Digit5", "Home", "Period"])
})
