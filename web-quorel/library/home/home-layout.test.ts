import { expect, test } from "vitest"
import type { HomeItem } from "@/core/records/home-item"
import { dropOutdatedOptions, getEffectiveLayout } from "./home-layout"

const HEADER = "anime-continue-watching-header"
const ROW = "anime-continue-watching"

function items(...types: string[]): HomeItem[] {
    return types.map((type, index) => ({ id: String(index), type: type as HomeItem["type"], schemaVersion: 1 }))
}

test.each([
    { stored: null, isNarrow: false, shown: [ROW, "anime-library"] },
    { stored: [], isNarrow: true, shown: [ROW, "anime-library"] },
    { stored: items(HEADER, "anime-library", ROW), isNarrow: false, shown: [HEADER, "anime-library", ROW] },
    { stored: items(HEADER, "anime-library", ROW), isNarrow: true, shown: [ROW, "anime-library"] },
    { stored: items("anime-library", HEADER, ROW), isNarrow: true, shown: ["anime-library", HEADER, ROW] },
])("$stored renders as $shown (narrow window: $isNarrow)", ({ stored, isNarrow, shown }) => {
    expect(getEffectiveLayout(stored, isNarrow).map(({ type }) => type)).toEqual(shown)
})

test.each([
    { type: "anime-carousel", schemaVersion: 3, honoured: { name: "Mine" } },
    { type: "anime-carousel", schemaVersion: 2, honoured: undefined },
    { type: "anime-carousel", schemaVersion: undefined, honoured: undefined },
] as const)(
    "keeps options of schema version $schemaVersion only if it is the current one",
    ({ type, schemaVersion, honoured }) => {
        expect(dropOutdatedOptions({ type, schemaVersion, options: { name: "Mine" } })).toEqual({
            type,
            schemaVersion: 3,
            options: honoured,
        })
    },
)
