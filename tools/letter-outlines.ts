/*
 * Supplies a virtual module whose `OUTLINES` object maps characters to SVG paths and widths. When
 * the module is loaded, the plugin collects the characters from the TypeScript sources, finds the
 * font files whose ranges contain them, and reads only those. Each glyph is then converted at a
 * fixed weight, and the result is written into the module as JSON.
 */
import { readdir, readFile } from "node:fs/promises"
import { createRequire } from "node:module"
import { dirname, join } from "node:path"
import type { LetterOutline } from "virtual:letter-outlines"
import { create, type Font, type Glyph } from "fontkit"
import type { Plugin } from "vite"

const MODULE = "virtual:letter-outlines"
const SOURCES = join(import.meta.dirname, "../stand-in/server/library")

/**
 * Provides the outlines of every character that the sample library's sources contain. Text in images can only use
 * installed fonts, so it's drawn as shapes to look the same on every machine.
 */
export function letterOutlines(): Plugin {
    return {
        name: "letter-outlines",
        // The `\0` prefix is the bundler convention for virtual modules: it keeps other plugins
        // from treating the id as a file path. `load` must compare with the same prefixed id.
        resolveId: (source) => (source === MODULE ? `\0${MODULE}` : undefined),
        async load(id) {
            if (id !== `\0${MODULE}`) return
            const outlines = await outline(await lettersIn(SOURCES))
            return `export const OUTLINES = ${JSON.stringify(outlines)}`
        },
    }
}

async function lettersIn(folder: string): Promise<Set<string>> {
    const names = (await readdir(folder, { recursive: true })).filter((name) => name.endsWith(".ts"))
    const text = (await Promise.all(names.map((name) => readFile(join(folder, name), "utf8")))).join("")
    // Capitals are added because text may be drawn in upper case. A Set splits a string by code
    // points, so a character outside the basic plane stays whole.
    return new Set(text + text.toUpperCase())
}

/** The typeface is split into many files, each with some of the characters. */
async function outline(letters: Set<string>) {
    const typeface = dirname(createRequire(import.meta.url).resolve("@fontsource-variable/noto-sans-jp/package.json"))
    const ranges: Record<string, string> = JSON.parse(await readFile(join(typeface, "unicode.json"), "utf8"))
    const parts = await Promise.all(
        Object.entries(ranges).map(async ([name, range]) => {
            const held = lettersInRange(letters, range)
            // The keys can have brackets that the file names lack: "[12]" becomes "12".
            const file = `noto-sans-jp-${name.replace(/[[\]]/g, "")}-wght-normal.woff2`
            return { held, font: held.length > 0 && (await readFile(join(typeface, "files", file))) }
        }),
    )
    // A character that no range contains gets no entry.
    return Object.fromEntries(parts.flatMap(({ held, font }) => (font ? outlinesOf(font, held) : [])))
}

/** `range` has the format of `unicode-range` in CSS: "U+3042,U+4e00-4e8c". */
function lettersInRange(letters: Set<string>, range: string): string[] {
    const spans = range.split(",").map((span) => {
        // "U+4e00-4e8c" gives 0x4e00 to 0x4e8c, both included. "U+3042" has no second part, so
        // `last` takes the value of `first`.
        const [first = 0, last = first] = span
            .slice(2)
            .split("-")
            .map((code) => Number.parseInt(code, 16))
        return { first, last }
    })
    return [...letters].filter((letter) => {
        const code = letter.codePointAt(0) ?? 0
        return spans.some(({ first, last }) => first <= code && code <= last)
    })
}

function outlinesOf(file: Buffer, letters: string[]): [string, LetterOutline][] {
    const font = (create(file) as Font).getVariation({ wght: 800 })
    return letters.map((letter) => {
        const glyph = font.glyphForCodePoint(letter.codePointAt(0) ?? 0)
        const across = shape(glyph)
        // The "vert" feature selects the form for vertical text. Without a special form, the path
        // equals `across`, and `down` is omitted, so readers must fall back to `across`.
        const down = shape(font.layout(letter, ["vert"]).glyphs[0] ?? glyph)
        // The width is a fraction of the font size: an advance of 500 in a font with 1000 units
        // per em gives 0.5. The paths stay in font units.
        return [letter, { width: glyph.advanceWidth / font.unitsPerEm, across, ...(down !== across && { down }) }]
    })
}

/**
 * Shortens the paths by rounding decimals to whole font units: "12.6" becomes "13". Integers don't
 * match and stay as they are.
 */
const shape = ({ path }: Glyph) => path.toSVG().replace(/-?\d+\.\d+/g, (number) => String(Math.round(Number(number))))
