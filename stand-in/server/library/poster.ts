import { drawEmblem } from "./emblems"
import { scattered } from "./landscape"
import { mix, type Palette } from "./palettes"
import type { Sheet } from "./sheet"
import type { Motif } from "./title-words"

type Layout = (sheet: Sheet, palette: Palette, motif: Motif) => void

/** Layouts that show emblems instead of a scene. */
const LAYOUTS: Layout[] = [
    (sheet, palette, motif) => {
        sheet.background([palette.sky.at(-1) ?? palette.light])
        sheet.circle(sheet.focus, 350, 186, mix(palette.far, palette.sky.at(-1) ?? palette.light, 0.35))
        drawEmblem(sheet, palette, motif, sheet.focus, 350, 270)
    },
    (sheet, palette, motif) => {
        sheet.background([palette.near])
        sheet.rectangle(0, 430, sheet.width, 210, palette.far)
        sheet.path(
            `M${sheet.focus - 90} 520L${sheet.focus + 90} 520L${sheet.focus + 330} 640H${sheet.focus + 60}z`,
            palette.ink,
            { opacity: 0.25 },
        )
        drawEmblem(sheet, palette, motif, sheet.focus, 412, 250)
    },
    (sheet, palette, motif) => {
        sheet.background([mix(palette.sky[0], palette.near, 0.3)])
        for (let ring = 7; ring > 0; ring--) {
            sheet.circle(sheet.focus, 360, ring * 62, mix(palette.far, palette.light, (7 - ring) / 9))
        }
        drawEmblem(sheet, palette, motif, sheet.focus, 360, 230, sheet.random.between(-8, 8))
    },
    (sheet, palette, motif) => {
        const ground = palette.sky.at(-1) ?? palette.light
        sheet.background([ground])
        const size = 118
        const odd = sheet.random.integer(1, 10)
        let place = 0
        for (let y = 313; y < 640; y += 131) {
            for (let x = (sheet.width % 160) / 2 + 80; x < sheet.width; x += 160) {
                place++
                const tile = place % 2 ? palette.far : mix(palette.far, ground, 0.5)
                sheet.rectangle(x - 80, y - 66, 160, 131, place === odd ? palette.accent : tile)
                drawEmblem(
                    sheet,
                    place === odd ? { ...palette, accent: palette.light } : palette,
                    motif,
                    x,
                    y,
                    size * 0.8,
                )
            }
        }
    },
    (sheet, palette, motif) => {
        sheet.background([palette.sky[0], palette.sky[1] ?? palette.far])
        sheet.marks(scattered(sheet, 24), palette.light, 4, { opacity: 0.7 })
        const [x, top] = [sheet.focus, 200]
        sheet.path(`M${x - 150} 640V${top + 150}a150 150 0 0 1 300 0V640z`, mix(palette.light, palette.far, 0.15))
        sheet.path(
            `M${x - 132} 640V${top + 150}a132 132 0 0 1 264 0V640z`,
            sheet.gradient([palette.far, palette.near], top, 640),
        )
        drawEmblem(sheet, palette, motif, x, 400, 210)
    },
    (sheet, palette, motif) => {
        sheet.background([palette.light === "#ffffff" ? "#fbf5e9" : palette.light])
        sheet.polygon(
            [
                [0, 640],
                [0, 420],
                [sheet.width, 240],
                [sheet.width, 640],
            ],
            palette.accent,
        )
        const contrasting = { ...palette, accent: palette.near, light: "#fff8ea" }
        drawEmblem(sheet, contrasting, motif, sheet.focus, 390, 290, -8)
    },
]

export function drawPoster(sheet: Sheet, palette: Palette, motif: Motif) {
    sheet.random.pick(LAYOUTS)(sheet, palette, motif)
}
