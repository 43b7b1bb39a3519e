import { expect, test } from "vitest"
import type { AnimeEntryPageView } from "./entry-page-view"
import { chooseFirstView, findMissingNextEpisode } from "./first-view"

const ALL: AnimeEntryPageView[] = ["library", "torrentstream", "debridstream", "onlinestream"]
const downloaded = { libraryData: {} }

test.each<[string, object, AnimeEntryPageView[], (string | null)[], AnimeEntryPageView | undefined]>([
    ["files go before streams", downloaded, ALL, [], "library"],
    ["debrid goes before torrents", {}, ALL, [], "debridstream"],
    ["torrents go before online sources", {}, ["library", "onlinestream", "torrentstream"], [], "torrentstream"],
    ["without any stream the library stays", {}, ["library"], [], "library"],
    ["files that lack the wanted episode go after streams", downloaded, ["onlinestream"], ["library"], "onlinestream"],
    ["without any stream they stay", downloaded, [], ["library"], "library"],
    ["the address decides", downloaded, ALL, ["onlinestream", "torrentstream"], "onlinestream"],
    ["what is switched off is passed over", {}, ["library", "onlinestream"], ["torrentstream", "x"], "onlinestream"],
    ["the settings come after the address", downloaded, ALL, [null, "torrentstream"], "torrentstream"],
    ["a plugin's tab", {}, ALL, ["ext:club"], "episodeTab:club"],
    ["a plugin's tab by its view", {}, ALL, ["episodeTab:club"], "episodeTab:club"],
    ["a plugin that isn't installed is passed over", {}, ALL, ["ext:gone", "onlinestream"], "onlinestream"],
    [
        "what is still to come has nothing to stream",
        { media: { status: "NOT_YET_RELEASED" } },
        ALL,
        ["ext:club"],
        "library",
    ],
])("%s", (_rule, entry, enabled, wanted, view) => {
    expect(chooseFirstView(entry, { enabled, extensionIds: ["club"] }, wanted)).toBe(view)
})

test("a plugin's tab is waited for until the extensions are known, the others are not", () => {
    const unknown = { enabled: ALL, extensionIds: undefined }
    expect(chooseFirstView(downloaded, unknown, ["ext:club"])).toBeUndefined()
    expect(chooseFirstView(downloaded, unknown, ["torrentstream", "ext:club"])).toBe("torrentstream")
})

test.each([
    ["the library has it", { nextEpisode: {} }, undefined],
    ["the library lacks it", {}, 6],
    ["it has yet to air", { media: { episodes: 12, nextAiringEpisode: { episode: 6 } } }, undefined],
    ["all has been watched", { media: { episodes: 5 } }, undefined],
])("the next episode, when %s", (_, entry, missing) => {
    expect(findMissingNextEpisode({ media: { episodes: 12 }, listData: { progress: 5 }, ...entry })).toBe(missing)
})
