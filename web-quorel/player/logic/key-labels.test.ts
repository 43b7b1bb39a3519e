/*
 * Checks the labels shown for key codes, with and without a map of the user's keyboard layout.
 */
import { expect, test } from "vitest"
import { getKeyCodeLabel } from "./key-labels"

// Codes without a label of their own are returned unchanged. "Keypad" begins like "KeyA" but must
// not be shortened.
test.each([
    ["KeyA", "A"],
    ["ArrowLeft", "←"],
    ["BracketRight", "]"],
    ["Space", "⎵"],
    ["Digit1", "Digit1"],
    ["Keypad", "Keypad"],
])("labels the key %s as %s", (code, label) => {
    expect(getKeyCodeLabel(code)).toBe(label)
})

const LAYOUTS = {
    French: new Map([
        ["KeyQ", "a"],
        ["Semicolon", "m"],
        ["BracketLeft", "^"],
    ]),
    Russian: new Map([
        ["KeyQ", "й"],
        ["BracketLeft", "х"],
    ]),
    German: new Map([
        ["Minus", "ß"],
        ["BracketLeft", "ü"],
    ]),
}

// Letters such as "Ü" are expected in upper case, but "ß" stays as it is, since `toUpperCase`
// would make it "SS". The French "^" and the Cyrillic letters give way to the standard labels.
test.each([
    ["French", "KeyQ", "A"],
    ["French", "Semicolon", "M"],
    ["French", "BracketLeft", "["],
    ["French", "ArrowLeft", "←"],
    ["Russian", "KeyQ", "Q"],
    ["Russian", "BracketLeft", "["],
    ["German", "BracketLeft", "Ü"],
    ["German", "Minus", "ß"],
] as const)("on a %s keyboard, labels the key %s as %s", (layout, code, label) => {
    expect(getKeyCodeLabel(code, LAYOUTS[layout])).toBe(label)
})
