import { expect, test } from "vitest"
import { filterChapters, listLanguageOptions, listScanlatorOptions } from "./chapter-filters"

const source = { settings: { supportsMultiScanlator: true, supportsMultiLanguage: true } }
const chapters = [
    { id: "1", scanlator: "Kumo", language: "en" },
    { id: "2", scanlator: "Kumo", language: "pt-BR" },
    { id: "3", scanlator: "Crane", language: "en" },
    { id: "4", scanlator: "", language: "xx" },
]

test.each([
    ["", "", "1 2 3 4", "Kumo Crane", "English Português (Brasil) xx"],
    ["", "pt-BR", "2", "Kumo", "English Português (Brasil) xx"],
    ["Crane", "", "3", "Kumo Crane", "English"],
    ["Crane", "pt-BR", "", "Kumo Crane", "English Português (Brasil)"],
    ["Ferry", "", "", "Kumo Crane Ferry", ""],
])(
    "with scanlator %j and language %j, shows the chapters %j and offers the scanlators %j and the languages %j",
    (scanlator, language, ids, groups, names) => {
        const filter = { scanlators: [scanlator], language }
        const labels = (options: { label?: unknown }[]) => options.map(({ label }) => label).join(" ")
        const found = filterChapters(chapters, source, filter)
        expect(found.map(({ id }) => id).join(" ")).toBe(ids)
        expect(labels(listScanlatorOptions(chapters, source, filter))).toBe(groups)
        expect(labels(listLanguageOptions(chapters, source, filter))).toBe(names)
    },
)

test("ignores filters that the source doesn't support", () => {
    const filter = { scanlators: ["Crane"], language: "es" }
    expect(filterChapters(chapters, {}, filter)).toEqual(chapters)
    expect([...listScanlatorOptions(chapters, {}, filter), ...listLanguageOptions(chapters, {}, filter)]).toEqual([])
})
