import { expect, test } from "vitest"
import { getKeyCodeLabel } from "./key-labels"

test.each([
    ["KeyA", "A"],
    ["ArrowLeft", "←"],
    ["BracketRight", "]"],
    ["Space", "⎵"],
    ["Digit1", "Digit1"],
    ["Keypad", "Keypad"],
])("the key %s is labelled %s", (code, label) => {
    expect(getKeyCodeLabel(code)).toBe(label)
})
