import { expect, test } from "vitest"
import { getBatchTitle, getTorrentTitle } from "./torrent-title"

test.each([
    ["Part 1 and 2", { part_number: ["1", "2"], season_number: ["1", "4"] }],
    ["Part 1", { part_number: ["1", "01"] }],
    ["Parts 1 to 3", { part_number: ["1", "3"] }],
    ["Parts 1 to 3", { part_number: ["1", "2", "3"] }],
    ["Season 2 and 3", { season_number: ["02", "03"], episode_number: ["1", "24"] }],
    ["Seasons 1 to 4", { season_number: ["1", "4"] }],
    ["Episodes 1 to 12 (Season 2)", { season_number: ["2"], episode_number: ["01", "12"] }],
    ["Episodes 1 to 12", { episode_number: ["01", "02", "12"] }],
    ["Season 2", { season_number: ["2"], episode_number: ["7"] }],
    ["Batch", { formatted_title: "Night Signal" }],
    ["Batch", undefined],
])("the title of a batch is %s", (title, name) => {
    expect(getBatchTitle(name)).toBe(title)
})

test.each([
    ["Episode 5", { episode_number: ["05"] }],
    ["Batch", { episode_number: [], formatted_title: "Night Signal" }],
    ["Batch", { episode_number: null, formatted_title: "Night Signal" }],
    ["Night Signal", { episode_number: ["1", "2"], formatted_title: "Night Signal" }],
    [undefined, undefined],
])("the title of a torrent without a known episode title is %s", (title, name) => {
    expect(getTorrentTitle(name)).toBe(title)
})
