import { expect, test } from "vitest"
import { fromMangaPreferences, type MangaEntryProviders, toMangaPreferences } from "./manga-preferences"
import {
    type ActiveMangaFilters,
    getMangaUnreadChapterCount,
    type MangaUnreadChapterCount,
} from "./manga-unread-chapter-count"

const english = { scanlators: ["A"], language: "en" }

test("converts preferences between this device's and the server's format, and drops invalid filter keys", () => {
    const providers = { 21: "dex" }
    const filters = { "21$dex": english, "21$plus$1": english, "30$dex": english }
    const preferences = {
        entries: {
            21: { provider: "dex", filters: { dex: english, plus$1: english } },
            30: { provider: "", filters: { dex: english } },
        },
    }
    const unusable = Object.fromEntries(["$dex", "21$", "21", "0$dex", "-1$dex", "1.5$dex", "x$dex"].map(withFilter))
    expect(toMangaPreferences(providers, { ...unusable, ...filters })).toEqual(preferences)
    expect(fromMangaPreferences(preferences)).toEqual({ providers, filters })
    expect(fromMangaPreferences({ entries: { 21: { filters: { dex: {} } } } }).filters).toEqual({
        "21$dex": { scanlators: [], language: "" },
    })
})

function withFilter(key: string) {
    return [key, english]
}

const chapters = [
    { provider: "dex", language: "en", scanlator: "A", number: 10.2 },
    { provider: "dex", language: "fr", scanlator: "B", number: 20 },
    { provider: "plus", language: "en", scanlator: "A", number: 30 },
]

type Count = Partial<MangaUnreadChapterCount> | undefined

test.each<[string, MangaEntryProviders, ActiveMangaFilters, number, Count]>([
    ["without a filter", { 21: "dex" }, { 21: { scanlators: [""], language: "" } }, 4, { latest: 20, unread: 16 }],
    ["in one language", { 21: "dex" }, { 21: { scanlators: [], language: "en" } }, 4, { latest: 10.2, unread: 6.2 }],
    ["by one scanlator", { 21: "dex" }, { 21: { scanlators: ["A"], language: "" } }, 4, { latest: 10.2, unread: 6.2 }],
    ["progress is beyond the latest chapter", { 21: "dex" }, { 21: english }, 12, { latest: 10.2, unread: 0 }],
    ["no chapter matches the filter", { 21: "dex" }, { 21: { scanlators: ["C"], language: "" } }, 4, undefined],
    ["no data from the provider", { 21: "other" }, {}, 4, undefined],
    ["no provider", {}, {}, 4, undefined],
])("counts unread chapters: %s", (_case, providers, filters, progress, expected) => {
    expect(getMangaUnreadChapterCount(21, progress, { 21: chapters }, providers, filters)).toEqual(
        expected ? { known: true, ...expected } : { known: false, latest: null, unread: 0 },
    )
})
