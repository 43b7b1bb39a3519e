/*
 * Checks `getEntryActions` with a table of anime. Each row holds an entry, a situation and the
 * names of the flags that must be true, and the names are compared as an exact list, so an
 * unexpected flag fails the row just as a lacking one does.
 */
import { expect, test } from "vitest"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { getEntryActions } from "./entry-offers"

const LIBRARY = { isLibraryView: true, canDownload: true }
const local: AnimeEntry = { mediaId: 21, anidbId: 5, media: { status: "FINISHED" }, libraryData: {} }
/**
 * Also has no `anidbId`, yet its row expects no `lacksMetadata`, because that flag requires a
 * released anime.
 */
const unreleased: AnimeEntry = { mediaId: 21, media: { status: "NOT_YET_RELEASED" } }

test.each<[string, AnimeEntry, typeof LIBRARY, string[]]>([
    ["in the library", local, LIBRARY, ["handlesFiles", "searchesTorrents"]],
    ["outside the library view", local, { ...LIBRARY, isLibraryView: false }, ["searchesTorrents"]],
    ["without a way to download", local, { ...LIBRARY, canDownload: false }, ["handlesFiles"]],
    ["without files", { ...local, libraryData: undefined }, LIBRARY, ["searchesTorrents"]],
    ["without metadata", { ...local, anidbId: 0 }, LIBRARY, ["handlesFiles", "searchesTorrents", "lacksMetadata"]],
    ["that isn't released yet", unreleased, LIBRARY, []],
    ["from a Covena host", { ...local, _isCovenaEntry: true }, LIBRARY, ["namesHost"]],
    [
        "from a custom source",
        { mediaId: 2 ** 31, libraryData: {} },
        LIBRARY,
        ["isCustomSource", "handlesFiles", "searchesTorrents"],
    ],
])("returns the actions and notices for an anime %s", (_case, entry, situation, offers) => {
    // Keeps the order in which `getEntryActions` declares its flags, so the expected lists must
    // follow that order.
    const given = Object.entries(getEntryActions(entry, situation)).flatMap(([name, holds]) => (holds ? [name] : []))
    expect(given).toEqual(offers)
})
