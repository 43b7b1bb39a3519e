/*
 * Draws an icon as SVG text: a shaded background, a glow above the middle and the emblem of the
 * motif on top, with random choices seeded by the name.
 */
import { drawEmblem } from "./emblems"
import { mix, PALETTES } from "./palettes"
import { Random, seedOf } from "./random"
import { Sheet } from "./sheet"
import type { Motif } from "./title-words"

export function drawIcon(motif: Motif, name: string): string {
    const random = new Random(seedOf(name))
    const palette = random.pick(PALETTES.filter(({ tone }) => tone !== "print"))
    const sheet = new Sheet(640, random)
    sheet.background([palette.far, mix(palette.far, palette.near, 0.8)])
    sheet.glow(320, 260, 420, palette.light, 0.35)
    drawEmblem(sheet, palette, motif, 320, 320, 430)
    return sheet.toString()
}
