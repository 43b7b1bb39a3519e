/*
 * Paints picture scenes with water in them, from an open sea to a rainy street. A scene adds its
 * shapes from back to front, because a later shape covers an earlier one: the background, then
 * distant things, the water, and whatever stands in front. Horizontal positions mostly derive from
 * `sheet.focus`, vertical ones from a horizon on a sheet 640 units high. The random choices here
 * come from `sheet.random`, so adding, removing or reordering a call changes the numbers that the
 * later steps get.
 */
import { figure } from "../figures"
import {
    birds,
    city,
    cloud,
    crescent,
    rainfall,
    ranges,
    ridge,
    scattered,
    sea,
    stars,
    streaks,
    sun,
} from "../landscape"
import { mix, type Palette } from "../palettes"
import type { Sheet } from "../sheet"

/**
 * The first color is a blend and not plain `far`, so that the water still differs from the ridge
 * that openSea and moonOverWater draw in `far`.
 */
const seaColors = ({ far, near, ink }: Palette) => [mix(far, near, 0.2), near, ink]

export function openSea(sheet: Sheet, palette: Palette) {
    const { random, focus, width } = sheet
    const horizon = random.between(360, 440)
    sheet.background(palette.sky, horizon)
    if (palette.tone === "night") stars(sheet, horizon * 0.8, palette.light)
    // The sun and the sea get the same x, so this must be drawn once and kept.
    const lightX = focus + random.between(-60, 60)
    sun(sheet, lightX, horizon - random.between(10, 150), random.between(34, 92), palette)
    streaks(sheet, horizon - 160, horizon - 20, palette.light)
    // The ridge reaches 2 units below the horizon and the sea drawn next starts at the horizon, so
    // no strip of sky is left between them.
    if (random.chance(0.5)) ridge(sheet, horizon + 2, 54, palette.far, 130)
    sea(sheet, horizon, seaColors(palette), palette.light, lightX)
    // One number decides among three endings: below 0.4 the boat, below 0.8 the pier, otherwise
    // birds. A draw of 0.55 gives the pier.
    const ending = random.next()
    if (ending < 0.4) sailingBoat(sheet, focus + random.between(-90, 90), horizon + random.between(60, 130), palette)
    else if (ending < 0.8) pier(sheet, palette, width)
    else birds(sheet, focus, horizon - 170, 9, palette.ink)
}

/**
 * The paths are relative to (x, y), which is the top edge of the hull: the hull reaches down to 18
 * and the sails up to -84, before scaling.
 */
function sailingBoat(sheet: Sheet, x: number, y: number, { ink, light, accent }: Palette) {
    sheet.placed(x, y, sheet.random.between(0.8, 1.5), () => {
        sheet.path("M-44 0H48L34 18H-32z", ink)
        sheet.path("M2-84V-6H46Q34-50 2-84z", light)
        sheet.path("M-3-72V-6H-32Q-16-34-3-72z", accent)
    })
}

/**
 * The deck widens from 52 units at y 520 to 220 at the bottom edge, so it seems to lead into the
 * distance. The fixed start is in the water because openSea's horizon is at most 440.
 */
function pier(sheet: Sheet, palette: Palette, width: number) {
    const x = sheet.focus
    sheet.polygon(
        [
            [x - 26, 520],
            [x + 26, 520],
            [x + 110, 640],
            [x - 110, 640],
        ],
        palette.ink,
    )
    // The posts follow the slanted edges of the deck. At y 560 its half-width is 26 + 84 × 40/120
    // = 54, next to the posts at 52; at y 606 it is about 86, next to those at 92.
    sheet.marks(
        [
            [x - 52, 560],
            [x + 52, 560],
            [x - 92, 606],
            [x + 92, 606],
        ],
        palette.ink,
        9,
        { length: 40 },
    )
    figure(sheet, x, 536, width > 480 ? 190 : 160, { color: palette.ink, accent: palette.accent })
}

export function harbourTown(sheet: Sheet, palette: Palette) {
    const { random, focus } = sheet
    const horizon = random.between(380, 430)
    sheet.background(palette.sky, horizon)
    if (palette.tone === "night") stars(sheet, horizon * 0.7, palette.light)
    ranges(sheet, palette, horizon - 70, horizon - 10, 2)
    city(sheet, horizon, 90, mix(palette.near, palette.ink, 0.4), [palette.light, palette.accent], 0.7)
    sea(sheet, horizon, seaColors(palette), palette.light, focus)
    const x = focus + random.pick([-120, 120])
    // Must come before the hill below, whose outline passes through y `horizon + 56` at this x.
    // The hill thus hides the lowest 14 units of the tower, which would otherwise seem to stand on
    // top of it.
    lighthouse(sheet, x, horizon + 70, palette)
    sheet.path(`M${x - 170} 640Q${x - 60} ${horizon + 40} ${x} ${horizon + 56}T${x + 190} 640z`, palette.ink)
    figure(sheet, x - 54, horizon + 92, 74, { color: palette.ink, accent: palette.accent })
}

/**
 * The lamp is 244 units above the foot, the middle of the lit window between -260 and -228. Glow
 * and beam use sheet coordinates and the tower local ones; they match only because the tower is
 * placed at scale 1 without a turn.
 */
function lighthouse(sheet: Sheet, x: number, foot: number, { light, ink, accent }: Palette) {
    sheet.glow(x, foot - 244, 150, light, 0.9)
    sheet.polygon(
        [
            [x, foot - 244],
            [x - 700, foot - 340],
            [x - 700, foot - 210],
        ],
        light,
        0.2,
    )
    sheet.placed(x, foot, 1, () => {
        sheet.path("M-22 0L-13-222H13L22 0z", "#f3ead9")
        sheet.path("M-20-40L-18-92H18L20-40zM-16-130L-15-176H15L16-130z", accent)
        sheet.path("M-19-222H19V-228H-19zM-15-260L0-280L15-260z", ink)
        sheet.path("M-10-260H10V-228H-10z", light)
    })
}

export function floatingLanterns(sheet: Sheet, palette: Palette) {
    const { random, focus, width } = sheet
    // A sky with a single color has no second entry, so `near` takes its place.
    sheet.background([palette.sky[0], mix(palette.sky[0], palette.sky[1] ?? palette.near, 0.7), palette.near])
    stars(sheet, 300, palette.light)
    ranges(sheet, palette, 330, 370, 2)
    sea(sheet, 372, [palette.near, palette.ink], palette.light, focus)
    // The range 0 to 1 makes the second coordinate a fraction instead of a position. The number of
    // lanterns grows more slowly than the width: 11 at 480, about 18 at 960.
    for (const [x, height] of scattered(sheet, 11 * (width / 480) ** 0.7, 0, 1)) {
        // The exponent favors small values, so most lanterns are small and close to the horizon. A
        // height of 0.25 gives `near` 0.125, a size of 0.35, and y 415 on the water or about 299
        // in the air.
        const near = height ** 1.5
        const y = random.chance(0.5) ? 390 + near * 200 : 330 - near * 250
        const size = 0.25 + near * 0.8
        sheet.glow(x, y, 90 * size, "#ffb454", 0.8)
        sheet.placed(x, y, size, () => sheet.path("M-18-26H18L23 22Q0 30-23 22z", "#ffd894"))
    }
    figure(sheet, focus, 626, 210, { color: palette.ink, carries: "lantern" })
}

export function underTheSea(sheet: Sheet, palette: Palette) {
    const { random, focus, width } = sheet
    const top = mix(palette.sky.at(-1) ?? palette.far, palette.far, 0.3)
    sheet.background([top, palette.far, palette.near, palette.ink])
    for (let ray = 0; ray < 6; ray++) {
        const x = random.next() * width
        sheet.polygon(
            [
                [x, -10],
                [x + random.between(20, 60), -10],
                [x - 40, 520],
                [x - 190, 520],
            ],
            palette.light,
            0.1,
        )
    }
    sheet.marks(scattered(sheet, 40), palette.light, 3, { opacity: 0.5 })
    // Shared with the diver, who is placed 170 units lower and so stays below the whale's center.
    const y = random.between(250, 340)
    sheet.placed(
        focus,
        y,
        random.between(1.25, 1.7),
        () => whale(sheet, palette),
        random.between(-16, 8),
        random.chance(0.5),
    )
    ridge(sheet, 600, 80, palette.ink, 60)
    if (random.chance(0.6)) diver(sheet, focus + random.between(-110, 110), y + 170, palette)
    jellyfish(sheet, palette)
}

/**
 * The head is on the left and the tail on the right. The creases have the color of the skin, so
 * they show only on the lighter belly and must be drawn after it.
 */
function whale(sheet: Sheet, { ink, near, light }: Palette) {
    const skin = mix(ink, near, 0.25)
    sheet.path(
        "M-130 6Q-104-44-20-44Q60-40 112-6Q140-16 150-46Q164-36 164-18Q184-24 194-12Q170 8 128 12Q70 40-20 40Q-110 40-130 6z",
        skin,
    )
    sheet.path("M-128 10Q-70 20-20 14Q10 30-24 40Q-108 40-128 10z", mix(skin, light, 0.6))
    sheet.path("M-20 22Q4 70 46 74Q40 40 20 18z", skin)
    sheet.line("M-116 18Q-70 30-30 24M-100 26Q-66 36-34 32", skin, 2)
    sheet.circle(-84, 2, 3, light)
}

function diver(sheet: Sheet, x: number, y: number, { ink, accent, light }: Palette) {
    // The glow surrounds the diver's head, which is at -38 in local units, or about -30 at scale
    // 0.8.
    sheet.glow(x - 30, y, 80, light, 0.5)
    sheet.placed(
        x,
        y,
        0.8,
        () => {
            sheet.path("M-34-6Q-20-16 10-8L60 4L88-6L66 14L94 22L58 16L6 10Q-24 14-34-6z", ink)
            sheet.circle(-38, -6, 11, ink)
            sheet.path("M-14-18H16V-8H-14z", accent)
        },
        -14,
    )
}

function jellyfish(sheet: Sheet, { accent, light }: Palette) {
    for (const [x, y] of scattered(sheet, 4, 110, 560)) {
        sheet.placed(x, y, sheet.random.between(0.3, 0.8), () => {
            sheet.path("M-30 0Q-30-40 0-40Q30-40 30 0Q15-8 0 0Q-15-8-30 0z", accent, { opacity: 0.7 })
            sheet.line("M-20 0q-8 20 0 40t0 34M0 0q8 24 0 46t0 34M20 0q-8 20 0 40t0 30", light, 2.4, 0.5)
        })
    }
}

export function wetStreet(sheet: Sheet, palette: Palette) {
    const { random, focus, width } = sheet
    sheet.background(palette.sky, 470)
    city(sheet, 470, 330, mix(palette.far, palette.near, 0.4), [palette.light], 0.2)
    for (const x of [focus - 170, focus + 170])
        sheet.glow(x, 380, 200, random.pick([palette.accent, palette.light]), 0.5)
    // The nearer houses come after the glows, which therefore shine from behind them but in front
    // of the farther row.
    city(sheet, 500, 230, palette.near, [palette.light, palette.accent], 0.4)
    sheet.rectangle(0, 500, width, 140, sheet.gradient([mix(palette.near, palette.ink, 0.6), palette.near], 500, 640))
    // A slant of 36 with a length of 1 gives almost level strokes, like reflections. The range 512
    // to 636 keeps their starts on the road, which spans 500 to 640.
    sheet.marks(scattered(sheet, 30, 512, 636), palette.light, 2, { length: 1, slant: 36, opacity: 0.4 })
    sheet.marks(scattered(sheet, 22, 512, 636), palette.accent, 2, { length: 1, slant: 44, opacity: 0.5 })
    figure(sheet, focus, 604, 230, { color: palette.ink, accent: palette.accent, carries: "umbrella" })
    if (random.chance(0.35)) figure(sheet, focus + 66, 604, 200, { color: palette.ink })
    rainfall(sheet, mix(palette.light, "#ffffff", 0.5))
}

export function moonOverWater(sheet: Sheet, palette: Palette) {
    const { random, focus } = sheet
    sheet.background(palette.sky, 500)
    stars(sheet, 440, palette.light, 1.4)
    // Even the largest and lowest moon ends at 280 + 170 = 450, above the water at 504.
    const radius = random.between(120, 170)
    const y = random.between(230, 280)
    if (random.chance(0.3)) crescent(sheet, focus, y, radius * 0.8, palette.light)
    else {
        sheet.glow(focus, y, radius * 2, palette.light, 0.5)
        sheet.circle(
            focus,
            y,
            radius,
            sheet.gradient([palette.light, mix(palette.light, palette.accent, 0.35)], y - radius, y + radius),
        )
        for (let crater = 0; crater < 7; crater++) {
            // Craters stay inside the disc: the farthest center is about 0.81 radii away (0.55 and
            // 0.6 combined), and 0.17 for the largest crater makes 0.98.
            sheet.circle(
                focus + random.between(-0.55, 0.55) * radius,
                y + random.between(-0.6, 0.6) * radius,
                radius * random.between(0.05, 0.17),
                palette.far,
                0.16,
            )
        }
    }
    ridge(sheet, 506, 40, palette.far, 120)
    sea(sheet, 504, seaColors(palette), palette.light, focus)
    if (random.chance(0.5)) birds(sheet, focus, y + 40, 7, palette.ink)
    else
        cloud(
            sheet,
            focus + random.pick([-150, 160]),
            y + radius * 0.8,
            90,
            mix(palette.far, palette.light, 0.4),
            palette.far,
        )
    figure(sheet, focus + random.between(-60, 60), 616, 130, { color: palette.ink, accent: palette.accent })
}
