/*
 * Writes the title onto a cover as letter outlines. `letterCover` picks one of five layouts by the
 * length of the title, the free room and chance. The layout works out sizes and positions and
 * hands each line or column to `write`, which adds it as a path. The picture has to be finished
 * first, because the letters and their backgrounds go on top of it. Positions assume a cover about
 * 480 wide and 640 high.
 */
import type { CatalogueWork } from "./catalogue"
import { lettersAcross, lettersDown } from "./letters"
import { isDark, type Palette } from "./palettes"
import { element, type Sheet } from "./sheet"

interface Style {
    size: number
    color: string
    /** Outline color that separates the letters from the background. */
    halo: string
    haloStrength?: number
    /**
     * Anchor and spacing only affect horizontal text, since `write` doesn't pass the style to
     * `lettersDown`.
     */
    anchor?: "start" | "middle" | "end"
    spacing?: number
    vertical?: boolean
}

function write(sheet: Sheet, text: string, x: number, y: number, style: Style) {
    const { size, color, halo, haloStrength = 0.55, vertical } = style
    // `paint-order` puts the stroke beneath the fill, so the halo widens outward without thinning
    // the letters.
    const attributes = {
        d: vertical ? lettersDown(text, x, y, size) : lettersAcross(text, x, y, size, style),
        fill: color,
        stroke: halo,
        "stroke-width": size / 8,
        "stroke-opacity": haloStrength,
        "stroke-linejoin": "round",
        "paint-order": "stroke",
    }
    sheet.add(element("path", attributes))
}

/** Where a cover has space for the title. With "none", the title gets its own background. */
export type Room = "sides" | "top" | "bottom" | "none"

export function letterCover(sheet: Sheet, work: CatalogueWork, palette: Palette, room: Room) {
    const { random, ground } = sheet
    // A separator at the end of a phrase is dropped because the line break replaces it: "シグナル・"
    // becomes "シグナル".
    const phrases = work.title.phrases.map((phrase) => phrase.replace(/[、・]$/, ""))
    const longest = Math.max(...phrases.map((phrase) => phrase.length))
    const base = {
        color: isDark(ground) ? brightest(palette) : palette.ink,
        halo: ground,
    }
    // The order matters: more than 20 letters lead to the band whatever the room. Columns need
    // phrases of at most 9 letters and some luck, and what remains goes to the head.
    if (phrases.join("").length > 20) letterBand(sheet, phrases, palette)
    else if (room === "bottom") letterFoot(sheet, phrases, longest, palette)
    else if (room === "none") letterPlate(sheet, phrases, longest, palette)
    else if (room === "sides" && longest <= 9 && random.chance(0.45)) letterColumns(sheet, phrases, longest, base, work)
    else letterHead(sheet, phrases, longest, base, work)
}

const brightest = ({ light }: Palette) => (isDark(light) ? "#fff8ea" : light)

/** Draws the title vertically on a strip of paper. */
function letterPlate(sheet: Sheet, phrases: string[], longest: number, palette: Palette) {
    // The longest phrase may fill 400 units, so ten letters get a size of 40.
    const size = Math.min(phrases.length === 1 ? 84 : 58, 400 / longest)
    const wide = size * phrases.length * 1.16 + 34
    const left = sheet.random.pick([40, 440 - wide])
    // Each column starts 0.7 of a letter lower than the one to its right, so a short phrase can
    // still reach lowest. The paper has to cover the maximum.
    const ends = phrases.map((phrase, column) => phrase.length * size + column * size * 0.7)
    const paper = brightest(palette)
    sheet.rectangle(left, 0, wide, Math.max(...ends) + 96, paper)
    phrases.forEach((phrase, column) => {
        const x = left + wide - 17 - size * (0.58 + column * 1.16)
        const style = { size, color: palette.ink, halo: paper, vertical: true }
        write(sheet, phrase, x, 52 + column * size * 0.7, style)
    })
}

function letterHead(sheet: Sheet, phrases: string[], longest: number, base: Omit<Style, "size">, work: CatalogueWork) {
    const { random, width } = sheet
    const centred = random.chance(0.6)
    const anchor = centred ? "middle" : "start"
    const x = centred ? width / 2 : 34
    const size = Math.min(phrases.length === 1 ? 118 : 78, 400 / longest)
    phrases.forEach((phrase, line) => {
        write(sheet, phrase, x, 40 + size * (0.88 + line * 1.12), { ...base, size, anchor })
    })
    // Follows the last line. Two lines of size 57 have their baselines at about 90 and 154, and
    // the caption comes at about 191.
    caption(sheet, work, x, 66 + size * (phrases.length * 1.1), { ...base, anchor })
}

function letterColumns(
    sheet: Sheet,
    phrases: string[],
    longest: number,
    base: Omit<Style, "size">,
    work: CatalogueWork,
) {
    const right = sheet.random.chance(0.5)
    const size = Math.min(phrases.length === 1 ? 104 : 66, 430 / Math.max(longest, phrases.length === 1 ? 3 : 6))
    const columns = phrases.length
    // Columns run from right to left. On the left side, the first one is moved in far enough for
    // the last to end at the margin of 34.
    const first = right ? 436 - size / 2 - 10 : 34 + size * (columns - 0.5) * 1.16
    phrases.forEach((phrase, column) => {
        write(sheet, phrase, first - column * size * 1.16, 50 + column * size * 0.9 + (right ? 26 : 0), {
            ...base,
            size,
            vertical: true,
        })
    })
    // The caption takes the side opposite the columns.
    caption(sheet, work, right ? 34 : 446, 46, { ...base, anchor: right ? "start" : "end" })
}

function letterFoot(sheet: Sheet, phrases: string[], longest: number, palette: Palette) {
    const size = Math.min(66, 410 / longest)
    sheet.rectangle(
        0,
        380,
        sheet.width,
        260,
        sheet.gradient([`${palette.ink}00`, `${palette.ink}cc`, palette.ink], 380, 660),
    )
    const base = { halo: palette.ink, haloStrength: 0.6, anchor: "middle" as const }
    phrases.forEach((phrase, line) => {
        const color = line === 0 ? brightest(palette) : "#ffffff"
        // Lines are stacked upward from 572, where the last one always sits. Two lines of size 60
        // get 504.8 and 572.
        write(sheet, phrase, sheet.width / 2, 572 - (phrases.length - 1 - line) * size * 1.12, { ...base, size, color })
    })
}

/** Draws a long title in small lines on a dark area at the bottom. */
function letterBand(sheet: Sheet, phrases: string[], palette: Palette) {
    const { ink } = palette
    const lines = phrases.flatMap((phrase, index) =>
        breakPhrase(phrase, 14).map((text) => ({ text, strong: index === 0 })),
    )
    const step = 38
    // The block grows upward with the number of lines: three lines start at 474, seven at 322.
    const top = 588 - lines.length * step
    sheet.rectangle(0, top - 110, sheet.width, 750 - top, sheet.gradient([`${ink}00`, `${ink}e6`, ink], top - 110, 640))
    for (const [index, { text, strong }] of lines.entries()) {
        const color = strong ? brightest(palette) : "#ffffff"
        // Long lines shrink to fit 430 units, so 14 strong letters get about 30.7 instead of 33.
        const size = Math.min(strong ? 33 : 28, 430 / text.length)
        write(sheet, text, sheet.width / 2, top + (index + 0.7) * step, {
            size,
            color,
            halo: ink,
            anchor: "middle",
        })
    }
}

/** Splits a phrase into lines of similar length, preferably after particles. */
function breakPhrase(phrase: string, longest: number): string[] {
    if (phrase.length <= longest) return [phrase]
    // The ideal length of a line: 20 letters with a limit of 14 need two lines of 10.
    const middle = phrase.length / Math.ceil(phrase.length / longest)
    const breaks = [...phrase.matchAll(/[はがをにでのとへ]|たら|れて|ので/g)].map(
        (match) => match.index + match[0].length,
    )
    // Takes the break closest to the ideal length. The initial value lies about 4 letters behind
    // it and wins if no particle is closer.
    const at = breaks.reduce(
        (best, place) => (Math.abs(place - middle) < Math.abs(best - middle) ? place : best),
        Math.round(middle + 4),
    )
    return [phrase.slice(0, at), ...breakPhrase(phrase.slice(at), longest)]
}

function caption(sheet: Sheet, { title, part }: CatalogueWork, x: number, y: number, base: Omit<Style, "size">) {
    const text = `${title.english}${part?.english ?? ""}`.toUpperCase()
    // Longer captions are left out, as they would become too small to read. Up to 31 letters keep
    // the full size of 15, and 44 get about 10.6.
    if (text.length > 44) return
    const size = Math.min(15, 400 / (text.length * 0.86))
    write(sheet, text, x, y, { ...base, size, spacing: size * 0.16 })
}
