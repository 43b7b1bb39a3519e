import { expect, test } from "vitest"
import { groupPaletteItems } from "./palette-items"

const items = [
    { id: "coat", value: "Winter coat", heading: "Sew", filterType: "startsWith" },
    { id: "cat", value: "Feed the cat", heading: "Feed", filterType: "includes" },
    { id: "all", value: "Everything", heading: "Sew" },
    { id: "bare" },
].map((item) => ({ value: "", label: "", heading: "", filterType: "", ...item }))

test.each([
    [
        "",
        [
            ["Sew", "coat", "all"],
            ["Feed", "cat"],
            ["", "bare"],
        ],
    ],
    [
        "WINTER",
        [
            ["Sew", "coat", "all"],
            ["", "bare"],
        ],
    ],
    [
        "C",
        [
            ["Feed", "cat"],
            ["Sew", "all"],
            ["", "bare"],
        ],
    ],
])("groups the items that match %j by heading, in the order of the items", (input, groups) => {
    const shown = groupPaletteItems(items, input).map(([heading, of]) => [heading, ...of.map(({ id }) => id)])
    expect(shown).toEqual(groups)
})
