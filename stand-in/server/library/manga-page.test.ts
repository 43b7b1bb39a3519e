/*
 * Draws four pages of chapter 3 for up to 40 manga and checks the SVG text for unique IDs,
 * resolvable `url(#…)` references and failed calculations.
 */
import { expect, test } from "vitest"
import { catalogueWorks } from "./catalogue"
import { drawMangaPage } from "./manga-page"

test("draws manga pages without duplicate IDs, broken references or invalid numbers", () => {
    for (const work of catalogueWorks().manga.slice(0, 40)) {
        // Page 0 is the title page, and page 5 is a spread because 3 is divisible by 3.
        for (const page of [0, 1, 2, 5]) {
            const svg = drawMangaPage(work, 3, page)
            const names = [...svg.matchAll(/ id="([^"]+)"/g)].map(([, name]) => name)
            expect(new Set(names).size).toBe(names.length)
            for (const [, name] of svg.matchAll(/url\(#([^)]+)\)/g)) expect(names).toContain(name)
            expect(svg).not.toMatch(/NaN|undefined|Infinity/)
        }
    }
})
