/*
 * Runs tables of values through the form presets. The first table compares the parsed output, the
 * second the message of the first issue.
 */
import { expect, test } from "vitest"
import { SCHEMA_PRESETS } from "@/ui/form/form-schema"

const file = new File([], "cover.png")

// " x" passes `min(2)` because zod counts its two characters before `trim` shortens the result to
// "x".
test.each([
    ["name", " x", "x"],
    ["select", "a", "a"],
    ["checkboxGroup", [], []],
    ["autocomplete", { label: "Tok", value: null }, { label: "Tok", value: null }],
    ["time", { hour: 23, minute: 59 }, { hour: 23, minute: 59 }],
    ["files", [], []],
    ["filesOrEmpty", [file], [file]],
] as const)("the preset %s accepts %j", (preset, value, parsed) => {
    expect(SCHEMA_PRESETS[preset].parse(value)).toEqual(parsed)
})

test.each([
    ["name", "x", undefined],
    ["select", "", undefined],
    ["validAddress", { label: "Tok", value: null }, "Invalid address"],
    ["validAddress", { label: "Tok" }, "Invalid address"],
    ["validAddress", undefined, "Invalid address"],
    ["time", { hour: 24, minute: 0 }, undefined],
    ["time", { hour: 0, minute: 60 }, undefined],
    ["phone", "123456789", "Invalid phone number"],
    ["files", [file, "cover.png"], "Expected a file"],
    ["filesOrEmpty", [{}], "Expected a file"],
] as const)("the preset %s rejects %j", (preset, value, message) => {
    const issues = SCHEMA_PRESETS[preset].safeParse(value).error?.issues
    // Rows without a message of their own accept any text, so they don't depend on zod's wording.
    // If parsing succeeds, `issues` is undefined and the row fails.
    expect(issues?.[0]?.message).toEqual(message ?? expect.any(String))
})
