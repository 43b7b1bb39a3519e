import { expect, test } from "vitest"
import type { AnimeEntryPageView } from "./entry-page-view"
import { chooseInitialView, findMissingNextEpisode } from "./first-view"

const ALL: AnimeEntryPageView[] = ["library", "torrentstream", "debridstream", "onlinestream"]
const downloaded = { libraryData: {} }

test.each<[string, object, AnimeEntryPageView[], (string | null)[], AnimeEntryPageView | undefined]>([
    ["prefers files to streams", downloaded, ALL, [], "library"],
    ["prefers debrid streams to torrents", {}, ALL, [], "debridstream"],
    ["prefers torrents to online sources", {}, ["library", "onlinestream", "torrentstream"], [], "torrentstream"],
    ["shows the library if streaming is disabled", {}, ["library"], [], "library"],
    [
        "prefers streams if the files don't include the next episode",
        downloaded,
        ["onlinestream"],
        ["library"],
        "onlinestream",
    ],
    [
        "shows the library despite a missing next episode if streaming is disabled",
        downloaded,
        [],
        ["library"],
        "library",
    ],
    ["prefers the view in the URL", downloaded, ALL, ["onlinestream", "torrentstream"], "onlinestream"],
    ["skips disabled views", {}, ["library", "onlinestream"], ["torrentstream", "x"], "onlinestream"],
    ["uses the settings if the URL names no view", downloaded, ALL, [null, "torrentstream"], "torrentstream"],
    ["opens a plugin's tab by extension ID", {}, ALL, ["ext:club"], "episodeTab:club"],
    ["opens a plugin's tab by view ID", {}, ALL, ["episodeTab:club"], "episodeTab:club"],
    ["skips plugins that aren't installed", {}, ALL, ["ext:gone", "onlinestream"], "onlinestream"],
    ["shows the library for unreleased anime", { media: { status: "NOT_YET_RELEASED" } }, ALL, ["ext:club"], "library"],
])("an anime's page initially %s", (_rule, entry, enabled, wanted, view) => {
    expect(chooseInitialView(entry, { enabled, extensionIds: ["club"] }, wanted)).toBe(view)
})

test("waits for the list of extensions only if a plugin's tab is the first choice", () => {
    const unknown = { enabled: ALL, extensionIds: undefined }
    expect(chooseInitialView(downloaded, unknown, ["ext:club"])).toBeUndefined()
    expect(chooseInitialView(downloaded, unknown, ["torrentstream", "ext:club"])).toBe("torrentstream")
})

test.each([
    ["not missing if the library has it", { nextEpisode: {} }, undefined],
    ["missing if the library doesn't have it", {}, 6],
    ["not missing if it hasn't aired yet", { media: { episodes: 12, nextAiringEpisode: { episode: 6 } } }, undefined],
    ["not missing if all episodes are watched", { media: { episodes: 5 } }, undefined],
])("the next episode is %s", (_, entry, missing) => {
    expect(findMissingNextEpisode({ media: { episodes: 12 }, listData: { progress: 5 }, ...entry })).toBe(missing)
})
