import { expect, test } from "vitest"
import type { HomeItem } from "@/core/records/home-item"
import { addItem, type LayoutEdit, sortItems } from "./home-layout-edits"

const item = (id: string, type: HomeItem["type"] = "centered-title"): HomeItem => ({ id, type })

test.each<[string, LayoutEdit, string, string]>([
    [
        "a new order leaves what another window has added in its place",
        sortItems(["c", "a"].map((id) => item(id))),
        "a b c",
        "c b a",
    ],
    ["a new order does not bring back what is gone", sortItems(["c", "x", "a"].map((id) => item(id))), "a c", "c a"],
])("%s", (_, edit, before, after) => {
    const edited = edit(before.split(" ").map((id) => item(id)))
    expect(edited.map(({ id }) => id).join(" ")).toBe(after)
    expect(edit(edited)).toEqual(edited)
})

test("what another window has added already is not added twice, but there may be several carousels", () => {
    const layout = [item("a", "missed-sequels"), item("b", "anime-carousel")]
    expect(addItem("missed-sequels")(layout)).toEqual(layout)
    const addCarousel = addItem("anime-carousel")
    expect(addCarousel(layout)).toHaveLength(3)
    expect(addCarousel(addCarousel(layout))).toHaveLength(3)
})
