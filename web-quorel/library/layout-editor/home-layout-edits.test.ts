import { expect, test } from "vitest"
import type { HomeItem } from "@/core/records/home-item"
import { addItem, type LayoutEdit, sortItems } from "./home-layout-edits"

const item = (id: string, type: HomeItem["type"] = "centered-title"): HomeItem => ({ id, type })

test.each<[string, LayoutEdit, string, string]>([
    [
        "sorting keeps the position of an item that another window has added",
        sortItems(["c", "a"].map((id) => item(id))),
        "a b c",
        "c b a",
    ],
    ["sorting doesn't restore a removed item", sortItems(["c", "x", "a"].map((id) => item(id))), "a c", "c a"],
])("%s", (_, edit, before, after) => {
    const edited = edit(before.split(" ").map((id) => item(id)))
    expect(edited.map(({ id }) => id).join(" ")).toBe(after)
    expect(edit(edited)).toEqual(edited)
})

test("doesn't add an item that another window has already added, except for types that can repeat", () => {
    const layout = [item("a", "missed-sequels"), item("b", "anime-carousel")]
    expect(addItem("missed-sequels")(layout)).toEqual(layout)
    const addCarousel = addItem("anime-carousel")
    expect(addCarousel(layout)).toHaveLength(3)
    expect(addCarousel(addCarousel(layout))).toHaveLength(3)
})
