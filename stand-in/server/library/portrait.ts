import { city, ranges, scattered, sun } from "./landscape"
import { isDark, mix, type Palette } from "./palettes"
import type { Sheet } from "./sheet"

const SKIN = ["#fbe0cf", "#f7d3b8", "#f0c3a0", "#d9a27c", "#a8714f"]
const HAIR = [
    "#2b2038",
    "#1c1a22",
    "#5a3524",
    "#c9803c",
    "#e9e2ef",
    "#7a2f3e",
    "#2f5d73",
    "#d7a74a",
    "#8c7bd6",
    "#e08aa0",
]
const BEHIND = [
    "M-66 10Q-82-96 0-98Q82-96 66 10Q84 110 58 196H-58Q-84 110-66 10z",
    "M-64 6Q-80-96 0-98Q80-96 64 6Q74 62 46 78H-46Q-74 62-64 6z",
    "M-62 0Q-76-96 0-98Q76-96 62 0Q60 30 40 44H-40Q-60 30-62 0zM40-70Q112-86 108 10Q104 70 84 112Q88 30 50-10z",
    "M-62 0Q-76-96 0-98Q76-96 62 0Q60 30 40 44H-40Q-60 30-62 0zM-50-50Q-116-60-110 30Q-108 90-84 130Q-86 40-52 6zM50-50Q116-60 110 30Q108 90 84 130Q86 40 52 6z",
    "M-62 6Q-80-50-64-74L-72-92L-44-88L-34-108L-8-98L14-110L30-96L58-98L58-80L76-72Q78-50 62 6Q58 34 44 44H-44Q-58 34-62 6z",
]
const FRINGE = [
    "M-60 8Q-70-90 0-92Q70-90 60 8Q56-18 46-38Q30-8 14-44Q4-12-14-42Q-24-10-42-34Q-54-14-60 8z",
    "M-60 14Q-72-90 0-92Q72-90 60 14Q58-24 50-34Q8-14-50-32Q-58-20-60 14z",
    "M-60 10Q-70-90 0-92Q70-90 60 10Q58-28 38-50Q-6-6-54-16Q-58-4-60 10z",
    "M-60 10Q-70-90 0-92Q70-90 60 10Q54-30 4-62Q-50-30-60 10z",
]

/**
 * Draws a person's head and upper body, with the center of the face at the given point. `size` is roughly the width of
 * the shoulders.
 */
export function person(sheet: Sheet, x: number, y: number, size: number, palette: Palette) {
    const { random } = sheet
    const skin = random.pick(SKIN)
    const hair = random.pick(HAIR)
    const hairShade = mix(hair, isDark(hair) ? "#000000" : palette.near, 0.3)
    const eyes = random.pick([palette.accent, palette.far, "#3f8f9a", "#8a5a2f", "#6a58b8"])
    const cloth = random.pick([palette.near, palette.accent, palette.ink, palette.light])
    sheet.placed(x, y, size / 200, () => {
        sheet.path(random.pick(BEHIND), hairShade)
        sheet.path("M-112 230Q-112 124-40 106L0 120L40 106Q112 124 112 400z", cloth)
        sheet.path("M-18 50V100Q0 128 18 100V50z", mix(skin, "#8a4a4a", 0.25))
        clothing(sheet, cloth, palette)
        sheet.path("M-53-22Q-56 30-30 56Q-10 75 0 75Q10 75 30 56Q56 30 53-22Q48-76 0-76Q-48-76-53-22z", skin)
        face(sheet, eyes, hair, skin)
        const fringe = random.pick(FRINGE)
        sheet.placed(0, 7, 1, () => sheet.path(fringe, "#7a3a4a", { opacity: 0.18 }))
        sheet.path("M-62-20Q-72 40-54 92Q-44 50-48-6zM62-20Q72 40 54 92Q44 50 48-6z", hair)
        sheet.path(fringe, hair)
        sheet.path("M-40-66Q0-88 40-66Q0-76-40-66z", mix(hair, "#ffffff", 0.45), { opacity: 0.8 })
        accessory(sheet, palette)
    })
}

function clothing(sheet: Sheet, cloth: string, { light, accent, ink }: Palette) {
    const trim = isDark(cloth) ? light : ink
    const style = sheet.random.integer(0, 3)
    if (style === 0) {
        sheet.path("M-46 106L0 168L46 106L60 116L8 190H-8L-60 116z", trim)
        sheet.path("M-10 166H10L16 204L0 214L-16 204z", cloth === accent ? ink : accent)
    } else if (style === 1)
        sheet.path(
            "M-44 92Q0 124 44 92L58 120Q0 156-58 120zM20 128L46 122L40 210L20 206z",
            cloth === accent ? light : accent,
        )
    else if (style === 2) sheet.path("M-46 104L22 230H2L-62 112zM46 104L-6 196L-16 176L34 102z", trim)
    else sheet.line("M-34 112Q0 150 34 112M0 134V230", trim, 5)
}

function face(sheet: Sheet, eyes: string, hair: string, skin: string) {
    const { random } = sheet
    const asleep = random.chance(0.14)
    const line = "#33202b"
    for (const side of [-1, 1]) {
        const x = side * 25
        if (!asleep) {
            sheet.path(
                `M${x - 14} 20Q${x - 12} 2 ${x} 2Q${x + 12} 2 ${x + 14} 20Q${x + 8} 33 ${x} 33Q${x - 8} 33 ${x - 14} 20z`,
                "#ffffff",
            )
            sheet.path(`M${x - 9} 17a9 14 0 1 1 18 0a9 14 0 1 1-18 0z`, eyes)
            sheet.path(`M${x - 9} 15a9 12 0 0 1 18 0q-9 5-18 0z`, mix(eyes, "#000000", 0.55))
            sheet.circle(x - 3, 11, 3.6, "#ffffff")
            sheet.circle(x + 4, 24, 2, "#ffffff")
        }
        const lash = asleep
            ? `M${x - 14} 18Q${x} 27 ${x + 14} 18`
            : `M${x - 16} 15Q${x - 8}-1 ${x} 0Q${x + 9}-1 ${x + 16} 15`
        sheet.line(lash, line, 4.4)
        sheet.line(`M${x - 13}-13Q${x}-${20 + side * 2} ${x + 13}-13`, mix(hair, line, 0.5), 3)
        sheet.path(`M${side * 33 - 9} 42a9 4 0 1 1 18 0a9 4 0 1 1-18 0`, "#f08a86", { opacity: 0.4 })
    }
    sheet.line("M1 36l-3 5", mix(skin, line, 0.5), 2.4)
    sheet.line(random.pick(["M-8 55Q0 61 8 55", "M-6 57H6", "M-7 58Q0 53 7 58"]), "#9c4a45", 3)
}

function accessory(sheet: Sheet, { accent, light, ink }: Palette) {
    const choice = sheet.random.next()
    if (choice < 0.16) {
        sheet.line("M-64-6Q-78-104 0-106Q78-104 64-6", ink, 9)
        sheet.path("M-76-16H-56V28H-76zM56-16H76V28H56z", accent)
    } else if (choice < 0.32) {
        sheet.line(
            "M-43 16a18 18 0 1 0 36 0a18 18 0 1 0-36 0M7 16a18 18 0 1 0 36 0a18 18 0 1 0-36 0M-7 14Q0 10 7 14",
            ink,
            3,
        )
    } else if (choice < 0.5) {
        for (const turn of [0, 72, 144, 216, 288]) {
            sheet.placed(46, -66, 1, () => sheet.path("M0 0Q-11-12 0-24Q11-12 0 0z", accent), turn)
        }
        sheet.circle(46, -66, 5, light)
    } else if (choice < 0.62) {
        sheet.path("M-92-50Q-60-66-62-78Q-50-134 0-134Q50-134 62-78Q60-66 92-50Q0-34-92-50z", ink)
        sheet.path("M-63-74Q0-54 63-74L64-62Q0-42-64-62z", accent)
    }
}

/** Draws a close-up of a person, with the surroundings far in the background. */
function closeUp(sheet: Sheet, palette: Palette) {
    const { random, focus } = sheet
    sheet.background([...palette.sky], 560)
    sun(sheet, focus + random.pick([-330, 330]), random.between(130, 260), 70, palette)
    if (random.chance(0.5)) city(sheet, 640, 420, mix(palette.far, palette.near, 0.3), [palette.light], 0.14)
    else ranges(sheet, palette, 380, 600, 4)
    person(sheet, focus + random.between(-120, 120), 285, random.between(330, 410), palette)
}

export function portraitScene(sheet: Sheet, palette: Palette) {
    const { random, focus, width } = sheet
    if (width > 480) return closeUp(sheet, palette)
    const ground = palette.sky.at(-1) ?? palette.light
    const style = random.integer(0, 3)
    if (style === 0) {
        sheet.background([...palette.sky])
        sheet.circle(focus, 262, 205, palette.light, 0.9)
    } else if (style === 1) {
        sheet.background([ground])
        const bars = Array.from(
            { length: Math.ceil(width / 80) + 5 },
            (_, index) => `M${index * 80 - 300} 640l300-640h40l-300 640z`,
        )
        sheet.path(bars.join(""), mix(ground, palette.far, 0.4))
    } else if (style === 2) {
        sheet.background([palette.near, palette.far])
        sheet.marks(scattered(sheet, 50 * (width / 480) ** 0.7), palette.light, 5, { opacity: 0.6 })
        sheet.glow(focus, 262, 330, palette.light, 0.5)
    } else {
        sheet.background([ground])
        sheet.rectangle(0, 0, width, 640, palette.accent, 0.9)
        sheet.polygon(
            [
                [0, 0],
                [width, 0],
                [width, 210],
                [0, 430],
            ],
            palette.sky[0],
        )
    }
    person(sheet, focus, 262, random.between(290, 320), palette)
}
